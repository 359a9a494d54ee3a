using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The presenter shows a new player the first card pack.</summary>
public sealed partial class InAppPurchasesPopup
{
    private const double PresenterDelay = 0.1;

    /// <summary>How far the presenter's speech begins above the filters whose place it takes: three lines end before the pack's name.</summary>
    private const float SpeechAboveFilters = 28;

    private bool _isPresenterComing, _isTeaching;

    private static uint FirstPackPrice => OfferManager.GetGachaOffer(FirstPack.Id)?.VcPrice.Horseshoes ?? 0;

    private void PerformTutorialStep()
    {
        // The older tutorial shuts the door only behind a player who has come for his first pack and can pay for it.
        bool isForFirstPack = BreedingTab.IsOn && TutorialManager.HACKIsForcedBreedingMonth;
        if (!isForFirstPack || User.Wallet.Horseshoes < FirstPackPrice) CloseButton?.SetActive(true);
        if (!TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.ChooseBreedingHorse))
        {
            PopupLoader.CloseCurrentPopup(immediate: false);
            if (isForFirstPack) TutorialManager.WaitForTransitionComplete(ShowV2TutorialLady, this);
        }
        else if (BreedingTab.IsOn && !TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.AddBreedingHorses))
        {
            // The tab has called the presenter already.
            PopupLoader.CloseCurrentPopup(immediate: false);
        }
    }

    private void ShowV2TutorialLady()
    {
        HoldListsStill();
        CallAfter(PresenterDelay, () =>
        {
            if (!BreedingTab.IsOn) return;
            TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "PurchaseBreedingHorse");
            Teach(TutorialSteps.V2.ChooseBreedingHorse);
        });
    }

    private void ShowV3TutorialLady()
    {
        const string step = TutorialSteps.V3.AddBreedingHorses;
        if (_isPresenterComing || TutorialManager.IsComplete(TutorialVersion.V3, step)) return;
        if (User.Inventory.GetBreedingContracts(includeToBeRenewed: true).Values.Any(count => count > 0))
        {
            TutorialManager.Complete(step, reportToServerImmediately: true);
            GachaPane.RefreshOffers(); // until now it has shown the first pack alone
            return;
        }
        _isPresenterComing = true;
        HoldListsStill();
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        StartRoutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            yield return Wait.Until(() => !UIManager.Instance.InputLockPopups.Active);
            yield return Wait.Seconds(PresenterDelay);
            UIManager.Instance.EnableInputLockScreenAndOverlay(false);
            Teach(step);
            TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, step);
        }
    }

    /// <summary>
    /// Shows the lesson about the first pack. When the player can no longer pay for it, the server adds what is missing as this step is reported.
    /// </summary>
    private void Teach(string step)
    {
        _isTeaching = true;
        bool canPay = User.Wallet.Horseshoes >= FirstPackPrice;
        var filters = GachaPane.Filters;
        filters.Node.SetActive(false); // there is but one pack to choose
        PopupLoader.ShowTutorialPopup(canPay ? "tut_choose_breeding_horse" : "tut_first_pack_is_paid", useScrim: false,
            yOffset: filters.WorldCenter.Y + filters.Height / 2 + SpeechAboveFilters);
        if (canPay) PointAtPack();
        TutorialManager.Complete(step, reportToServerImmediately: !canPay, () =>
        {
            if (!IsAlive || canPay) return;
            ServerCache.PublishServerCache(forceNotifyAllHunks: false);
            if (_isTeaching) PointAtPack();
        });
    }

    /// <summary>Takes speech and frame away when the player chooses the pack or leaves for another tab, and gives the filters back.</summary>
    private void EndLesson()
    {
        if (!_isTeaching) return;
        _isTeaching = false;
        GachaPane.Filters.Node.SetActive(true);
        PopupLoader.KillTutorialPopup();
        UIManager.Instance.ClearTutorialLocks();
    }

    private void HoldListsStill()
    {
        Scroller.ScrollToTop();
        Scroller.Enabled = false;
    }

    private void PointAtPack() =>
        UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.BREEDING_SCREEN_GROUP, Node), showArrows: true);
}
