using Klavern.Engine;
using Klavern.Model;
using static Klavern.QuestUpdateListener;

namespace Klavern;

/// <summary>The periods of quest lists: when a list runs.</summary>
public static partial class QuestsManager
{
    /// <summary>
    /// Makes sure that the progress is that of today's quests, then calls back. A game that stays open over midnight has yesterday's, and tomorrow's where the
    /// clock was set back: it asks for the right ones first.
    /// </summary>
    public static void WithTodaysQuests(Action show)
    {
        if (EndOfDay is { } end && (BkDateTime.Now > end || BkDateTime.Now < end.SubtractDays(1))) Game.UpdateQuests(show);
        else show();
    }

    /// <summary>
    /// Sets start and end of a daily, weekly or monthly list to the running period. When the end that the server last named is over, that is the next period.
    /// </summary>
    public static QuestList GetQuestListWithAppendedExpirationDate(QuestList list)
    {
        (list.StartDate, list.ExpirationDate) = list.Type switch
        {
            "daily" when EndOfDay is { } end => Days(Earlier(end, TimeKeeper.EndOfDay()), 1),
            "weekly" when EndOfWeek is { } end => Days(Earlier(end, TimeKeeper.EndOfWeek()), 7),
            "monthly" when EndOfMonth is { } end => Month(Earlier(end, TimeKeeper.EndOfMonth())),
            _ => (list.StartDate, list.ExpirationDate),
        };
        return list;
    }

    /// <summary>Whether a list runs now. A monthly list always does; what speaks against it is a mistake, and is reported.</summary>
    public static bool CheckIfQuestListIsActive(QuestList list)
    {
        if (WhyInactive(GetQuestListWithAppendedExpirationDate(list), BkDateTime.Now) is not { } reason) return true;
        if (list.Type != "monthly") return false;
        Logger.Error("FAILED TO SHOW MONTHLY QUESTS DUE TO " + reason);
        if (BkUtils.IsDebugBuild())
            PopupLoader.LoadGenericPop("UHOH", new LocalizationKey("questListProblem", new BkLocHash("reason", reason)), new PopupButtonData("OKAY"));
        return true;
    }

    private static string? WhyInactive(QuestList list, BkDateTime now)
    {
        if (list.StartDate is { } start && now < start) return $"Now ({now}) is earlier than start {start}";
        if (list.ExpirationDate is { } end && now > end) return $"Now ({now}) is greater than end {end}";
        return list.QuestIds.Count == 0 ? "No Quest Ids" : null;
    }

    /// <summary>A clock that was set back since the server named an end is in an earlier period.</summary>
    private static BkDateTime Earlier(BkDateTime named, BkDateTime byTheClock) => named < byTheClock ? named : byTheClock;

    private static (BkDateTime?, BkDateTime?) Days(BkDateTime end, int days) =>
        BkDateTime.Now > end ? (end, end.AddDays(days)) : (end.SubtractDays(days), end);

    private static (BkDateTime?, BkDateTime?) Month(BkDateTime end)
    {
        bool isOver = BkDateTime.Now > end;
        // By this machine's clock the month can end a moment before midnight.
        var next = end.AddHours(1).AddMonths(isOver ? 1 : 0);
        return (new BkDateTime(next.Year, next.Month, 1).SubtractMonths(1), isOver ? end.AddMonths(1) : end.SubtractSeconds(1));
    }
}
