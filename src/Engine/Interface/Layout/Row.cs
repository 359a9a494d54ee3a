namespace Klavern.Engine;

/// <summary>A layout group that places its children from left to right.</summary>
public sealed class Row() : Line(Axis.Horizontal, Align.Left, stretch: false);
