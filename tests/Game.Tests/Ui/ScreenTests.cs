/*
 * Drives the screen manager through loads, back presses and links, then checks the history, the
 * input locks, the background fade and the running counter. The inherited run supplies Manager,
 * World and Pass; a change that takes time is checked after Pass has let that time go by. Link
 * tests stub Screen_LiveEvent first and go through Open, which builds the link around a screen
 * name.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class ScreenTests : InterfaceRun
{
    /// <summary>Each step back leaves the way as it was before that screen; what a screen was opened with stays with it.</summary>
    [Fact]
    public void TheWayBackGetsShorter()
    {
        var parameters = new ScreenParams { ["horse"] = "7" };
        Manager.LoadScreen(Screens.Screen_Login, Screens.SCREEN_NONE);
        Manager.LoadScreen(Screens.Screen_AgeSelect, parameters);
        Manager.LoadScreen(Screens.Screen_TeamColors);
        // This drops Screen_TeamColors from the end of the history. The screen below must get the
        // very same parameters object back, hence Assert.Same.
        Manager.OnBackButtonClicked();
        Assert.Equal([Screens.SCREEN_NONE, Screens.Screen_Login, Screens.Screen_AgeSelect], Manager.RawScreenHistory);
        Assert.Same(parameters, World.FindAll<TestView>()[^1].GetScreenParams());
        Manager.OnBackButtonClicked();
        // The history holds three entries before these two presses and two after them: the second
        // press changes nothing, because just SCREEN_NONE lies before the login screen.
        Manager.OnBackButtonClicked();
        Assert.Equal([Screens.SCREEN_NONE, Screens.Screen_Login], Manager.RawScreenHistory);
        Assert.Equal(Screens.Screen_Login, Manager.CurrentScreen);
    }

    [Fact]
    public void ALinkOpensAScreenBehindBlackAndNothingThatIsMisspelt()
    {
        TestInterface.Stub(Screens.Screen_LiveEvent);
        // The name differs from the real one in case alone, so the match must be exact: a whole
        // second later the splash screen still stands.
        Open("screen_liveevent");
        Pass(1);
        Assert.Equal(Screens.Screen_Splash, Manager.CurrentScreen);

        Open("Screen_LiveEvent");
        // At 0.3 s the lock is already on while the old screen is still current; the swap comes
        // later, and the lock must be gone again by 1.3 s.
        Pass(0.3);
        Assert.True(Manager.InputLockScreenAndOverlay.Active);
        Assert.Equal(Screens.Screen_Splash, Manager.CurrentScreen);
        Pass(1);
        Assert.Equal((Screens.Screen_LiveEvent, false), (Manager.CurrentScreen, Manager.InputLockScreenAndOverlay.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALinkWaitsForASpeechThatLeadsOnButNotForAHint(bool leadsOn)
    {
        TestInterface.Stub(Screens.Screen_LiveEvent);
        bool goesOn = false;
        PopupLoader.ShowTutorialPopup("tut_intro_home_screen", useScrim: leadsOn, onClose: () => goesOn = true);
        Pass(0.1);
        Open("Screen_LiveEvent");
        Pass(2);
        // With a scrim the popup holds the link back; without one the link goes through while the
        // hint is open.
        Assert.Equal(!leadsOn, Manager.CurrentScreen == Screens.Screen_LiveEvent);
        if (!leadsOn) return;
        // Closing the popup must run its own callback and release the waiting link, so neither may
        // swallow the other.
        World.Find<PopupTutorial>()!.ClosePopup();
        Pass(2);
        Assert.Equal((Screens.Screen_LiveEvent, true), (Manager.CurrentScreen, goesOn));
    }

    /// <summary>Who locked the input may go with the screen: then nothing could be pressed any more.</summary>
    [Fact]
    public void ALinkWaitsForLockedInput()
    {
        TestInterface.Stub(Screens.Screen_LiveEvent);
        Manager.InputLockPopups.SetActive(true);
        Open("Screen_LiveEvent");
        Pass(2);
        Assert.NotEqual(Screens.Screen_LiveEvent, Manager.CurrentScreen);
        Manager.InputLockPopups.SetActive(false);
        Pass(2);
        Assert.Equal(Screens.Screen_LiveEvent, Manager.CurrentScreen);
    }

    private static void Open(string screen) => Links.Open("vantorel://com.brackwell.klavernturf/goto?screen=" + screen);

    /// <summary>A screen that shows the world as well does not begin the fade anew.</summary>
    [Fact]
    public void TheBackgroundFadesAwayForTheWorld()
    {
        var parameters = new ScreenParams { [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true };
        Manager.LoadScreen(Screens.Screen_Login, parameters);
        // The fade is still visible after 0.5 s, so one begun again from full by the second screen
        // could not reach exactly 0 in the following 0.3 s.
        Pass(0.5);
        Assert.InRange(Manager.StaticBackground.Alpha, 0.01f, 0.9f);
        Manager.LoadScreen(Screens.Screen_TeamColors, parameters);
        Pass(0.3);
        Assert.Equal(0, Manager.StaticBackground.Alpha);
    }

    /// <summary>To the last unit also above what a float can hold, whatever was counted before.</summary>
    [Fact]
    public void ANewerCountTakesOver()
    {
        var text = new Node("Cash", Manager.LayerScreen, isInterface: true).AddComponent<Text>();
        Manager.AnimateText(text, 0, 500);
        Pass(0.5);
        // This starts while the count to 500 is still meant to run. 16,777,217 is 2^24 + 1, the
        // first whole number a float cannot hold, so counting in floats would end one short.
        Manager.AnimateText(text, 2_500, 16_777_217);
        Pass(0.7);
        // Below 2,500 the old count would still be writing; the upper bound shows that the new one
        // is still on its way.
        Assert.InRange(int.Parse(text.Value, System.Globalization.NumberStyles.AllowThousands, BkLoc.Culture), 2_500, 16_000_000);
        Pass(0.8);
        Assert.Equal("16,777,217", text.Value);
    }
}
