using System.Diagnostics;
using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Twelve riders at full gallop, as a race shows them.</summary>
static class RaceField
{
    const int Runners = 12;

    /// <summary>Times frames of the size a race is drawn in.</summary>
    public static void Time(Studio studio, int frames)
    {
        Start(studio, new RenderTexture(960, 540));
        for (int i = 0; i < 5; i++) GameWindow.RunFrame();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < frames; i++) GameWindow.RunFrame();
        double seconds = watch.Elapsed.TotalSeconds;
        var (calls, triangles) = SceneRenderer.LastFrame;
        Console.WriteLine($"{Runners} riders: {frames / seconds:0.0} frames a second, {seconds * 1000 / frames:0.0} ms each; {calls} draw calls, {triangles:N0} triangles");
    }

    public static void Draw(Studio studio, string path)
    {
        var picture = new RenderTexture(1280, 720, smoothing: 2);
        Start(studio, picture);
        GameWindow.RunFrame();
        File.WriteAllBytes(path, new Texture(1280, 720, picture.GetPixels()).EncodePng());
    }

    static void Start(Studio studio, RenderTexture target)
    {
        var random = new Random(3);
        string[] coats = ["bay", "chestnut", "seal bay", "wild bay", "grey", "black"];
        for (int i = 0; i < Runners; i++)
        {
            var runner = studio.Add(new Subject { Coat = coats[i % coats.Length], HasRider = true, Gait = Gait.Gallop, Silk = i, Number = i + 1, Skin = i % 6 + 1 });
            runner.Node.Position = new Vector3(-5.5f + i % 4 * 2.2f + 0.7f * random.NextSingle(), 0, 4.5f - i / 4 * 3.4f - 1.8f * random.NextSingle());
            runner.Node.GetComponentInChildren<Animator>()!.Advance(1 + random.NextDouble());
        }
        studio.Look(from: new(7.6f, 2.1f, 10.2f), to: new(-2, 1.15f, 0.9f), fieldOfView: 33);
        studio.Camera.Target = target;
        SceneRenderer.ShadowMapSize = 1024;
        Atmosphere.Current.HasSoftShadows = false;
        GameWindow.KeepsPace = false;
        do GameWindow.RunFrame();
        while (!TextureManager.Instance.AllPainted.IsCompleted);
    }
}
