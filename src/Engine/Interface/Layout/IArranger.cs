namespace Klavern.Engine;

/// <summary>
/// A component that takes part in each layout pass: first once for the widths, parents before children,
/// then once for the heights.
/// </summary>
public interface IArranger
{
    void Arrange(Axis axis);
}
