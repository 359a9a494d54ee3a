using System.Numerics;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The row of one quest: what it pays, how far it is, and its button. The claim itself is the business of whoever listens.</summary>
public sealed class QuestRow : UIComponentBase
{
    private const string BalanceParameter = "vs_points_balance";
    private const float SweepReach = 40;

    public static BkEvent<Quest> OnClaimed = new();

    /// <summary>Raised with the claim button's place in the world.</summary>
    public static BkEvent<Quest, Vector3> OnClaimedAtPosition = new();

    public Text QuestTitle = null!;
    public ProgressBar? QuestStatusBar;
    public Node ClaimButton = null!;
    public Node AlreadyClaimedButton = null!;
    public Node InfoButton = null!;
    public Image ClaimButtonFlair = null!;
    public LiveEventTag? LiveTag;
    public Node? Check;
    public ItemCountDisplay ItemCountDisplay = null!;
    public ItemIconDisplay ItemIconDisplay = null!;
    public Text? RewardName;

    /// <summary>Marks the whole row while it can be claimed.</summary>
    public Node? Highlight;

    private Quest _myQuest = null!;
    private Tween? _claimTween;

    /// <param name="isClaimedOnScreen">The player has claimed it, and the server does not know yet.</param>
    /// <param name="liveEventPicture">The icon of the event that the quest belongs to.</param>
    public void SetData(Quest quest, bool isClaimedOnScreen = false, Texture? liveEventPicture = null)
    {
        _myQuest = quest;
        Node.Name = quest.ID;
        QuestTitle.Value = QuestsManager.GetQuestTitle(quest).ToUpper();
        var progress = QuestsManager.GetUserQuestProgress(quest);
        if (progress != null) ShowProgress(progress);
        ShowButtons(progress?.Status, isClaimedOnScreen);
        LiveTag?.Init(liveEventPicture);
        if (quest.Awards is not [var first, ..]) return;
        var award = ItemDisplayWrapper.Of(first);
        ItemIconDisplay.SetIcon(award.ImagePath);
        ItemCountDisplay.SetCount(award.ItemCount);
        RewardName?.Value = award.Caption.ToUpper(BkLoc.Culture);
    }

    /// <summary>How far a quest is, in words and as the share of a bar.</summary>
    public static (string Steps, float Share) Describe(Quest quest, QuestProgress progress)
    {
        (long done, long required) = (progress.TotalStepsComplete, progress.TotalStepsRequired);
        if (progress.Status == QuestStatus.InProgress && QuestsManager.GetMatchingQuestCriteriaParam(quest, BalanceParameter) is { Length: > 0 } balance)
            (done, required) = (User.Wallet.VersusPoints, BkUtils.SafeParseUint(balance));
        string steps = Math.Max(0, Math.Min(done, required)).OutOf(required);
        if (done >= required) steps = BkLoc.T("questComplete", new BkLocHash("steps", steps));
        return (steps, required > 0 ? Math.Clamp((float)done / required, 0, 1) : 0);
    }

    private void ShowProgress(QuestProgress progress)
    {
        var (steps, share) = Describe(_myQuest, progress);
        QuestStatusBar?.SetData(new LocalizedString(""), steps, share, animate: true);
    }

    private void ShowButtons(QuestStatus? status, bool isClaimedOnScreen)
    {
        bool isClaimable = status == QuestStatus.Complete && !isClaimedOnScreen;
        ClaimButton.SetActive(isClaimable);
        Highlight?.SetActive(isClaimable);
        InfoButton.SetActive(status == QuestStatus.InProgress && !isClaimedOnScreen);
        AlreadyClaimedButton.SetActive(status == QuestStatus.Claimed || isClaimedOnScreen);
        Check?.SetActive(status == QuestStatus.Complete);
        StopSweep();
        if (isClaimable) DoClaimTween();
    }

    /// <summary>Lets a gleam cross the claim button, again and again.</summary>
    public void DoClaimTween() => _claimTween = ClaimButtonFlair.Gleam(-SweepReach, SweepReach, delay: 2).OnEnd(DoClaimTween);

    private void StopSweep()
    {
        _claimTween?.Kill();
        BkUtils.SetAlpha(ClaimButtonFlair, 0);
    }

    public void OnClaimButtonTapped()
    {
        ShowButtons(QuestStatus.Complete, isClaimedOnScreen: true);
        OnClaimed.RaiseFrom(this, _myQuest);
        OnClaimedAtPosition.RaiseFrom(this, _myQuest, ClaimButton.Position);
    }

    public void OnInfoButtonTapped() => PopupLoader.LoadGenericPop("questInfo", TaskAndReward(), new PopupButtonData("OKAY"), hideCloseButton: true);

    private LocalizationKey TaskAndReward()
    {
        var task = QuestsManager.GetQuestDescription(_myQuest);
        if (_myQuest.Awards is not [var first, ..]) return task;
        var award = ItemDisplayWrapper.Of(first);
        return new LocalizationKey("questInfoWithReward",
            new BkLocHash("task", BkLoc.T(task), "reward", award.Caption, "count", Math.Max(1, award.ItemCount ?? 1).ToGrouped()));
    }
}
