namespace Klavern.Engine;

/// <summary>From top to bottom.</summary>
public sealed class Column() : Line(Axis.Vertical, Align.Top, stretch: true);
