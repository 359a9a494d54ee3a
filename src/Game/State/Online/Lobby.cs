using Klavern.Model.Online;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>One scheduled online race. Who runs is known only for a race that the player has entered.</summary>
public sealed class Lobby(Model.Online.Lobby record)
{
    private string? _userSignature;

    public string ID { get; } = record.ID;
    public uint SeasonNumber { get; } = record.SeasonNumber;
    public RaceEvent Race { get; } = record.Race;
    public BkDateTime RaceTime { get; } = record.RaceTime;
    public BkDateTime OpenTime { get; } = record.OpenTime;
    public bool RequiresTicket { get; } = record.RequiresTicket;

    /// <summary>The id of the player's entry, by which the server finds his run of the race.</summary>
    public string? SubscriptionID { get; private set; }

    /// <summary>The number of the player's run (shard): one race has many.</summary>
    public uint Shard { get; private set; }

    /// <summary>The runners of the player's run, by their owners' signatures.</summary>
    public OrderedDictionary<string, RegistrationData> Entrants { get; private set; } = [];

    /// <summary>The results of the player's run; empty until the race is decided.</summary>
    public OrderedDictionary<RegistrationData, HorseResult?> Results { get; private set; } = [];

    public TimeSpan TimeUntilRace => BkDateTime.TimeUntil(RaceTime);
    public TimeSpan TimeUntilOpen => BkDateTime.TimeUntil(OpenTime);

    public LobbyStates State
    {
        get
        {
            var now = BkDateTime.Now;
            if (now > RaceTime) return LobbyStates.Finished;
            return now > OpenTime ? LobbyStates.Opened : LobbyStates.Locked;
        }
    }

    public bool IsActive => State != LobbyStates.Finished;
    public bool IsUserRegistered => _userSignature != null;
    public RegistrationData? UserData => _userSignature == null ? null : Entrants.GetValueOrDefault(_userSignature);
    public bool IsDiamondRace => Race.Requirements?.LevelRequirement != null;

    /// <summary>Takes over the player's run: its entrants and, once decided, the results.</summary>
    public void Update(Shard shard)
    {
        (SubscriptionID, Shard, _userSignature) = (shard.SubscriptionID, shard.ShardID, shard.RequesterSignature);
        Entrants = [];
        Results = [];
        foreach (var (signature, record) in shard.Entrants ?? [])
            if (Entries.TryBuild(record, "entrant", data => new RegistrationData(data, isUser: signature == _userSignature), out var entrant))
                Entrants[signature] = entrant;
        foreach (var (signature, record) in shard.Results ?? [])
            if (Entrants.TryGetValue(signature, out var entrant) && Entries.TryBuild(record, "race result", ResultOf, out var result))
                Results[entrant] = result;
    }

    private static HorseResult? ResultOf(Model.HorseResult? record) => record == null ? null : new HorseResult(record);
}
