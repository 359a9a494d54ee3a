/*
 * Follows a new player's answers through the age and team colour screens to the server and back.
 * Begin plays up to the age screen and hands over the run, which the caller disposes. Each test
 * then answers on a screen, waits until the answer is stored, restarts and checks what the game
 * has loaded.
 */
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>What a new player says about himself and his stable, on the real server: the next start knows it.</summary>
public class NewPlayerTests
{
    [Fact]
    public void TheAgeCountsThatTheCarouselIsOnItsWayTo()
    {
        using var run = Begin();
        var gate = StableScreen.Open<AgeSelectScreen>(Screens.Screen_AgeSelect);
        run.Until(() => gate.AgeCarousel.CurrentPage == AgeSelectScreen.GetIndexFromAge(21));
        gate.SetAge(35);
        // Pressed with no time passed since SetAge, while the carousel may still be turning away
        // from 21: the target age must be sent, not the page in view.
        gate.OnContinuePressed();
        run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked);

        run.Restart();
        run.Boot();
        run.Until(() => User.Demographics.MinimumAge == 35);
    }

    [Fact]
    public void SilksAndNameAreKept()
    {
        using var run = Begin();
        var screen = StableScreen.Open<TeamColorsScreen>(Screens.Screen_TeamColors, new ScreenParams { ["new_user"] = true });
        run.Pass(0.5);
        screen.CrestColorSelector.OnSelected();
        run.Pass(0.5);
        // Base selectors choose which part to colour; only the other swatches carry a colour to
        // apply.
        World.FindAll<ColorSelectorComponent>().First(swatch => !swatch.IsBaseSelector && swatch.MyColor == ColorEnum.PURPLE_03).OnSelected();
        screen.HorseNameInput.Value = "Copper Lantern";
        screen.OnContinuePressed();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_RaceHorses);
        // Restarting earlier could lose the step and the name with it.
        GameRun.WaitUntilSaved(TutorialSteps.V3.NamedFirstHorse);

        run.Restart();
        run.Play();
        Assert.Equal(("Copper Lantern", ColorEnum.PURPLE_03), (User.CurrentHorse!.Name, User.Game.Colors.CrestColor));
        Assert.True(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.NamedFirstHorse));
    }

    private static GameRun Begin()
    {
        var run = new GameRun();
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        return run;
    }
}
