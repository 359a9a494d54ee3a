using System.Diagnostics;
using Klavern.Engine;

/// <summary>
/// Times of many frames: our own code from the input to the last draw call, and the whole frame. Own code counts the
/// processor time of the game's thread, so that waiting for other programs or for a software renderer is left out.
/// </summary>
internal sealed record Measurement(string Name, double[] OwnCode, double[] WholeFrame, double BytesPerFrame)
{
    private const int WarmUpFrames = 60;

    /// <param name="change">Runs before each frame, as a player or a tween would act.</param>
    public static Measurement Of(string name, int frames, Action change)
    {
        var (own, whole) = (new double[frames], new double[frames]);
        double start = 0, drawn = 0;
        long bytes = 0;
        GameLoop.Draw += AfterDrawing;
        for (int i = -WarmUpFrames; i < frames; i++)
        {
            if (i == 0) bytes = GC.GetAllocatedBytesForCurrentThread();
            change();
            long begin = Stopwatch.GetTimestamp();
            start = SystemClocks.ThreadTime * 1000;
            GameWindow.RunFrame();
            if (i >= 0) (own[i], whole[i]) = (drawn - start, Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
        }
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        GameLoop.Draw -= AfterDrawing;
        Array.Sort(own);
        Array.Sort(whole);
        return new Measurement(name, own, whole, bytes / (double)frames);

        void AfterDrawing() => drawn = SystemClocks.ThreadTime * 1000;
    }

    public void Print() => Console.WriteLine($"{Name,-28}{Show(OwnCode),18}{Show(WholeFrame),20}{BytesPerFrame,10:N0} B/frame");

    private static string Show(double[] sorted) => $"{sorted[sorted.Length / 2]:0.00} / {sorted[sorted.Length * 99 / 100]:0.00} ms";
}
