namespace Klavern;

/// <summary>A whole number between two bounds. What it is built with is taken as it is, until the first change.</summary>
public class ClampedAttribute
{
    public int Current;

    private int _minimum;
    private int _maximum;

    public ClampedAttribute(int current, int minimum, int maximum) => (Current, _minimum, _maximum) = (current, minimum, maximum);

    public ClampedAttribute(ClampedAttribute other) : this(other.Current, other.Minimum, other.Maximum) { }

    /// <summary>The lower bound. A change pushes the current value and the other bound along.</summary>
    public int Minimum
    {
        get => _minimum;
        set
        {
            _minimum = value;
            if (_maximum < value) Maximum = value;
            Current = Math.Max(Current, value);
        }
    }

    /// <inheritdoc cref="Minimum"/>
    public int Maximum
    {
        get => _maximum;
        set
        {
            _maximum = value;
            if (_minimum > value) Minimum = value;
            Current = Math.Min(Current, value);
        }
    }

    public virtual void ClampedAddition(int amount) => Current = BkUtils.Clamp(Current + amount, Minimum, Maximum);

    /// <summary>The mean of at least one attribute; fractions are dropped.</summary>
    public static ClampedAttribute Average(params ClampedAttribute[] attributes) => new(
        attributes.Sum(attribute => attribute.Current) / attributes.Length,
        attributes.Sum(attribute => attribute.Minimum) / attributes.Length,
        attributes.Sum(attribute => attribute.Maximum) / attributes.Length);

    /// <summary>The attribute in the form with which the shared rules count.</summary>
    public Stats.ClampedAttribute<int> ToRecord() => new() { Value = Current, Minimum = Minimum, Maximum = Maximum };

    public static implicit operator float(ClampedAttribute attribute) => attribute.Current;
}
