using Klavern.Model;

namespace Klavern.Server;

/// <summary>Progress on quests. Only the server moves a quest from open to complete to claimed.</summary>
internal static class Quests
{
    private const string BalanceParameter = "vs_points_balance";

    /// <summary>The parameters by which a quest counts only some deeds of a kind.</summary>
    private static readonly string[] Details = ["race_id", "grade", "event_id"];

    /// <summary>Some of each recurring list.</summary>
    private const int RememberedRuns = 12;

    /// <summary>Gives every quest of a running list its entry, starts recurring lists anew and drops what has ended.</summary>
    public static void Renew(Player player, RuleBook rules, BkDateTime now)
    {
        GameState game = player.Game;
        var periods = player.Notes.QuestPeriods;
        foreach (string type in (string[])["daily", "weekly", "monthly", "season"])
        {
            DateTime end = EndOfPeriod(type, player, now);
            if (periods.TryGetValue(type, out DateTime last) && last != end) ChangeRun(player, rules, type, last, end);
            periods[type] = end;
        }
        foreach (string id in game.ActiveQuests.Keys.Where(id => !rules.Quests.TryGetValue(id, out var quest) || !IsRunning(quest.List, now)).ToArray())
            if (game.ActiveQuests.Remove(id, out QuestProgress? ended) && ended.TotalStepsComplete > 0)
            {
                UnclaimedPrizes.Send(player, rules, ended);
                player.Notes.EndedQuests[id] = KlavernJson.Write(ended);
            }
        foreach (var (id, (quest, list)) in rules.Quests)
        {
            if (!IsRunning(list, now)) continue;
            if (!game.ActiveQuests.TryGetValue(id, out QuestProgress? progress))
                game.ActiveQuests[id] = progress = Resume(player.Notes, id) ?? new QuestProgress(id, now);
            progress.TotalStepsRequired = Math.Max(1, quest.CriteriaList.Sum(criterion => criterion.count));
        }
    }

    /// <summary>Counts what this action did towards the player's quests.</summary>
    public static void Progress(Player player, RuleBook rules, IReadOnlyList<(string Action, string Detail)> done)
    {
        GameState game = player.Game;
        // The first deed is none at all: it lets the quests that ask for a balance look at it.
        var deeds = new Queue<(string Action, string Detail, string? ListId)>(
            [("", "", null), .. done.Select(deed => (deed.Action, deed.Detail, (string?)null))]);
        // Taken before any deed counts: what opens a task does not count for it as well.
        var locked = game.ActiveQuests.Keys.Where(id => IsLocked(game, rules, id)).ToHashSet();
        while (deeds.TryDequeue(out var deed))
            foreach (var (id, progress) in game.ActiveQuests)
            {
                if (progress.Status != QuestStatus.InProgress || locked.Contains(id)) continue;
                var (quest, list) = rules.Quests[id];
                if (deed.ListId is not null && deed.ListId != list.ID) continue;
                if (!Advance(quest, progress, deed.Action, deed.Detail, game.VersusPointsBalance)) continue;
                progress.MarkComplete();
                if (list.ExpirationDate is not null) progress.Quest = quest;
                deeds.Enqueue((Deeds.CompleteQuest, id, list.ID));
            }
    }

    /// <summary>A task of a series waits for those before it. The series' reward does not: it counts the others.</summary>
    public static bool IsLocked(GameState game, RuleBook rules, string id) =>
        rules.Quests.GetValueOrDefault(id) is { List.Type: "series" } task
        && !task.Quest.CriteriaList.Exists(criterion => criterion.action == Deeds.CompleteQuest)
        && task.List.QuestIds.TakeWhile(other => other != id).Any(earlier => game.ActiveQuests.GetValueOrDefault(earlier)?.Status == QuestStatus.InProgress);

    /// <summary>Pays finished quests. The reply names those that were paid: of what is unknown or claimed already the game must not tell otherwise.</summary>
    public static ClaimQuestAwardResponse Claim(Turn turn, ClaimQuestAwardRequest request)
    {
        var reply = new ClaimQuestAwardResponse { GachaResults = [] };
        foreach (string id in (request.questIds ?? []).OfType<string>().Distinct())
        {
            if (TakePrize(turn, id) is not { } awards) continue;
            reply.ClaimedQuestIDs.Add(id);
            reply.GachaResults.AddRange(Delivery.Of(turn, awards).Rolls);
        }
        return reply;
    }

