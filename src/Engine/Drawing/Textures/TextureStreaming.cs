namespace Klavern.Engine;

/// <summary>
/// Gets a scene's first picture on the screen sooner. While the game is starting, large textures go to the card in a small version
/// only; afterwards they get their full size, a few in each frame.
/// </summary>
internal static class TextureStreaming
{
    private const int SmallestSide = 512, RoughLevel = 2;
    private const double SecondsPerFrame = 0.006;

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
        if (GameWindow.IsStarting) return;
        for (double end = SystemClocks.Steady + SecondsPerFrame; SystemClocks.Steady < end && Sharpenings.TryDequeue(out var sharpen);) sharpen();
    }
}
