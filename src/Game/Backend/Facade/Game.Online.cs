using Klavern.Model;

namespace Klavern;

/// <summary>The requests of online play.</summary>
public static partial class Game
{
    public static void SetOnlineProfile(string stableName, string profilePicURL, string flagCode, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<SetOnlineProfileResponse>(GameActions.SetOnlineProfile,
            new SetOnlineProfileRequest { StableName = stableName, ProfilePictureURL = profilePicURL, FlagCode = flagCode },
            Publish.AtOnce, onSuccess, onFailure);

    /// <param name="onSuccess">Gets the lobby with the player's run of the race.</param>
    /// <param name="filter">Gets type and message of an error and tells whether it dealt with it.</param>
    public static void JoinLobby(string lobbyID, string horseID, Action<Lobby>? onSuccess, Func<string?, string?, bool>? filter) =>
        Service.Call<JoinLobbyResponse>(GameActions.JoinLobby, Complete(new JoinLobbyRequest { LobbyID = lobbyID, HorseID = horseID }), reply =>
        {
            OnlineState.UpdateShard(lobbyID, reply.Shard);
            TakeOver(reply, Publish.AtOnce);
            onSuccess?.Invoke(OnlineState.GetLobby(lobbyID, TimeKeeper.GetPeriodNumber()));
        }, filter);

    public static void RefreshShard(string lobbyID, Action? onSuccess = null, Action? onFailure = null)
    {
        var lobby = OnlineState.GetLobby(lobbyID);
        Service.CallSilently<RefreshShardResponse>(GameActions.RefreshShard,
            Complete(new RefreshShardRequest { SubscriptionID = lobby.SubscriptionID }), reply =>
        {
            ServerCache.HandleDataUpdate(reply.Snapshot, notifyImmediately: reply.Snapshot != null);
            OnlineState.UpdateShard(lobby.ID, reply.Shard);
            UpdateScheduler.Schedule(reply.UpdateCommands);
            onSuccess?.Invoke();
        }, onFailure);
    }

    /// <summary>Asks for the state of online play. The screen that shows it publishes it.</summary>
    public static void RefreshOnlineState(Action? onSuccess = null, Action? onFailure = null) =>
        Ask<RefreshOnlineStateResponse>(GameActions.RefreshOnlineState, new RefreshOnlineStateRequest(), Publish.Later, onSuccess, onFailure);

    /// <summary>Asks for the state of online play and publishes it. A failure shows no popup.</summary>
    public static void RefreshOnlineStateSilently(Action? onSuccess = null) =>
        Service.CallSilently<RefreshOnlineStateResponse>(GameActions.RefreshOnlineState, Complete(new RefreshOnlineStateRequest()), reply =>
        {
            // A new session's state may still wait for its rules, and only that says that a season is over.
            PublishState();
            TakeOver(reply, Publish.AtOnce);
            onSuccess?.Invoke();
        }, static () => OnlineState.OnRefreshFailed.Raise());

    /// <param name="onSuccess">Gets the best of the season by category; at once while the last answer is fresh.</param>
    public static void GetSeasonStats(Action<List<CategoryLeaderboards>>? onSuccess = null)
    {
        if (SeasonStatistics.AreFresh)
        {
            onSuccess?.Invoke(SeasonStatistics.SeasonStats!);
            return;
        }
        Service.Call<GetSeasonStatsResponse>(GameActions.GetSeasonStats, new GetSeasonStatsRequest(), reply =>
        {
            SeasonStatistics.Keep(reply.SeasonStats);
            onSuccess?.Invoke(reply.SeasonStats);
        });
    }

    /// <summary>Fetches another player's stable into the <see cref="BorrowedStables"/>. Success gets the token under which it is kept there.</summary>
    public static void GetOnlinePlayerDetails(uint seasonNumber, string userToken, Action<string>? onSuccess = null, Action? onFailure = null) =>
        Service.Call<GetUserDetailsResponse>(GameActions.GetUserDetails,
            new GetUserDetailsRequest { SeasonNumber = seasonNumber, UserToken = userToken }, reply =>
        {
            BorrowedStables.Borrow(reply.UserToken, reply.Stable, reply.Logbook);
            onSuccess?.Invoke(reply.UserToken);
        }, onFailure, SessionRetries);
}
