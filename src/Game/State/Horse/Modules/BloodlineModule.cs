namespace Klavern;

/// <summary>The ids of a horse's parents, where they are known; <see cref="HorseFinder"/> finds them.</summary>
public sealed class BloodlineModule : Module
{
    public string? Parent1 { get; set; }
    public string? Parent2 { get; set; }
}
