using Klavern.Engine;

namespace Klavern;

/// <summary>The home's ways to quests and gifts.</summary>
public sealed partial class RaceHorseScreen
{
    public Button QuestAlertButton = null!;
    public SlideButton DailyBonusSlide = null!;

    private static bool IsDailyBonusWaiting => User.Inbox.UnclaimedGifts.Exists(gift => DailyBonusHelper.IsDailyBonusGift(gift.GlobalGiftID));

    /// <summary>Opening the quests ends the tutorial, so their button comes with its last step.</summary>
    private void SetUpQuestButton()
    {
        QuestAlertButton.Node.SetActive(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.ChecklistIntro));
        QuestAlertButton.OnClick += QuestSlide.CloseSlideButton;
        QuestButton.OnNewQuestsCompleted += OnNewQuestsCompleted;
    }

    private void ShowQuestButton()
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
}