    private static IReadOnlyList<AwardEnvelope>? TakePrize(Turn turn, string id)
    {
        if (turn.Player.Game.ActiveQuests.GetValueOrDefault(id) is not { Status: QuestStatus.Complete } progress)
            return UnclaimedPrizes.Take(turn.Player, id)?.AwardEnvelopes;
        progress.MarkClaimed();
        return turn.Rules.Quests[id].Quest.Awards;
    }

    /// <summary>
    /// Leaves one run of a recurring list for another: a new one, or one that a changed clock brings back, with all that was done and paid in it.
    /// </summary>
    private static void ChangeRun(Player player, RuleBook rules, string type, DateTime left, DateTime entered)
    {
        var quests = player.Game.ActiveQuests;
        string[] ids = [.. rules.Quests.Where(quest => quest.Value.List.Type == type && quests.ContainsKey(quest.Key)).Select(quest => quest.Key)];
        foreach (string id in ids) UnclaimedPrizes.Send(player, rules, quests[id]);

        var runs = player.Notes.QuestRuns;
        QuestRun? known = runs.FirstOrDefault(run => run.Type == type && run.End == entered);
        string progress = KlavernJson.Write(ids.Select(id => quests[id]).Where(quest => quest.TotalStepsComplete > 0));
        player.Notes.QuestRuns = [.. runs.Where(run => run != known).TakeLast(RememberedRuns - 1), new QuestRun(type, left, progress)];
        // An earlier run that nobody remembers goes on with these quests: new ones would pay once more.
        if (known is null && entered < left) return;
        foreach (string id in ids) quests.Remove(id);
        foreach (QuestProgress quest in known is null ? [] : KlavernJson.Read<List<QuestProgress>>(known.Progress)!)
            if (rules.Quests.ContainsKey(quest.QuestId)) quests[quest.QuestId] = quest;
    }

    private static QuestProgress? Resume(PlayerNotes notes, string id) =>
        notes.EndedQuests.Remove(id, out string? ended) ? KlavernJson.Read<QuestProgress>(ended) : null;

    /// <summary>Counts one deed towards a quest. True when that finishes it.</summary>
    private static bool Advance(Quest quest, QuestProgress progress, string deed, string detail, uint versusPoints)
    {
        for (int i = 0; i < quest.CriteriaList.Count; i++)
        {
            QuestCriteria criterion = quest.CriteriaList[i];
            string block = i.ToString(System.Globalization.CultureInfo.InvariantCulture);
            int done = progress.CompletedCriteriaBlocks.GetValueOrDefault(block);
            if (criterion.Params?.ContainsKey(BalanceParameter) == true) done = (int)Math.Min(versusPoints, (uint)criterion.count);
            else if (criterion.action == deed && Fits(criterion, detail) && done < criterion.count) done++;
            if (done > 0) progress.CompletedCriteriaBlocks[block] = done;
        }
        progress.TotalStepsComplete = progress.CompletedCriteriaBlocks.Values.Sum();
        return progress.TotalStepsComplete >= progress.TotalStepsRequired;
    }

    private static bool Fits(QuestCriteria criterion, string detail) =>
        Details.All(name => criterion.Params?.GetValueOrDefault(name) is not { } wanted || wanted == detail);

    private static bool IsRunning(QuestList list, BkDateTime now) =>
        list.Type is "daily" or "weekly" or "monthly"
        || ((list.StartDate is null || now >= list.StartDate) && (list.ExpirationDate is null || now <= list.ExpirationDate));

    private static DateTime EndOfPeriod(string type, Player player, BkDateTime now) => type switch
    {
        "daily" => TimeKeeper.EndOfDay(now),
        "weekly" => TimeKeeper.EndOfWeek(now),
        // The player's own season goes on until its last races are paid.
        "season" => Seasons.Calendar.GetPeriodEnd(player.OnlineActivity.SeasonProgress.SeasonNumber),
        _ => TimeKeeper.EndOfMonth(now),
    };
}
