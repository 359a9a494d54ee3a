namespace Klavern;

/// <summary>An attribute that is best at its ideal, not at its maximum.</summary>
public sealed class VarianceAttribute(int current, int minimum, int maximum, int ideal) : ClampedAttribute(current, minimum, maximum)
{
    public VarianceAttribute(VarianceAttribute other) : this(other.Current, other.Minimum, other.Maximum, other.Ideal) { }

    public int Ideal { get; set; } = ideal;

    /// <summary>How far the value is from the ideal; positive when it is above.</summary>
    public int Offset => Current - Ideal;
}
