/*
 * Runs the game in a hidden window, one frame at a time, for the tools beside it. Open comes
 * first, then Load for each race; after that the callers ask for frames, either undrawn through
 * RunUnseen or as a picture through RunAndPhotograph. Frames have a fixed length in game time, so
 * a slow drawing does not change the race.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.RaceSheet;

/// <summary>The game's own world and interface layers, without server, player or screens.</summary>
internal static class Stage
{
    public const double FrameSeconds = 0.04;

    public static RacetrackManager Track => RacetrackManager.Instance;

    /// <param name="size">Of the window; without one the canvas fills it.</param>
    public static void Open(Vector2? size = null)
    {
        var window = size ?? Canvas.Size;
        Logger.RegisterLogger(new EngineLogger());
        HorseGenes.Register();
        ConfigurationManager.Use(type => [.. Directory.GetFiles(ContentFolder.File("config"), type + ".*").Select(File.ReadAllText)]);
        Preferences.SetInt(BkUtilsTime.BatterySaver, 0);
        GameWindow.Open(new WindowOptions { Title = "Race sheet", IsHidden = true, Size = ((int)window.X, (int)window.Y) });
        (GameWindow.KeepsPace, GameWindow.FixedFrameSeconds) = (false, FrameSeconds);
        HorseModel.Ready.Wait();
        BkLoc.Init();
        Layouts.Instantiate(Bootstrap.RootUILayout);
        UIManager.Instance.Init();
        World.Find<SplashScreen>()?.Node.Destroy();
        UIManager.Instance.StaticBackground.Alpha = 0;
        Racecourse.AddTo(new Node("Scene"));
    }

    public static void Load(RaceResult race)
    {
        SceneLoader.Instance.LoadRaceScene(race.Race.Conditions, () => Track.PrepareRace(race));
        // Loading goes on only while frames run. The result is compared as well, because the track
        // may still hold the previous race and not be loading yet.
        while (Track.RaceResult != race || Track.IsLoading)
        {
            Thread.Sleep(1);
            RunUnseen();
        }
    }

    /// <summary>A frame that is not drawn takes next to no time.</summary>
    public static void RunUnseen()
    {
        // Asked for anew before each frame that is to stay undrawn.
        GameWindow.KeepPicture();
        GameWindow.RunFrame();
    }

    public static Texture RunAndPhotograph()
    {
        Texture picture = null!;
        // Attached for a single frame, so that later frames take no picture. The caller disposes
        // of the texture.
        GameWindow.DrawOnTop += Take;
        GameWindow.RunFrame();
        GameWindow.DrawOnTop -= Take;
        return picture;

        void Take() => picture = GameWindow.TakePicture();
    }
}
