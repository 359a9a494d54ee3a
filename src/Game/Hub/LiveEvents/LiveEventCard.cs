using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>Base of an event's task cards and its reward card: an award, and its claim.</summary>
public abstract class LiveEventCard : Component
{
    public Node FullyCompletedPane = null!;
    public Node QuestClaimButton = null!;
    public ItemIconDisplay RewardIcon = null!;
    public ItemCountDisplay RewardCount = null!;
    public Text? RewardName;

    protected Quest MyQuest { get; set; } = null!;

    public void OnClaimButtonPressed()
    {
        var position = QuestClaimButton.Position;
        QuestClaimButton.SetActive(false);
        QuestsManager.ClaimRewards([MyQuest.ID], paid =>
        {
            if (paid.Count == 0) return;
            if (IsAlive) FullyCompletedPane.SetActive(true);
            DooberManager.Instance.SpawnDoobers(MyQuest, position);
        });
    }

    protected void ShowAward(AwardEnvelope envelope)
    {
        var award = ItemDisplayWrapper.Of(envelope);
        RewardIcon.SetIcon(award.ImagePath);
        RewardCount.SetCount(award.ItemCount);
        RewardName?.Value = award.Caption.ToUpper(BkLoc.Culture);
    }

    /// <summary>Shows the claim button or the completed pane, where one is due.</summary>
    protected QuestProgress? ShowStatus()
    {
        var progress = QuestsManager.GetUserQuestProgress(MyQuest);
        if (progress == null) Logger.Error("USER HAS NO PROGRESS ON THIS QUEST! " + MyQuest.ID);
        QuestClaimButton.SetActive(progress?.Status == QuestStatus.Complete);
        FullyCompletedPane.SetActive(progress?.Status == QuestStatus.Claimed);
        return progress;
    }
}
