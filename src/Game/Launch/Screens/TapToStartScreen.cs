using Klavern.Engine;

namespace Klavern;

/// <summary>A screen that waits for a click before the first screen of the game.</summary>
public sealed class TapToStartScreen : UIScreenBase
{
    public Text TapText = null!;
    public Button TapToStartButton = null!;

    protected override void ScreenStart() => DoTextTween();

    public void DoTextTween() => TapText.AlphaTo(0.25f, 1).Loop(kind: LoopKind.BackAndForth);

    public void OnTap()
    {
        bool isInTutorial = TvHomeScreen.HasSeenIntro && !TutorialManager.IsMyTutorialDone();
        if (isInTutorial && TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.SetTeamColors)) SplashScreen.ResumeTutorial();
        else TvHomeScreen.Open();
    }
}
