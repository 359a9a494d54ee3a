namespace Klavern.Engine;

/// <summary>
/// A component that says how long its node wants to be: texts, pictures, rows and columns. Widths are
/// asked first; when the height is asked, the node already has its width.
/// </summary>
public interface IMeasured
{
    Extent Measure(Axis axis);
}

/// <summary>A wanted length: at least, at best, and the share of spare room it would like to take.</summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    public static Extent Fixed(float length) => new(length, length);
}
