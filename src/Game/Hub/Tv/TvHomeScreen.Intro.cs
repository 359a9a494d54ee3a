using Klavern.Engine;
using static Klavern.TutorialSteps;

namespace Klavern;

/// <summary>A newcomer sees the channel's intro in place of the TV set; then the tutorial takes him over.</summary>
public sealed partial class TvHomeScreen
{
    public const string ForceIntroPreference = "DebugForceIntro";

    public ZavOrIntro IntroPanel = null!;

    private bool _isShowingIntroVideo;

    /// <summary>
    /// Whether the player has seen the intro. Each tutorial version has its own step for it, and the steps of the version that he does not play count as
    /// complete.
    /// </summary>
    public static bool HasSeenIntro =>
        TutorialManager.IsComplete(TutorialVersion.V2, V2.IntroToTv) && TutorialManager.IsComplete(TutorialVersion.V3, V3.HasSeenZavOrIntro);

    private void ShowIntro()
    {
        _isShowingIntroVideo = true;
        TvSet.SetActive(false);
        UIManager.Instance.FadeBackgroundTo(0, seconds: 1);
        IntroPanel.StartPresentation(OnIntroComplete);
    }

    private void OnIntroComplete()
    {
        if (TutorialManager.Version == TutorialVersion.V2)
        {
            TutorialManager.CompleteAndReport(V2.IntroToTv, reportToServerImmediately: true);
            DoV2TutorialStep();
        }
        else if (TutorialManager.Version == TutorialVersion.V3)
        {
            TutorialManager.CompleteAndReport(V3.HasSeenZavOrIntro, reportToServerImmediately: true);
            DoV3TutorialStep();
        }
    }

    private void DoV2TutorialStep()
    {
        bool hasColors = TutorialManager.IsComplete(TutorialVersion.V2, V2.SetTeamColors);
        PopupLoader.ShowTutorialPopup(hasColors ? "tut_intro_tv_existinguser" : "tut_intro_tv_newuser", scrimAlpha: 0.54f, onClose: () =>
        {
            Tv.StopPlaying();
            if (hasColors)
            {
                AudioManager.Instance?.PlayCameraFlash();
                UIUtils.ReturnToOnlineHome();
            }
            else
            {
                GoToTeamColors();
                AudioManager.Instance?.PlayBackgroundMusic();
            }
            Logger.Debug("Closed the intro popup!");
            _isShowingIntroVideo = false;
        });
    }

    private void DoV3TutorialStep() => BkCameraFade.DoFadeOut(1, () =>
    {
        Tv.StopPlaying();
        _isShowingIntroVideo = false;
        GoToTeamColors();
        BkCameraFade.DoFadeIn(0.5f, aboveUI: true);
    }, aboveUI: true);

    private static void GoToTeamColors()
    {
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: true);
        AudioManager.Instance?.StopAllSoundEffects();
        TeamColorsScreen.OpenForNewUser();
    }
}
