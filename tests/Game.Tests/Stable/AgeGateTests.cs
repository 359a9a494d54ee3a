namespace Klavern.Tests;

public class AgeGateTests
{
    [Fact]
    public void TheAgeCountsThatTheCarouselIsOnItsWayTo()
    {
        using var run = new GameRun();
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        var gate = StableScreen.Open<AgeSelectScreen>(Screens.Screen_AgeSelect);
        run.Until(() => gate.AgeCarousel.CurrentPage == AgeSelectScreen.GetIndexFromAge(21));
        gate.SetAge(35);
        gate.OnContinuePressed();
        run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked);

        run.Restart();
        run.Boot();
        run.Until(() => User.Demographics.MinimumAge == 35);
    }
}
