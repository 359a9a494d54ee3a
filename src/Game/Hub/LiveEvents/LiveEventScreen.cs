using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The screen of the running event: a strip of cards, each opened by the one before it. It shows the state of the moment when it opens, and makes way for
/// the next event when this one ends.
/// </summary>
public sealed class LiveEventScreen : UIScreenBase
{
    private const float CardPitch = 362;
    private const double ScrollPauseSeconds = 0.1, ScrollSeconds = 0.2;

    public Text LiveEventTitle = null!;
    public Text LiveEventCountdown = null!;
    public ScrollView FeatureScrollRect = null!;
    public Node FeatureButtonMount = null!;
    public Template FeatureButtonTemplate = null!;
    public Template RewardButtonTemplate = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node NoEventsPanel = null!;

    private BkDateTime? _expirationDate;

    protected override void ScreenStart() => QuestsManager.WithTodaysQuests(() =>
    {
        if (IsAlive) ShowEvent();
    });

    private void ShowEvent()
    {
        var list = QuestsManager.GetSeriesQuestConfig().QuestLists.FirstOrDefault(QuestsManager.CheckIfQuestListIsActive);
        var quests = list == null ? [] : QuestsManager.GetQuestsOfList(list);
        NoEventsPanel.SetActive(quests.Count == 0);
        if (quests.Count == 0) return;

        LiveEventTitle.Value = BkLoc.T(list!.Title);
        _expirationDate = list.ExpirationDate;
        var (finished, tasks) = AddCards(quests);
        AutoScroll(finished);
        HasOneSecondTickTimer = true;
        OnOneSecondTick();
        Dialoguer.ReadOneLine(BkLoc.T(finished < quests.Count ? "live_event_helper_info" : "live_event_helper_congrats",
            new BkLocHash("number", tasks.ToDigits(), "series", LiveEventTitle.Value,
                "end", _expirationDate == null ? "" : UIUtils.DayAndMonth(_expirationDate), "reward", BkLoc.T("live_event_great_rewards"))));
    }

    protected override void OnOneSecondTick()
    {
        if (_expirationDate is not { } end) return;
        LiveEventCountdown.Value = Countdown.EndsIn(end);
        if (BkDateTime.Now <= end || PopupLoader.AnyPopupsShown) return;
        _expirationDate = null;
        UIUtils.ReturnToLiveEventScreen();
    }

    private (int Finished, int Tasks) AddCards(List<Quest> quests)
    {
        var (finished, tasks, previous) = (0, 0, QuestStatus.Complete);
        foreach (var quest in quests)
        {
            if (QuestsManager.GetUserQuestProgress(quest) is not { } progress) continue;
            var status = previous == QuestStatus.InProgress ? NodeStatus.Locked
                : progress.Status == QuestStatus.InProgress ? NodeStatus.InProgress : NodeStatus.Complete;
            previous = progress.Status;
            if (status == NodeStatus.Complete) finished++;
            if (QuestsManager.HasQuestAction(quest, "complete_quest"))
                RewardButtonTemplate.Instantiate<FeatureButtonRewards>(FeatureButtonMount).SetData(quest);
            else
            {
                FeatureButtonTemplate.Instantiate<FeatureButtonQuestComponent>(FeatureButtonMount).SetData(quest, status);
                tasks++;
            }
        }
        return (finished, tasks);
    }

    private void AutoScroll(int finished)
    {
        FeatureScrollRect.Enabled = false;
        BkUtils.TweenNumber(FeatureScrollRect.Offset, Math.Min(CardPitch * finished, FeatureScrollRect.Range), ScrollSeconds, offset =>
        {
            if (IsAlive) FeatureScrollRect.Offset = (float)offset;
        }).Ease(Ease.Linear).After(ScrollPauseSeconds).OnEnd(() => FeatureScrollRect.Enabled = true);
    }
}
