using System.Numerics;
using Klavern.Engine;

namespace Klavern.HorseViewer;

/// <summary>Photographs the barn as the screens show it: every stall, the pasture, the close-up.</summary>
static class BarnPictures
{
    const int Width = 640, Height = 1136;

    /// <param name="wanted">Spots such as "STABLE 0"; without any, all of them.</param>
    public static void Take(string folder, string[] wanted)
    {
        Directory.CreateDirectory(folder);
        FrontEndScene.Build();
        GameWindow.RunFrame();
        var barn = Barn3DHelper.Instance!;
        var target = new RenderTexture(Width, Height, smoothing: 2);
        var spots = Spots(LocationType.STABLE, barn.StallLocators).Concat(Spots(LocationType.PASTURE, barn.PastureLocators)).Concat(Spots(LocationType.HERO, barn.HeroLocators)).ToList();
        foreach (var spot in spots)
            if (wanted.Length == 0 || wanted.Contains(spot.Name)) Photograph(barn.BarnCamera, spot, target, Path.Combine(folder, spot.Name.ToLowerInvariant().Replace(' ', '-') + ".png"));
        foreach (var look in Views)
            if (wanted.Length == 0 || wanted.Contains(look.Name)) Photograph(barn.BarnCamera, look, target, folder);
    }

    /// <summary>Views that no horse's spot gives: the yard, where foals are shown first, and down the aisle.</summary>
    static readonly (string Name, Vector3 From, Vector3 To)[] Views =
    [
        ("yard", new(-0.86f + 12, 4, 114.75f + 14), new(-0.86f, 2, 114.75f)), ("aisle", new(0, 4, -24), new(0, 3, 10)), ("barn", new(-40, 6, 100), new(-4, 6, 30)),
    ];

    static IEnumerable<BarnLocation> Spots(LocationType type, List<Node> locators) => locators.Select((locator, i) => BarnLocation.CreateLocation(type, i, locator));

    static void Photograph(BarnCamera view, (string Name, Vector3 From, Vector3 To) look, RenderTexture target, string folder)
    {
        view.MyCamera.Node.Position = look.From;
        view.MyCamera.Node.Rotation = Angles.Look(look.To - look.From, Vector3.UnitY);
        Save(view.MyCamera, target, Path.Combine(folder, look.Name + ".png"));
    }

    static void Save(Camera camera, RenderTexture target, string path)
    {
        camera.Target = target;
        camera.DrawOnce();
        File.WriteAllBytes(path, new Texture(Width, Height, target.GetPixels()).EncodePng());
        camera.Target = null;
    }

    static void Photograph(BarnCamera view, BarnLocation spot, RenderTexture target, string path)
    {
        spot.AssignHorse(Studio.HorseOf(new Subject { Coat = NamedCoats.All.ElementAt(spot.Index * 3 % NamedCoats.All.Count()) }), showJockeyInHeroShot: true);
        view.JumpTo(spot);
        World.Find<BarnLight>()!.JumpTo(spot);
        do GameWindow.RunFrame();
        while (!TextureManager.Instance.AllPainted.IsCompleted);
        for (int i = 0; i < 5; i++) GameWindow.RunFrame();
        Save(view.MyCamera, target, path);
        Console.WriteLine($"{path}: {Time(view.MyCamera):0.0} ms a frame");
        spot.ClearHorse();
    }

    /// <summary>How long this machine takes for the picture in a window of that size.</summary>
    static double Time(Camera camera)
    {
        const int frames = 12;
        using var target = new RenderTexture(Width, Height);
        camera.Target = target;
        camera.DrawOnce();
        target.GetPixels();
        var clock = System.Diagnostics.Stopwatch.StartNew();
        for (int i = 0; i < frames; i++) camera.DrawOnce();
        double drawn = clock.Elapsed.TotalMilliseconds;
        target.GetPixels(); // waits for all of them
        camera.Target = null;
        return Math.Max(drawn, clock.Elapsed.TotalMilliseconds) / frames;
    }
}
