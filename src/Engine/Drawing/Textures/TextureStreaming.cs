namespace Klavern.Engine;

/// <summary>
/// Gets a scene's first picture on the screen sooner. While the game is starting, large textures go to the card in a small version
/// only; afterwards one in each frame gets its full size.
/// </summary>
internal static class TextureStreaming
{
    private const int SmallestSide = 1024, RoughLevel = 2;

    private static readonly Queue<Action> Sharpenings = new();

    /// <summary>The largest level that a texture with smaller versions should load now: 0, or else <paramref name="sharpen"/> is called later.</summary>
    public static int FirstLevel(int width, Action sharpen)
    {
        if (!GameWindow.IsStarting || width < SmallestSide) return 0;
        Sharpenings.Enqueue(sharpen);
        return RoughLevel;
    }

    public static void RunFrame()
    {
        if (!GameWindow.IsStarting && Sharpenings.TryDequeue(out var sharpen)) sharpen();
    }
}
