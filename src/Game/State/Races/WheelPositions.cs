namespace Klavern;

/// <summary>Where the prize wheel's two parts stand.</summary>
public sealed record WheelPositions(float First, float Second);
