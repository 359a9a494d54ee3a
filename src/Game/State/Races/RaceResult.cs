using Klavern.Scheduling;

namespace Klavern;

/// <summary>A decided race: who ran, how each did, and what it brought the player's horse. Scenes replay it from the times.</summary>
public sealed class RaceResult
{
    /// <exception cref="ArgumentException">An entrant has no result.</exception>
    public RaceResult(RaceEvent race, IReadOnlyDictionary<RegistrationData, HorseResult?> results)
    {
        Race = race;
        foreach (var (entrant, result) in results)
        {
            if (result == null) throw new ArgumentException($"{entrant.Signature} has no result.");
            if (result.WonRace) (WinningHorse, WinningTime) = (entrant.Horse, result.FinishTime);
            if (entrant.IsUser) (UserHorse, UserResult) = (entrant.Horse, result);
            ResultsByHorse.Add(entrant.Horse, result);
        }
        Results = [.. results.Select(entry => (entry.Key, entry.Value!)).OrderBy(entry => entry.Item2.FinishTime)];
    }

    public RaceResult(OfflineRaceEvent race, IReadOnlyDictionary<RegistrationData, HorseResult?> results, string? strongestEffect)
        : this(race, results) => StrongestEffect = strongestEffect;

    public RaceResult(Lobby lobby) : this(lobby.Race, lobby.Results) => LobbyID = lobby.ID;

    /// <summary>Reads an offline race from the server's reply.</summary>
    public static RaceResult Of(OfflineRaceEvent race, Model.RaceResponse reply, string? strongestEffect)
    {
        var entries = new OrderedDictionary<RegistrationData, HorseResult?>();
        foreach (var (signature, entrant) in reply.Entrants)
        {
            var result = reply.Results[signature] is { } record ? new HorseResult(record) : null;
            entries.Add(new RegistrationData(entrant, isUser: signature == reply.UserSignature), result);
        }
        return new RaceResult(race, entries, strongestEffect);
    }

    public RaceEvent Race { get; }
    public OrderedDictionary<Horse, HorseResult> ResultsByHorse { get; } = [];

    /// <summary>The runners and their results, the fastest first.</summary>
    public IReadOnlyList<(RegistrationData Entrant, HorseResult Result)> Results { get; }

    public Horse? WinningHorse { get; }
    public double WinningTime { get; }
    public Horse? UserHorse { get; }
    public HorseResult? UserResult { get; }

    /// <summary>What decided an offline race for the player's horse.</summary>
    public string? StrongestEffect { get; }

    /// <summary>The lobby of an online race; null offline.</summary>
    public string? LobbyID { get; }

    /// <summary>The first race that the player's stable has ever won.</summary>
    public bool IsFirstWin { get; set; }

    public List<HorseSkill> LearnedSkills { get; } = [];
    public List<TrainingType> UnlockedTrainingSurfaces { get; } = [];

    /// <summary>The class that the player's horse has risen to by winning; null when it stays where it was.</summary>
    public HorseTiers? NewTier
    {
        get
        {
            if (UserResult is not { WonRace: true } || UserHorse is not { } before) return null;
            if (!User.Stable.HorsesByID.TryGetValue(before.ID, out var horse)) return null;
            var tier = horse.GetModule<RacingModule>().HorseTier;
            return tier == before.GetModule<RacingModule>().HorseTier ? null : tier;
        }
    }

    /// <summary>It has paid, taught or opened something, and the player is to see it on his way home.</summary>
    public bool HasNews => LearnedSkills.Count > 0 || UnlockedTrainingSurfaces.Count > 0
        || UserResult is { WonRace: true } || UserResult?.Winnings?.GetPrimaryCurrency().Value > 0;
}
