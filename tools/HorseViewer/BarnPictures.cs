using System.Diagnostics;
using System.Numerics;
using Klavern.Engine;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>Photographs the barn as the screens show it: every spot, also from as far round as players can turn the view.</summary>
internal sealed class BarnPictures
{
    private const int Width = 640, Height = 1136;

    /// <summary>Views that no horse's spot gives: the yard, where foals are shown first, and the barn as a whole.</summary>
    private static readonly (string Name, Vector3 From, Vector3 To)[] Views =
    [
        ("yard", new(11, 4, 129), new(-0.86f, 2, 114.75f)), ("aisle", new(0, 4, -24), new(0, 3, 10)), ("barn", new(-20, 6, 104), new(-4, 6, 30)),
    ];

    private readonly Barn3DHelper _barn;
    private readonly RenderTexture _target = new(Width, Height, smoothing: 2);
    private readonly string _folder;

    private BarnPictures(string folder)
    {
        _folder = Directory.CreateDirectory(folder).FullName;
        FrontEndScene.Build();
        GameWindow.RunFrame();
        _barn = Barn3DHelper.Instance!;
    }

    private Camera Camera => _barn.BarnCamera.MyCamera;

    /// <param name="wanted">Spots and views such as "STABLE 0" or "yard"; without any, all of them.</param>
    public static void Take(string folder, string[] wanted)
    {
        var pictures = new BarnPictures(folder);
        foreach (var spot in pictures.Spots())
            if (IsWanted(spot.Name)) pictures.Photograph(spot);
        foreach (var (name, from, to) in Views)
        {
            if (!IsWanted(name)) continue;
            pictures._barn.BarnCamera.ParentContainer.Position = from;
            pictures.Camera.Node.Position = from;
            (pictures.Camera.Magnification, pictures.Camera.LensShift) = (1, Vector2.Zero);
            pictures.Camera.Node.Rotation = Angles.Look(to - from, Vector3.UnitY);
            pictures.Save(name);
        }

        bool IsWanted(string name) => wanted.Length == 0 || wanted.Contains(name);
    }

    /// <summary>A horse in its stall for the TV hub, clear of the words and the button on the tile's lower half.</summary>
    public static void TakeTile(string file)
    {
        var pictures = new BarnPictures(Path.GetDirectoryName(Path.GetFullPath(file))!);
        pictures.Enter(pictures.Spots().First());
        (pictures.Camera.Magnification, pictures.Camera.LensShift) = (2.5f, new Vector2(-0.2f, -0.95f));
        using var tile = new RenderTexture(576, 472, smoothing: 2);
        World.Find<StallFronts>()!.Settle();
        Photo.Take(pictures.Camera, tile);
        using var image = SKImage.FromEncodedData(tile.EncodePng());
        File.WriteAllBytes(file, image.Encode(SKEncodedImageFormat.Jpeg, 86).ToArray());
    }

    private IEnumerable<BarnLocation> Spots()
    {
        (LocationType Type, List<Node> Locators)[] kinds =
            [(LocationType.STABLE, _barn.StallLocators), (LocationType.PASTURE, _barn.PastureLocators), (LocationType.HERO, _barn.HeroLocators)];
        return kinds.SelectMany(kind => kind.Locators.Select((locator, i) => BarnLocation.CreateLocation(kind.Type, i, locator)));
    }

    private void Enter(BarnLocation spot)
    {
        foreach (var boarder in spot.Transform.Children) boarder.SetActive(false);
        spot.AssignHorse(Studio.HorseOf(new Subject { Coat = NamedCoats.All[spot.Index * 3 % NamedCoats.All.Count] }), showJockeyInHeroShot: true);
        _barn.BarnCamera.JumpTo(spot);
        World.Find<BarnLight>()!.JumpTo(spot);
        Photo.AwaitPaint();
    }

    private void Photograph(BarnLocation spot)
    {
        Enter(spot);
        string name = spot.Name.ToLowerInvariant().Replace(' ', '-');
        Save(name);
        Console.WriteLine($"{name}: {TimeFrame():0} ms of processor time a frame");
        foreach (float heading in Headings(spot))
        {
            _barn.BarnCamera.SetCameraYRotation(heading);
            Save($"{name}-from-{heading:0}");
        }
        spot.ClearHorse();
    }

    /// <summary>The ends of the range in which players can turn the view; a close-up turns all the way.</summary>
    private static float[] Headings(BarnLocation spot) => spot.LocationType switch
    {
        LocationType.STABLE => spot.Index < 6 ? [180, 270] : [40, 80],
        LocationType.PASTURE => [spot.Transform.LocalEulerAngles.Y - 45, spot.Transform.LocalEulerAngles.Y],
        _ => [0, 90, 180, 270],
    };

    private void Save(string name)
    {
        World.Find<StallFronts>()!.Settle();
        Photo.Take(Camera, _target);
        File.WriteAllBytes(Path.Combine(_folder, name + ".png"), _target.EncodePng());
    }

    /// <summary>What a picture in a window of that size costs where no graphics card draws it: all cores together, whatever else runs.</summary>
    private double TimeFrame()
    {
        const int frames = 30;
        using var window = GraphicsSpeed.MakeLivePicture(Width, Height);
        Camera.Target = window;
        Camera.DrawOnce();
        window.GetPixels();
        var before = Process.GetCurrentProcess().TotalProcessorTime;
        for (int i = 0; i < frames; i++) Camera.DrawOnce();
        window.GetPixels(); // waits for all of them
        Camera.Target = null;
        return (Process.GetCurrentProcess().TotalProcessorTime - before).TotalMilliseconds / frames;
    }
}
