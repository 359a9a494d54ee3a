using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;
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

    /// <summary>The quests of running lists that are complete and not yet claimed.</summary>
    public static IEnumerable<Quest> ClaimableQuests => AllLists.Where(CheckIfQuestListIsActive).SelectMany(GetQuestsOfList)
        .Where(quest => GetUserQuestProgress(quest)?.Status == QuestStatus.Complete).DistinctBy(quest => quest.ID);

    public static QuestCategory GetCategory(Quest quest) =>
        GetQuestDictionary().First(category => category.Value.Quests.Exists(other => other.ID == quest.ID)).Key;

    public static Quest? GetQuest(string questId) => AllQuests.FirstOrDefault(quest => quest.ID == questId);

    /// <summary>The first list that holds the quest.</summary>
    public static QuestList? GetQuestList(string questId) =>
        Search(Daily, Achievements, Dynamic, Monthly, Season, Weekly, Series)
            .SelectMany(configuration => configuration.QuestLists).FirstOrDefault(list => list.QuestIds.Contains(questId));

    public static string? GetQuestType(string questId) => GetQuest(questId)?.Type ?? GetQuestList(questId)?.Type;

    /// <summary>The quests of a list in its order, without the ids that no rule file defines.</summary>
    public static List<Quest> GetQuestsOfList(QuestList list)
    {
        // One look at all of them: a career has hundreds, and each row of the quests' page asks for its list.
        var wanted = list.QuestIds.ToHashSet();
        var found = AllQuests.Where(quest => wanted.Contains(quest.ID)).DistinctBy(quest => quest.ID).ToDictionary(quest => quest.ID);
        return [.. list.QuestIds.Select(found.GetValueOrDefault).OfType<Quest>()];
    }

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
        return quest.CriteriaList?.Select(RaceTitle).FirstOrDefault(title => title != null) is { Text.Length: > 0 } named ? named
            : BkLoc.T(quest.InfoShort, new BkLocHash("countDisplay", TotalActionsInCriteria(quest.CriteriaList).ToGrouped()));
    }

    /// <summary>The words for a quest's task; for one about a race of the calendar they may say when it is run, and for whom.</summary>
    public static LocalizationKey GetQuestDescription(Quest quest)
    {
        if (quest.CriteriaList?.Select(RaceOf).OfType<MonthlyRaceEvent>().FirstOrDefault() is not { } race) return quest.InfoLong;
        var names = new BkLocHash("month", UIUtils.LongMonthFromNumber((uint)race.Month), "class", BkLoc.T(race.Tier.ToString()));
        return new LocalizationKey(quest.InfoLong, names);
    }

    private static IEnumerable<Quest> AllQuests =>
        Search(Daily, Dynamic, Monthly, Weekly, Season, Achievements, Series).SelectMany(configuration => configuration.Quests);

    private static LocalizedString? RaceTitle(QuestCriteria criterion)
    {
        if (RaceOf(criterion) is not { } race) return null;
        var name = new BkLocHash("race", race.Name);
        return criterion.action == "race_win" ? BkLoc.T("raceWinWithName", name) : BkLoc.T("raceEnterWithName", name);
    }

    private static RaceEvent? RaceOf(QuestCriteria criterion) =>
        criterion.action is "race_start" or "race_win" && criterion.Params?.GetValueOrDefault("race_id") is { } id ? ScheduleHelper.GetRaceByID(id) : null;

    private static IEnumerable<QuestsConfiguration> Search(params QuestCategory[] order)
    {
        var configurations = GetQuestDictionary();
        return order.Select(category => configurations[category]);
    }
}
