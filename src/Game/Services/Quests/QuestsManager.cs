using Klavern.Configuration;
using Klavern.Model;
using static Klavern.QuestCategory;

namespace Klavern;

/// <summary>Finds quests and their lists in the rules. Progress is the server's: the game only reads it.</summary>
public static partial class QuestsManager
{
    public static QuestsConfiguration GetDailyQuestConfig() => ConfigurationManager.DailyQuestsConfiguration;
    public static QuestsConfiguration GetWeeklyQuestConfig() => ConfigurationManager.WeeklyQuestsConfiguration;
    public static QuestsConfiguration GetMonthlyQuestConfig() => ConfigurationManager.MonthlyQuestsConfiguration;
    public static QuestsConfiguration GetAchievementsConfig() => ConfigurationManager.AchievementsConfiguration;
    public static QuestsConfiguration GetDynamicQuestConfig() => ConfigurationManager.DynamicQuestsConfiguration;
    public static QuestsConfiguration GetSeasonQuestConfig() => ConfigurationManager.SeasonQuestsConfiguration;
    public static QuestsConfiguration GetSeriesQuestConfig() => ConfigurationManager.SeriesQuestsConfiguration;

    public static OrderedDictionary<QuestCategory, QuestsConfiguration> GetQuestDictionary() => new()
    {
        [Daily] = GetDailyQuestConfig(),
        [Weekly] = GetWeeklyQuestConfig(),
        [Monthly] = GetMonthlyQuestConfig(),
        [Achievements] = GetAchievementsConfig(),
        [Season] = GetSeasonQuestConfig(),
        [Dynamic] = GetDynamicQuestConfig(),
        [Series] = GetSeriesQuestConfig(),
    };

    /// <summary>The lists of all categories, active or not.</summary>
    public static IEnumerable<QuestList> AllLists => GetQuestDictionary().Values.SelectMany(configuration => configuration.QuestLists);

    public static Quest? GetQuest(string questId) =>
        Search(Daily, Dynamic, Monthly, Weekly, Season, Achievements, Series)
            .SelectMany(configuration => configuration.Quests).FirstOrDefault(quest => quest.ID == questId);

    /// <summary>The first list that holds the quest.</summary>
    public static QuestList? GetQuestList(string questId) =>
        Search(Daily, Achievements, Dynamic, Monthly, Season, Weekly, Series)
            .SelectMany(configuration => configuration.QuestLists).FirstOrDefault(list => list.QuestIds.Contains(questId));

    public static string? GetQuestType(string questId) => GetQuest(questId)?.Type ?? GetQuestList(questId)?.Type;

    /// <summary>The quests of a list in its order, without the ids that no rule file defines.</summary>
    public static List<Quest> GetQuestsOfList(QuestList list) => [.. list.QuestIds.Select(GetQuest).OfType<Quest>()];

    public static List<Quest> GetQuestsOfGroupId(QuestList list, string? groupId) => GetQuestsOfList(list).FindAll(quest => quest.GroupId == groupId);

    public static List<Quest> GetQuestsOfGroupId(string questId, string? groupId) => GetQuestList(questId) is { } list ? GetQuestsOfGroupId(list, groupId) : [];

    public static int TotalActionsInCriteria(List<QuestCriteria>? criteria) => criteria?.Sum(criterion => criterion.count) ?? 0;

    public static QuestProgress? GetUserQuestProgress(Quest quest) => User.Game.ActiveQuests.GetValueOrDefault(quest.ID);

    public static bool HasQuestAction(Quest quest, string action) => quest.CriteriaList?.Exists(criterion => criterion.action == action) == true;

    /// <summary>The value of a parameter in the quest's criteria: the first that is given, or an empty text.</summary>
    public static string GetMatchingQuestCriteriaParam(Quest? quest, string parameter)
    {
        if (quest?.CriteriaList != null)
            return quest.CriteriaList.Select(criterion => criterion.Params?.GetValueOrDefault(parameter)).FirstOrDefault(value => value != null) ?? "";
        Logger.Warning("No quest / criteria");
        return "";
    }

    /// <summary>The quest of a group that asks for least, among those with a status.</summary>
    public static Quest? QuestInGroupOfStatus(string questId, string? groupId, IReadOnlyDictionary<string, QuestProgress> progress, QuestStatus status) =>
        GetQuestsOfGroupId(questId, groupId).Where(quest => progress.GetValueOrDefault(quest.ID)?.Status == status)
            .MinBy(quest => TotalActionsInCriteria(quest.CriteriaList));

    /// <summary>The quest's title. One about a single race is named after that.</summary>
    public static LocalizedString GetQuestTitle(Quest quest)
    {
        if (quest.CriteriaList == null) Logger.Error("Quest is null or has no criteria list!");
        return quest.CriteriaList?.Select(RaceTitle).FirstOrDefault(title => title != null) is { Text.Length: > 0 } named ? named : BkLoc.T(quest.InfoShort);
    }

    private static LocalizedString? RaceTitle(QuestCriteria criterion)
    {
        if (criterion.action is not ("race_start" or "race_win")) return null;
        if (criterion.Params?.GetValueOrDefault("race_id") is not { } id || ScheduleHelper.GetRaceByID(id) is not { } race) return null;
        var name = new BkLocHash("race", race.Name);
        return criterion.action == "race_win" ? BkLoc.T("raceWinWithName", name) : BkLoc.T("raceEnterWithName", name);
    }

    private static IEnumerable<QuestsConfiguration> Search(params QuestCategory[] order)
    {
        var configurations = GetQuestDictionary();
        return order.Select(category => configurations[category]);
    }
}
