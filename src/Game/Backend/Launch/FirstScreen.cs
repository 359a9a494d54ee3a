using Klavern.Engine;

namespace Klavern;

/// <summary>
/// What the player sees once the barn stands. It takes the place of the TV home, which will introduce new players and
/// be the way to the stable: until then a new player goes straight to his colours.
/// </summary>
public static class FirstScreen
{
    private const string SawIntroduction = "v3_saw_klv_tv_intro";

    public static void Open()
    {
        UIManager.Instance.LoadHUD();
        UIManager.Instance.SetHudVisibility(false);
        if (TutorialManager.IsComplete(TutorialVersion.V3, SawIntroduction))
        {
            UIUtils.ReturnToMainMenu(static () => UIManager.Instance.ForcePreviousScreen(Screens.SCREEN_NONE, Screens.Screen_RaceHorses));
            return;
        }
        TutorialManager.Complete(SawIntroduction, reportToServerImmediately: true);
        UIManager.Instance.LoadScreen(Screens.Screen_TeamColors, new ScreenParams
        {
            ["new_user"] = true,
            [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.SCREEN_NONE,
            [ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR,
        });
    }
}
