namespace Klavern;

/// <summary>An attribute whose value is a grade.</summary>
public sealed class GradedAttribute : ClampedAttribute
{
    /// <exception cref="ArgumentOutOfRangeException">The current value is no grade.</exception>
    public GradedAttribute(int current, int minimum, int maximum) : base(current, minimum, maximum) => LetterGrade = new Grade(current);

    public GradedAttribute(GradedAttribute other) : this(other.Current, other.Minimum, other.Maximum) { }

    public Grade LetterGrade { get; private set; }

    public override void ClampedAddition(int amount)
    {
        base.ClampedAddition(amount);
        LetterGrade = new Grade(Current);
    }
}
