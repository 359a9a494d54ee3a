namespace Klavern.Engine;

/// <summary>
/// A component that says how long its node wants to be: texts, pictures, rows and columns. Widths are
/// asked first; when the height is asked, the node already has its width.
/// </summary>
public interface IMeasured
{
    Extent Measure(Axis axis);
}
