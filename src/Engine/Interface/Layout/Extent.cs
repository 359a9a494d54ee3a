namespace Klavern.Engine;

/// <summary>A wanted length: at least, at best, and the share of spare room it would like to take.</summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    public static Extent Fixed(float length) => new(length, length);
}
