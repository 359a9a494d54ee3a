using Klavern.Engine;
using static Klavern.TutorialSteps;

namespace Klavern;

/// <summary>The presenter hands the new player over to the guide, who stays with him.</summary>
public sealed partial class TeamColorsScreen
{
    private void DoTutorialStep()
    {
        if (!TutorialManager.IsComplete(TutorialVersion.V2, V2.SetTeamColors)) PopupLoader.ShowTutorialPopup("tut_intro_welcome");
        else if (!TutorialManager.IsComplete(TutorialVersion.V3, V3.NamedFirstHorse))
        {
            TutorialPane.SetActive(true);
            Speak("tut_v3_klv_tv_intro");
            _tutorialDialogueIndex = 1;
        }
    }

    /// <summary>Called by the layout.</summary>
    public void OnTutorialPaneTap()
    {
        if (_tutorialDialogueIndex == 1)
        {
            _tutorialDialogueIndex = 2;
            Speak("tut_v3_meet_tutorial_lady");
        }
        else if (_tutorialDialogueIndex == 2)
        {
            TutorialPane.SetActive(false);
            AudioManager.Instance?.PlayCameraFlash();
            CameraFlash.PlayFlash(static () => PopupLoader.ShowTutorialPopup("tut_v3_stable_intro"));
        }
    }

    private void Speak(LocalizationKey line)
    {
        BkUtils.PunchScale(ChatBubble);
        AudioManager.Instance?.PlayChatMessage();
        TutorialDialogue.ReadOneLine(BkLoc.T(line));
    }

    private static void CompleteTutorialStep()
    {
        if (TutorialManager.Version == TutorialVersion.V2)
        {
            TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, V2.SetTeamColors);
            if (!TutorialManager.IsComplete(TutorialVersion.V2, V2.SetTeamColors)) TutorialManager.Complete(V2.SetTeamColors, reportToServerImmediately: true);
        }
        else if (!TutorialManager.IsComplete(TutorialVersion.V3, V3.NamedFirstHorse))
        {
            TutorialManager.Complete(V3.NamedFirstHorse, reportToServerImmediately: true);
            TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, V3.NamedFirstHorse);
        }
    }
}
