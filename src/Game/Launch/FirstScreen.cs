namespace Klavern;

/// <summary>
/// What the player sees once the barn stands. It takes the place of the TV home, which will introduce new players and
/// be the way to the stable: until then a new player goes straight to his colours.
/// </summary>
public static class FirstScreen
{
    public static void Open()
    {
        UIManager.Instance.LoadHUD();
        UIManager.Instance.SetHudVisibility(false);
        if (TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.HasSeenZavOrIntro))
        {
            UIUtils.ReturnToMainMenu(static () => UIManager.Instance.ForcePreviousScreen(Screens.SCREEN_NONE, Screens.Screen_RaceHorses));
            return;
        }
        TutorialManager.Complete(TutorialSteps.V3.HasSeenZavOrIntro, reportToServerImmediately: true);
        TeamColorsScreen.OpenForNewUser();
    }
}
