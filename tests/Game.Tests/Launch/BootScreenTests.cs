/*
 * Drives the splash and loading screens without a full start: the tests raise the start-up events
 * by hand, let time run with Pass and read what the widgets show. BuildSplash parses the real
 * layout file and OpenSplash adds a tenth of a second, so a test chooses whether its event comes
 * before or after the first frames.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class BootScreenTests : InterfaceRun
{
    [Fact]
    public void ADownloadShowsItsBarUntilTheEndAndAStartWithoutOneShowsNone()
    {
        var splash = OpenSplash();
        var bar = splash.LoadingProgressBar;
        // A first report that is already 1 means nothing was left to fetch, so the bar stays
        // hidden. The same value after 0.5 keeps it visible at 100%.
        InitializeBroadcaster.OnDownloadProgress.Raise(1);
        Assert.False(bar.Node.Active);
        foreach (var (progress, shown) in new[] { (0.5f, "50%"), (1f, "100%") })
        {
            InitializeBroadcaster.OnDownloadProgress.Raise(progress);
            Assert.Equal((true, shown), (bar.Node.Active, bar.BarValue!.Value));
        }
    }

    [Fact]
    public void ALightThatIsOnStaysOn()
    {
        var splash = OpenSplash();
        var unlit = splash.StatusTwo.Color;
        Bootstrap.OnServerGateChange.Raise(new() { [0] = true, [1] = false, [4] = true });
        // Gate 0 goes back to false, yet its light stays white. Keys are zero-based: 0 is
        // StatusOne and 4 is StatusFive.
        Bootstrap.OnServerGateChange.Raise(new() { [0] = false, [1] = false, [4] = true });
        Assert.Equal([Color.White, unlit, Color.White], [splash.StatusOne.Color, splash.StatusTwo.Color, splash.StatusFive.Color]);
    }

    /// <summary>The news comes before the screen's first frame.</summary>
    [Fact]
    public void ANecessaryUpdateEndsTheWaiting()
    {
        var splash = BuildSplash();
        Bootstrap.OnAbortStartup.Raise();
        Pass(0.1);
        Assert.False(splash.Spinner.Active || splash.LoadingText.Node.Active);
    }

    /// <summary>
    /// The stored index is that of the tip last shown: nothing stored leads to 1, and 27 wraps to
    /// 0.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData(26, 27)]
    [InlineData(27, 0)]
    public void TipsFollowEachOtherFromLoadToLoad(int? last, int next)
    {
        if (last != null) Preferences.SetInt("LoadingTipIndex", last.Value);
        var screen = Manager.LoadingScreen;
        screen.ShowLoadingScreen();
        Pass(0.3);
        Assert.Equal(next, Preferences.GetInt("LoadingTipIndex"));
        Assert.Equal((true, 1f), (screen.Node.Active, screen.Node.GetComponent<CanvasGroup>()!.Alpha));
        screen.HideLoadingScreen();
        Pass(0.3);
        Assert.False(screen.Node.Active);
    }

    private static SplashScreen OpenSplash()
    {
        var splash = BuildSplash();
        Pass(0.1);
        return splash;
    }

    /// <summary>The one that players see, not the bare one of other tests.</summary>
    private static SplashScreen BuildSplash()
    {
        string file = ContentFolder.File("layouts/Prefabs/UIScreens/Screen_Splash.xml");
        Assets.Add("Splash", () => LayoutFile.Parse(File.ReadAllText(file), file));
        return Layouts.Instantiate<SplashScreen>("Splash", Manager.LayerScreen);
    }
}
