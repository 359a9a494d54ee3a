namespace Klavern;

/// <summary>
/// A JSON member without which a record can be neither read nor written: present and not null, unless one of the
/// two is allowed.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class RequiredAttribute : Attribute
{
    public bool MayBeNull { get; init; }
    public bool MayBeAbsent { get; init; }
}
