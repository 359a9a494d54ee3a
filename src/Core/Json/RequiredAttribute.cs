namespace Klavern;

/// <summary>
/// A JSON member without which a record cannot be read: present and not null, unless one of the
/// two is allowed. Writing is not affected.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RequiredAttribute : Attribute
{
    public bool MayBeNull { get; init; }
    public bool MayBeAbsent { get; init; }
}
