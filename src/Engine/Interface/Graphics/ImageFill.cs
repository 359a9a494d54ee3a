namespace Klavern.Engine;

/// <summary>Which part of an image shows; all but the first follow <see cref="Image.FillAmount"/>.</summary>
public enum ImageFill
{
    Whole,
    FromLeft,
    FromRight,
    /// <summary>Like the hand of a clock, from the top.</summary>
    Clockwise,
    CounterClockwise,
}
