/*
 * Tests three views that animate over time: a news ticker, the screen for a passing month and the
 * rain overlay. Each test creates its view on one of the UIManager's layers, lets game time run
 * with Pass and compares positions or states before and after. The figures given to Pass belong to
 * the animations' timing, so a change of speed or delay in a view has to be matched here.
 */
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Views that move by themselves: news, the passing month, rain.</summary>
public class PassingViewsTests : InterfaceRun
{
    /// <summary>Out with the old message, a blink, a second to rise, one to stand, then 100 units a second. What is seen whole stays to be read.</summary>
    [Theory]
    [InlineData("Tin Whistle Joe wins by a head", 0, 0)]
    [InlineData("Tin Whistle Joe wins by a head, and the stewards look at the photograph once more before they say so aloud", 40, 100)]
    public void NewsRiseStandAndRunOff(string news, float leastWay, float mostWay)
    {
        var ticker = Layouts.Instantiate<Ticker>("Prefabs/Components/Ticker", Manager.LayerScreen);
        Pass(0.1);
        ticker.NewTickerNotification("Copper Lantern wins by a nose");
        float home = ticker.Message.Node.LocalPosition.X;
        Pass(0.2);
        ticker.NewTickerNotification(news);
        // After 2.1 seconds the message has risen and stands at its home position. At 100 units a
        // second the next 1.5 seconds could carry it 150, but part of them is still standing time,
        // hence 40 to 100. A text that fits must not move.
        Pass(2.1);
        Assert.Equal(news, ticker.Message.Value);
        Assert.Equal((home, 0), (ticker.Message.Node.LocalPosition.X, ticker.Message.Node.LocalPosition.Y));
        Pass(1.5);
        Assert.InRange(home - ticker.Message.Node.LocalPosition.X, leastWay, mostWay);
    }

    [Fact]
    public void AMonthPassesAndTheScreenIsBuiltAnewWithoutANewWayBack()
    {
        Manager.LoadScreen(Screens.Screen_RaceHorses, Screens.SCREEN_NONE);
        PopupLoader.LoadPopup(Popups.Screen_TimeAdvance);
        Pass(0.5);
        var month = Manager.LayerPopup.Children[0].GetComponent<TimeAdvanceScreen>()!;
        // The old screen is kept to show that it is replaced by a new one, while the history still
        // holds a single entry for it.
        var before = Manager.LayerScreen.Children[0];
        month.Run();
        Pass(0.3);
        Assert.InRange(month.NightSky.FillAmount, 0.3f, 0.8f);
        Pass(1);
        Assert.False(month.Node.Active);
        Assert.False(before.IsAlive);
        Assert.Equal([Screens.SCREEN_NONE, Screens.Screen_RaceHorses], Manager.RawScreenHistory);
    }

    [Fact]
    public void RainStandsStillWhileTheRaceIsPaused()
    {
        var rain = Layouts.Instantiate<UIRainOverlay>("Prefabs/UIScreens/UIRainOverlay", Manager.LayerBackground);
        Pass(0.2);
        rain.CheckRain(isPaused: true);
        var places = (rain.RainSprite!.Node.LocalPosition, rain.RainSprite02!.Node.LocalPosition);
        Pass(0.5);
        Assert.Equal(places, (rain.RainSprite.Node.LocalPosition, rain.RainSprite02.Node.LocalPosition));
        rain.CheckRain(isPaused: false);
        Pass(0.5);
        // Comparing the pair passes as soon as one of the two sprites has moved.
        Assert.NotEqual(places, (rain.RainSprite.Node.LocalPosition, rain.RainSprite02.Node.LocalPosition));
    }
}
