using static Klavern.TutorialSteps;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>The presenter leads to the first breeding right, and in the older tutorial on to the first foal.</summary>
public sealed partial class ChooseBreedingPartnerScreen
{
    /// <summary>The height of the presenter's speech just above the breed button.</summary>
    private const float LowSpeech = -336;

    /// <summary>Its height just below the way to the store, when that is not the topmost row.</summary>
    private const float SpeechBelowStore = -60;

    private static bool HasNoRights => User.Inventory.GetBreedingContracts(includeToBeRenewed: true).Count == 0;

    public void PerformTutorialStep()
    {
        if (TutorialManager.Version == TutorialVersion.V2) PerformV2Step();
        else if (TutorialManager.Version == TutorialVersion.V3) PerformV3Step();
    }

    private void PerformV2Step()
    {
        if (TutorialManager.IsComplete(TutorialVersion.V2, V2.AddBreedingHorses))
        {
            if (!TutorialManager.IsComplete(TutorialVersion.V2, V2.FinishBreeding)) AskToFinish();
        }
        else if (HasNoRights) AskForFirstRight();
        else
        {
            TutorialManager.Complete(V2.AddBreedingHorses);
            TutorialManager.Complete(V2.ChooseBreedingHorse);
            ReportV2(V2.AddBreedingHorses, "PurchaseBreedingHorse", "ReceiveBreedingHorse", "RevealBreedingHorse", V2.ChooseBreedingHorse);
            AskToFinish();
        }
    }

    private void AskForFirstRight()
    {
        PopupLoader.CloseCurrentPopup(immediate: false);
        if (!TutorialManager.HACKIsForcedBreedingMonth) return;
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        _onLoadingFinished = () =>
        {
            PointAtStore();
            Unlock();
            TutorialManager.Complete(V2.AddBreedingHorses);
            ReportV2(V2.AddBreedingHorses);
        };
    }

    private void AskToFinish()
    {
        PopupLoader.CloseAllPopups();
        if (TutorialManager.HACKIsForcedBreedingMonth) _onLoadingFinished = () => CallAfter(0.4, PointAtBreedButton);
    }

    private void PointAtBreedButton()
    {
        Unlock();
        // Who came back from the store without a right has no such button yet.
        if (!BreedButton.Active)
        {
            UIManager.Instance.ClearTutorialLocks();
            return;
        }
        UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(TargetType.BREEDING_HORSE, Node), showArrows: true);
        PopupLoader.ShowTutorialPopup("tut_finish_breeding", useScrim: false, yOffset: LowSpeech);
        TutorialManager.Complete(V2.FinishBreeding);
        ReportV2(V2.ChooseBreedingHorse);
    }

    private void PerformV3Step()
    {
        bool isFirstVisit = !TutorialManager.IsComplete(TutorialVersion.V3, V3.DoFirstBreed);
        CompleteV3Step(V3.DoFirstBreed);
        // Who comes back with the right that he has earned needs no lesson about the first pack, and the store must not keep the others from him.
        if (!HasNoRights) CompleteV3Step(V3.AddBreedingHorses);
        else if (isFirstVisit && EarnedRight.Node.Active) PointAtEarnedRight();
        else if (isFirstVisit) PointAtStore();
    }

    private void PointAtStore()
    {
        PopupLoader.ShowTutorialPopup("tut_add_breeding_horses", useScrim: false);
        UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(TargetType.ADD_BREEDING_RIGHTS_BUTTON, Node), showArrows: true);
    }

    private void PointAtEarnedRight()
    {
        PopupLoader.ShowTutorialPopup("tut_claim_breeding_right", useScrim: false, yOffset: SpeechBelowStore);
        UIManager.Instance.LockRectTransform(EarnedRight.Node.Rect, showArrows: true);
    }

    /// <summary>Closes the presenter's speech: without a scrim it cannot be tapped away, and would follow the player to the next screen.</summary>
    private void OnLeaving(Screens next, Screens current) => PopupLoader.KillTutorialPopup();

    private static void CompleteV3Step(string step)
    {
        if (!TutorialManager.IsComplete(TutorialVersion.V3, step)) TutorialManager.CompleteAndReport(step);
    }

    private static void ReportV2(params string[] steps)
    {
        foreach (string step in steps) TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, step);
    }
}
