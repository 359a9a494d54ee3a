using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>An offline race from entry to prize.</summary>
internal static class RaceDay
{
    public static RaceResponse Run(Turn turn, RaceRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseID);
        OfflineRaceEvent race = turn.Rules.Races.GetValueOrDefault(request.RaceID ?? "") as OfflineRaceEvent ?? throw new Refusal("There is no such race.");
        bool exhausts = request.ExhaustsHorse || !IsEventTask(turn, race.ID);
        CheckEntry(turn, horse, race, exhausts);
        Wallet.Charge(turn, race.EntryFee);

        List<Runner> field = Field.Assemble(turn, horse, race);
        Runner[] order = FinishOrder.Draw(field, turn.Random);
        int place = Array.FindIndex(order, runner => runner.IsPlayer) + 1;
        // A career begins with prize money, and does not wait long for its first win. From then on the odds decide alone.
        if (turn.Player.Stable.Starts == 0 && place > PurseShares.PaidPlaces) FinishOrder.MovePlayer(order, turn.Random.Next(2, PurseShares.PaidPlaces + 1));
        if (turn.Player.Stable.Wins == 0 && turn.Random.NextDouble() < turn.Player.Stable.Starts * turn.Rules.RaceValues.FirstWinLuck)
            FinishOrder.MovePlayer(order, 1);
        if (turn.Development.NextPlace > 0) FinishOrder.MovePlayer(order, turn.Development.NextPlace);
        place = Array.FindIndex(order, runner => runner.IsPlayer) + 1;

        var reply = new RaceResponse
        {
            // The game shows the field as it stood at the start, so the horse is copied before the race tires it.
            Entrants = new(field.Select(runner =>
                KeyValuePair.Create(runner.Key, runner.Entry with { Horse = KlavernJson.Read<Horse>(KlavernJson.Write(runner.Horse))! }))),
            Results = Results(order, race, FurlongTimes.Run(order, race, turn.Rules.RaceValues, turn.Random)),
            UserSignature = turn.PublicToken,
            LearnedSkills = [],
            UnlockedTrainingSurfaces = [],
            StrongestEffect = StrongestEffect.Of(horse, race, turn.Rules.RaceTuning, place),
        };
        Aftermath.Apply(turn, horse, race, reply, exhausts);
        if (Validator.Check(reply, race) is { Count: > 0 } violations) throw new InvalidDataException("Bad values: " + string.Join("; ", violations.Take(5)));
        return reply;
    }

    private static void CheckEntry(Turn turn, Horse horse, OfflineRaceEvent race, bool exhausts)
    {
        if (exhausts && race is MonthlyRaceEvent monthly && (uint)monthly.Month != turn.Player.Game.CompletedMonths % 12)
            throw new Refusal("This race is not run this month.");
        if (horse.RacingStatus != RacingStatus.Racing) throw new Refusal("Only a horse in a stall can race.");
        if (horse.RejuvenationItem is not null) throw new Refusal("This horse is resting.");
        if (!RaceQualification.IsQualified(horse, race, ignoreRacedToday: !exhausts)) throw new Refusal("This horse does not qualify for the race.");
    }

    /// <summary>Races of a running event can be run at any time and leave the horse its race of the month.</summary>
    private static bool IsEventTask(Turn turn, string raceId) => turn.Player.Game.ActiveQuests.Any(entry =>
        entry.Value.Status == QuestStatus.InProgress
        && turn.Rules.Quests[entry.Key] is { List.Type: "series" } task
        && !Quests.IsLocked(turn.Player.Game, turn.Rules, entry.Key)
        && task.Quest.CriteriaList.Any(criterion => criterion.Params?.GetValueOrDefault("race_id") == raceId));

    /// <summary>Places, times, prizes and odds of a decided race; the times by place.</summary>
    /// <param name="purseOf">Where the purse is not the same for every horse.</param>
    public static OrderedDictionary<string, HorseResult> Results(Runner[] order, OfflineRaceEvent race,
        double[][] times, Func<Runner, VirtualCurrencyBundle>? purseOf = null)
    {
        var results = new OrderedDictionary<string, HorseResult>();
        for (int i = 0; i < order.Length; i++)
            results[order[i].Key] = new HorseResult
            {
                FinishPosition = (uint)i + 1,
                FurlongTimes = times[i],
                Winnings = PurseShares.Of(purseOf?.Invoke(order[i]) ?? race.Purse, i + 1),
                Odds = order[i].Odds,
            };
        return results;
    }
}
