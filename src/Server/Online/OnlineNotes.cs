using System.IO.Compression;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>What the server remembers of a player's online play. Never changed in place.</summary>
public sealed record OnlineNotes : SavedRecord
{
    /// <summary>
    /// Of this season and the last, of the player's own last where that was earlier, and of later ones that a clock has left, in the order of entry.
    /// </summary>
    public IReadOnlyList<RaceEntry> Entries { get; init; } = [];

    /// <summary>What the player did in this season and later ones before the clock went back, by their number.</summary>
    public IReadOnlyDictionary<uint, EarlySeason> EarlySeasons { get; init; } = new Dictionary<uint, EarlySeason>();

    /// <summary>The last season for which the ticket holds.</summary>
    public uint TicketUntil { get; init; }

    /// <summary>How many awards for points the player got this season. A save that did not count them gets them once more.</summary>
    public int AwardsGiven { get; init; }

    /// <summary>When the player's own row of the leaderboard last changed, in whole seconds.</summary>
    public DateTime RowChangedAt { get; init; }

    public OnlineNotes With(RaceEntry changed) => this with { Entries = [.. Entries.Select(entry => entry.LobbyId == changed.LobbyId ? changed : entry)] };

    /// <summary>
    /// Notes a change of the player's row. The time serves as the leaderboard's version, so it differs from every earlier one, also within a second.
    /// </summary>
    public OnlineNotes WithRowChanged(BkDateTime now)
    {
        DateTime next = BkDateTime.FromUnixTime(now.UnixTime + 1);
        bool isTaken = next <= RowChangedAt && RowChangedAt < next.AddMinutes(1);
        return this with { RowChangedAt = isTaken ? RowChangedAt.AddSeconds(1) : next };
    }
}

/// <param name="PaidRank">The rank that was rewarded, if the season seemed to have ended.</param>
/// <param name="Level">The player's in that season.</param>
/// <param name="Log">How the season was logged, if it seemed to have ended.</param>
/// <param name="SeemsAhead">
/// Whether the clock seems to have shown this season too early: it went back from here, and the player has raced in no season between. The season costs no
/// level.
/// </param>
public sealed record EarlySeason(uint Winnings, uint? PaidRank = null, uint Level = 0, SeasonLog? Log = null, bool SeemsAhead = false) : SavedRecord;

/// <summary>One runner of an entered race, and how it fares.</summary>
/// <param name="Rival">Its number among the companions; null for the player.</param>
public sealed record Seat(int? Rival, int Horse, DateTime ArrivesAt, uint Place, uint Points, double Time);

/// <summary>
/// A race that the player entered. It is decided at the entry and kept secret until its time, so it has one result whenever it is asked for.
/// </summary>
/// <param name="Seats">By stall, which is the order of arrival.</param>
/// <param name="Packed">The <see cref="RaceDetails"/>, which few requests need.</param>
public sealed record RaceEntry(string LobbyId, uint Season, DateTime RaceTime, int Furlongs, IReadOnlyList<Seat> Seats, byte[] Packed) : SavedRecord
{
    /// <summary>A player's races are all the first run of their lobby.</summary>
    public const uint ShardNumber = 1;

    /// <summary>True once the game has fetched the result, to show it or to ask whether it should.</summary>
    public bool IsSeen { get; init; }
    public bool IsPaid { get; init; }

    public string Subscription() => "lobby-" + LobbyId;
    public Seat OwnSeat() => Seats.First(seat => seat.Rival is null);

    public RaceDetails Details() => PackedJson.Unpack<RaceDetails>(Packed);

    /// <summary>The race as it stands at that time: who has come so far, and after the off the results.</summary>
    internal Shard ShardAt(DateTime now, Companions companions, RuleBook rules)
    {
        RaceDetails details = Details();
        var entrants = Seats.TakeWhile(seat => seat.ArrivesAt <= OwnSeat().ArrivesAt || now >= seat.ArrivesAt)
            .Select((seat, index) => seat.Rival is { } rival ? companions.Rivals[rival].Enter(seat.Horse, index + 1, rules) : details.Player);
        return Stub(details.Player.Signature) with
        {
            Entrants = new(entrants.Select(entrant => KeyValuePair.Create(entrant.Signature, entrant))),
            Results = now >= RaceTime ? details.Results : null,
        };
    }

    /// <summary>A shard without its runners: enough for the game to know that the player entered, and to ask for the rest.</summary>
    internal Shard Stub(string playerToken) =>
        new() { ShardID = ShardNumber, SubscriptionID = Subscription(), RequesterSignature = playerToken, Entrants = [] };
}

/// <summary>The bulky part of an entered race.</summary>
/// <param name="Player">With the horse as it was at the entry.</param>
public sealed record RaceDetails(Lobby Lobby, RegistrationData Player, OrderedDictionary<string, HorseResult> Results)
{
    public byte[] Pack() => PackedJson.Pack(this, CompressionLevel.Optimal);

    public HistoricRace HistoryOf(Seat seat, int monthsOld) => new()
    {
        RaceName = Lobby.Race.Name, FinishPosition = seat.Place, Time = (float)seat.Time, Furlongs = (uint)Lobby.Race.Conditions.Distance!.Value,
        Winnings = seat.Points, MonthsOld = (uint)monthsOld, WasOnline = true,
        Surface = Lobby.Race.Conditions.Surface.ToString(), Direction = Lobby.Race.Conditions.Direction.ToString(),
    };
}
