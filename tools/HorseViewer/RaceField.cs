using System.Diagnostics;
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Twelve riders at full gallop on a track, as a race shows them.</summary>
internal static class RaceField
{
    private const int Runners = 12;

    /// <summary>
    /// Times frames of the size a race is drawn in. "Processor" adds up all cores, which other programs disturb less
    /// than the time of a frame; "moving" is what the game itself does apart from drawing.
    /// </summary>
    public static void Time(Studio studio, int frames)
    {
        Start(studio, new RenderTexture(960, 540));
        for (int i = 0; i < 10; i++) GameWindow.RunFrame();
        var processor = Process.GetCurrentProcess().TotalProcessorTime;
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < frames; i++) GameWindow.RunFrame();
        double frame = watch.Elapsed.TotalMilliseconds / frames;
        double allCores = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / frames;
        var (calls, triangles) = SceneRenderer.LastFrame;
        Console.WriteLine(
            FormattableString.Invariant($"{Runners} riders: {1000 / frame:0.0} frames a second, {frame:0.0} ms each; processor {allCores:0.0} ms, ")
            + FormattableString.Invariant($"moving {TimePoses():0.00} ms; {calls} draw calls, {triangles:N0} triangles"));
    }

    public static void Draw(Studio studio, string path)
    {
        var picture = new RenderTexture(1280, 720, smoothing: 2);
        Start(studio, picture);
        GameWindow.RunFrame();
        File.WriteAllBytes(path, picture.EncodePng());
    }

    /// <summary>Pictures one by one, to be put together into a film.</summary>
    public static void Film(Studio studio, string folder)
    {
        var picture = new RenderTexture(960, 540, smoothing: 2);
        GameWindow.FixedFrameSeconds = 1 / 60.0;
        Start(studio, picture);
        Directory.CreateDirectory(folder);
        for (int i = 0; i < 90; i++)
        {
            GameWindow.RunFrame();
            File.WriteAllBytes(Path.Combine(folder, $"{i:0000}.png"), picture.EncodePng());
        }
    }

    private static void Start(Studio studio, RenderTexture target)
    {
        var random = new Random(3);
        string[] coats = ["bay", "chestnut", "seal bay", "wild bay", "grey", "black"];
        for (int i = 0; i < Runners; i++)
        {
            var runner = studio.Add(new Subject
            {
                Coat = coats[i % coats.Length], HasRider = true,
                Gait = Gait.Gallop, Silk = i, Number = i + 1, Skin = i % 6 + 1
            });
            runner.Node.Position = new Vector3(-5.5f + i % 4 * 2.2f + 0.7f * random.NextSingle(), 0, 4.5f - i / 4 * 3.4f - 1.8f * random.NextSingle());
            runner.Node.GetComponentInChildren<Animator>()!.Advance(1 + random.NextDouble());
        }
        studio.Look(from: new(7.6f, 2.1f, 10.2f), to: new(-2, 1.15f, 0.9f), fieldOfView: 33);
        studio.Camera.Target = target;
        SceneRenderer.ShadowMapSize = 1024;
        Atmosphere.Current.HasSoftShadows = false;
        GameWindow.KeepsPace = false;
        Photo.AwaitPaint();
    }

    /// <summary>Riders take their poses only while they are drawn, so this is timed by itself.</summary>
    private static double TimePoses()
    {
        const int times = 100;
        var models = World.FindAll<SkinnedModel>();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < times; i++)
            foreach (var model in models) model.BeforeDrawing!();
        return watch.Elapsed.TotalMilliseconds / times;
    }
}
