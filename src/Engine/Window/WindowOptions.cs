namespace Klavern.Engine;

public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>The name of a drawn sprite for the taskbar.</summary>
    public string? Icon { get; init; }

    /// <summary>In window units; null takes the canvas's height, or less on a small screen: wide with a graphics card, else upright.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>Draws without showing a window: for previews and tests.</summary>
    public bool IsHidden { get; init; }
}
