using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>A prepared player at a server of his own, whose clock the test moves.</summary>
internal sealed class OnlinePlayer : IAsyncDisposable
{
    public const string Expert = "2", OtherExpert = "3";

    /// <summary>The start of a season.</summary>
    public static readonly DateTime Monday = new(2030, 3, 11, 0, 0, 0, DateTimeKind.Utc);
    public static readonly uint Season = new PeriodCalendar().GetPeriodNumber(Monday);

    private OnlinePlayer(ServerFixture fixture, SignedClient client) => (Fixture, Client) = (fixture, client);

    public ServerFixture Fixture { get; }
    public SignedClient Client { get; private set; }

    public GameState Game => Client.Read<GameState>(DataHunkIDs.GameState);
    public OnlineActivity Activity => Client.Read<OnlineActivity>(DataHunkIDs.OnlineActivity);
    public Inbox Inbox => Client.Read<Inbox>(DataHunkIDs.Inbox);
    public Logbook Logbook => Client.Read<Logbook>(DataHunkIDs.Logbook);

    /// <param name="minute">Of the season, as all times here; a lobby is named after the minute of its race.</param>
    public static async Task<OnlinePlayer> Arrive(double minute, string player = "online", ulong seed = 7, int place = 0, bool lobbies = false)
    {
        var fixture = new ServerFixture(
            new DevelopmentSettings { Seed = seed, Player = player, Calendar = Monday.AddMinutes(minute), NextPlace = place, Lobbies = lobbies });
        return new OnlinePlayer(fixture, await fixture.Join());
    }

    public static string LobbyAt(int minute, uint seasonsLater = 0) => $"{Season + seasonsLater}-{minute}";

    /// <param name="place">Of his next races; that of his arrival, when none is given.</param>
    public Task GoTo(double minute, int? place = null) => Fixture.Change(
        Fixture.Settings.Development with { Player = null, Calendar = Monday.AddMinutes(minute), NextPlace = place ?? Fixture.Settings.Development.NextPlace });

    public Task<Answer> TryJoin(string? lobby, string horse) =>
        Client.Call(GameActions.JoinLobby, new JoinLobbyRequest { LobbyID = lobby, HorseID = horse, UpdateTimeStamps = [] });

    public async Task<Shard> Join(string lobby, string horse = Expert) =>
        (await Client.Do<JoinLobbyResponse>(GameActions.JoinLobby, new JoinLobbyRequest { LobbyID = lobby, HorseID = horse, UpdateTimeStamps = [] })).Shard;

    public Task<RefreshShardResponse> Look(Shard shard) =>
        Client.Do<RefreshShardResponse>(GameActions.RefreshShard, new RefreshShardRequest { SubscriptionID = shard.SubscriptionID, UpdateTimeStamps = [] });

    public Task<RefreshOnlineStateResponse> Refresh() =>
        Client.Do<RefreshOnlineStateResponse>(GameActions.RefreshOnlineState, new RefreshOnlineStateRequest { UpdateTimeStamps = [] });

    /// <summary>Server and game end, and both start again at that time.</summary>
    public async Task Restart(double minute)
    {
        await GoTo(minute);
        await Fixture.Restart();
        Client = await Fixture.Rejoin(Client);
    }

    public GlobalSeasonState Global(uint season) => Chunk<GlobalSeasonState>(SeasonStateChunks.GLOBAL_SEASON_STATE, season);
    public LevelSeasonState Level(uint season) => Chunk<LevelSeasonState>(SeasonStateChunks.LEVEL_SEASON_STATE, season);
    public LeaderboardSeasonState Board(uint season) => Chunk<LeaderboardSeasonState>(SeasonStateChunks.LEADERBOARD_SEASON_STATE, season);

    public ValueTask DisposeAsync() => Fixture.DisposeAsync();

    private T Chunk<T>(string target, uint season) where T : SeasonStateChunk
    {
        T chunk = KlavernJson.Read<List<T>>(Client.SeasonState[target].Content)!.Single(each => each.SeasonNumber == season);
        Assert.Empty(Validator.Check(chunk));
        return chunk;
    }
}
