using Klavern.Engine;

namespace Klavern;

/// <summary>The stable home's ways to quests, gifts and store, with the drawers that point at them.</summary>
public sealed class HomeDrawers : Component
{
    public Button QuestAlertButton = null!;
    public SlideButton QuestSlide = null!;
    public SlideButton DailyBonusSlide = null!;
    public SlideButton StoreSlide = null!;

    private static bool IsDailyBonusWaiting => User.Inbox.UnclaimedGifts.Exists(gift => DailyBonusHelper.IsDailyBonusGift(gift.GlobalGiftID));

    private static bool IsOutOfCash => User.CurrentHorse is { } horse && !MonthlyWork.CanPayTraining(horse);

    /// <summary>Opening the quests ends the tutorial, so their button comes with its last step.</summary>
    protected override void OnCreate()
    {
        QuestAlertButton.Node.SetActive(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.ChecklistIntro));
        QuestAlertButton.OnClick += QuestSlide.CloseSlideButton;
        QuestButton.OnNewQuestsCompleted += OnNewQuestsCompleted;
        UserInbox.OnClaimingCompleted += CloseWhereDone;
        User.Wallet.OnVirtualCurrencyBalanceUpdate += OnBalanceUpdate;
    }

    /// <summary>Opens the drawers to the daily bonus and the store, where there is reason to go.</summary>
    public void OpenWhereNeeded()
    {
        if (IsDailyBonusWaiting) DailyBonusSlide.OpenSlideButton();
        if (IsOutOfCash) StoreSlide.OpenSlideButton();
    }

    /// <summary>Closes them again once the reason is gone: what is lit for nothing leads astray.</summary>
    private void CloseWhereDone()
    {
        if (!IsDailyBonusWaiting) DailyBonusSlide.CloseSlideButton();
        if (!IsOutOfCash) StoreSlide.CloseSlideButton();
    }

    private void OnBalanceUpdate(VirtualCurrencyBundle balance) => CloseWhereDone();

    public void ShowQuestButton()
    {
        QuestAlertButton.Node.SetActive(true);
        BkUtils.PunchScale(QuestAlertButton.Node);
    }

    public void OnNewQuestsCompleted()
    {
        ShowQuestButton();
        AudioManager.Instance?.PlayChatMessage();
    }

    public void OnInboxButtonPressed()
    {
        PopupLoader.CloseAllPopups();
        PopupInbox.Open();
    }

    public void OnDailyBonusButtonPressed()
    {
        DailyBonusPopup.Open();
        DailyBonusSlide.CloseSlideButton();
    }

    public void OnStoreButtonPressed()
    {
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
        StoreSlide.CloseSlideButton();
    }
}
