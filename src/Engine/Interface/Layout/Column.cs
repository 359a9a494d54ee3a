namespace Klavern.Engine;

/// <summary>A layout group that places its children from top to bottom.</summary>
public sealed class Column() : Line(Axis.Vertical, Align.Top, stretch: true);
