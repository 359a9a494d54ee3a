using Klavern.Model;

namespace Klavern;

/// <summary>Follows the player's quests from one state to the next: when their periods end, and what is worth a toast.</summary>
public static class QuestUpdateListener
{
    private const string Always = "always", OnlyOnComplete = "only_on_complete";

    private static OrderedDictionary<string, QuestProgress> _currentActiveQuests = [];

    /// <summary>The ends of the present day, week and month by the server's clock; null until the server has named them.</summary>
    public static BkDateTime? EndOfDay { get; private set; }
    public static BkDateTime? EndOfWeek { get; private set; }
    public static BkDateTime? EndOfMonth { get; private set; }

    public static void Init() => ServerCache.OnGameStateUpdate += OnGameStateUpdate;

    public static void OnGameStateUpdate(GameState? state)
    {
        if (state == null) return;
        var now = BkDateTime.Now;
        (EndOfDay, EndOfWeek, EndOfMonth) = (now + state.TimeTilEndOfDay, now + state.TimeTilEndOfWeek, now + state.TimeTilEndOfMonth);

        var previous = _currentActiveQuests;
        _currentActiveQuests = state.ActiveQuests ?? [];
        foreach (var (id, before) in previous)
        {
            if (!_currentActiveQuests.TryGetValue(id, out var after) || QuestsManager.GetQuest(id) is not { } quest) continue;
            if (after.TotalStepsComplete <= before.TotalStepsComplete || before.Status == QuestStatus.Complete) continue;
            if (after.Status == QuestStatus.Complete) AnalyticsReporter.ReportQuestCompleted(before.QuestId, quest.Type);
            if (!IsWorthAToast(quest, after.Status)) continue;
            UIManager.Instance.ShowToaster(new ToasterMessage(QuestsManager.GetQuestTitle(quest),
                before.TotalStepsComplete, Math.Max(0, Math.Min(after.TotalStepsComplete, after.TotalStepsRequired)), after.TotalStepsRequired));
        }
    }

    /// <summary>Whether a toast tells of a quest's progress. Of a group's open quests only the nearest to its end has one.</summary>
    private static bool IsWorthAToast(Quest quest, QuestStatus status)
    {
        if (status == QuestStatus.InProgress && !string.IsNullOrEmpty(quest.GroupId)
            && QuestsManager.QuestInGroupOfStatus(quest.ID, quest.GroupId, _currentActiveQuests, status) is { } leader && leader.ID != quest.ID) return false;
        if (string.IsNullOrEmpty(quest.ShowProgressOptions)) quest.ShowProgressOptions = OnlyOnComplete;
        return quest.ShowProgressOptions == Always || (quest.ShowProgressOptions == OnlyOnComplete && status == QuestStatus.Complete);
    }
}
