namespace Klavern.Engine;

/// <summary>From left to right.</summary>
public sealed class Row() : Line(Axis.Horizontal, Align.Left, stretch: false);
