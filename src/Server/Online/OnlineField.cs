using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>Finds the player's horse eleven rivals of its own class, and decides their race.</summary>
internal static class OnlineField
{
    private const int Candidates = 120, GradeStepOfATier = 120, MostWaiting = 8;

    private static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(4), LastCall = TimeSpan.FromSeconds(6);

    public static RaceEntry Enter(Turn turn, Lobby lobby, Horse horse)
    {
        var rivals = Draw(turn, lobby.Race, horse);
        int waiting = Math.Min(MostWaiting, turn.Random.Next(1, 4) + (int)(MostWaiting * ((turn.Now - lobby.OpenTime) / (lobby.RaceTime - lobby.OpenTime))));
        List<(Rival? Owner, int Horse)> stalls = [.. rivals];
        stalls.Insert(waiting, (null, 0));
        RegistrationData[] entrants =
            [.. stalls.Select((stall, index) => stall.Owner?.Enter(stall.Horse, index + 1, turn.Rules) ?? OwnEntry(turn, horse, index + 1))];
        var results = Decide(turn, lobby.Race, entrants);

        DateTime[] arrivals = [.. Enumerable.Repeat((DateTime)turn.Now, waiting + 1), .. Arrivals(turn, lobby, rivals.Count - waiting)];
        var seats = stalls.Zip(entrants.Select(entrant => results[entrant.Signature]), arrivals).Select(seat =>
            new Seat(seat.First.Owner?.Number, seat.First.Horse, seat.Third, seat.Second.FinishPosition,
                seat.Second.Winnings.VersusPoints.Value, Math.Round(seat.Second.FurlongTimes.Sum(), 3)));
        return new RaceEntry(lobby.ID, lobby.SeasonNumber, lobby.RaceTime, lobby.Race.Conditions.Distance!.Value,
            [.. seats], new RaceDetails(lobby, entrants[waiting], results).Pack());
    }

    /// <summary>Chooses the rivals. Bigger races draw better horses. No stable runs two, and no two runners share a name.</summary>
    private static List<(Rival Owner, int Horse)> Draw(Turn turn, RaceEvent race, Horse own)
    {
        int grade = own.GradeValue() + (race.Tier - RaceTiers.EXPERT) * GradeStepOfATier;
        var near = turn.Companions.Rivals.Where(rival => race.Requirements.CheckLevel(rival.Owner.Level))
            .Select(rival => (Owner: rival, Horse: Enumerable.Range(0, Rival.Horses).MinBy(horse => Math.Abs(rival.Grades[horse] - grade))))
            .OrderBy(pair => Math.Abs(pair.Owner.Grades[pair.Horse] - grade)).Take(Candidates).ToArray();
        turn.Random.Shuffle(near);
        var names = new HashSet<string> { own.Name };
        return [.. near.Where(pair => names.Add(pair.Owner.NameOf(pair.Horse))).Take(race.Requirements.MaxEntrants - 1)];
    }

    private static RegistrationData OwnEntry(Turn turn, Horse horse, int stall)
    {
        Companion owner = Profiles.Own(turn);
        return new RegistrationData
        {
            Signature = owner.Token, UserName = owner.Name, OwnerLevel = owner.Level, ProfilePicture = Profiles.OwnPicture(turn),
            PostPosition = stall, FlagCode = owner.Flag, Colors = owner.Colors, Horse = horse with { RaceHistory = [.. (horse.RaceHistory ?? []).TakeLast(5)] },
        };
    }

    /// <summary>
    /// Decides the race like an offline one, with every chance measured against the field's mean and every prize scaled by its horse's letter.
    /// </summary>
    private static OrderedDictionary<string, HorseResult> Decide(Turn turn, RaceEvent race, RegistrationData[] entrants)
    {
        int mean = (int)entrants.Average(entrant => entrant.Horse.Rating().Value);
        OfflineRaceEvent forPlayer = Against(mean);
        RegistrationData player = entrants.Single(entrant => entrant.Signature == turn.PublicToken);
        RegistrationData[] rivals = [.. entrants.Where(entrant => entrant != player)];
        string odds = RaceOdds.Of(player.Horse, forPlayer, turn.Rules.RaceTuning);
        int lead = OddsBoard.LeadOfRivals(odds, RivalsOdds);
        var runners = rivals.Zip(RivalsOdds(lead), (rival, odds) => new Runner(rival.Signature, rival, odds, IsPlayer: false));
        Runner[] order = FinishOrder.Draw([new Runner(player.Signature, player, odds, IsPlayer: true), .. runners], turn.Random);
        if (turn.Development.NextPlace > 0) FinishOrder.MovePlayer(order, turn.Development.NextPlace);
        return RaceDay.Results(order, forPlayer, FurlongTimes.Run(order, race, turn.Rules.RaceValues, turn.Random),
            runner => OnlineStakes.GetPurse(race.Purse, Stats.Grade.ToCompoundLetter(runner.Horse.GradeValue()), turn.Rules.RaceTuning));

        OfflineRaceEvent Against(int rating) =>
            new() { Tier = race.Tier, Conditions = race.Conditions, Purse = race.Purse, Opponents = new RaceOpponents { TargetGrade = rating } };

        IEnumerable<string> RivalsOdds(int lead)
        {
            OfflineRaceEvent measured = Against(mean - lead);
            return rivals.Select(rival => RaceOdds.Of(rival.Horse, measured, turn.Rules.RaceTuning));
        }
    }

    /// <summary>When the rivals enter: one by one, in uneven steps; after a late entry all at once.</summary>
    private static IEnumerable<DateTime> Arrivals(Turn turn, Lobby lobby, int count)
    {
        double seconds = Math.Min(turn.Lobbies.FillingTime.TotalSeconds, (lobby.RaceTime - turn.Now - LastCall).TotalSeconds) - FirstPause.TotalSeconds;
        return [.. Enumerable.Range(0, count).Select(number =>
            (DateTime)(seconds <= 0 ? turn.Now : (turn.Now + FirstPause).AddSeconds(seconds * (number + 0.7 * turn.Random.NextDouble()) / count)))];
    }
}
