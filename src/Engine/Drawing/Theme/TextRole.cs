namespace Klavern.Engine;

/// <summary>A text style: how a text of a role is set. Lengths are canvas units; weight and width are axes of the font.</summary>
public sealed record TextRole(float Size, float LineHeight, float Weight, float Width, float Tracking, bool IsUpperCase, bool IsTabular);
