using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The facade of the server: everything the player can ask it for. On success the new state has been taken over before the caller hears of it. On
/// failure the caller's own handler runs; without one the player sees a popup that offers to try again.
/// </summary>
public static partial class Game
{
    private const int SessionRetries = 2;

    /// <summary>Raised when a month has passed and the stable already shows it.</summary>
    public static BkEvent OnAdvanceMonth = new();

    /// <summary>
    /// The failure that a failure handler deals with. One that tidies up and still wants the popup is <c>() => { Unlock(); Game.Failure.ShowPopup(); }</c>.
    /// </summary>
    public static RequestFailure Failure => Service.LastFailure ?? throw new InvalidOperationException("No request has failed.");

    /// <summary>Stores facts about the player, such as his age, by <see cref="DemographicKeys"/>.</summary>
    public static void SetDemographics(Dictionary<string, string> demographics, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<SetDemographicsResponse>(GameActions.SetDemographics,
            new SetDemographicsRequest { DemographicUpdates = demographics }, Publish.Later, onSuccess, onFailure, SessionRetries);

    /// <summary>Forgets the player on the server. For developers; in other builds nothing happens at all.</summary>
    public static void DeleteUserData(Action? onSuccess = null, Action? onFailure = null)
    {
        if (!BkUtils.IsDebugBuild()) return;
        Service.Call<DeleteUserDataResponse>(GameActions.DeleteUserData,
            new DeleteUserDataRequest { UserId = AWSManager.Instance.GetCognitoId() }, _ => onSuccess?.Invoke(), onFailure);
    }

    public static void CompleteTutorialSteps(string step, Action? onSuccess = null, Action? onFailure = null) =>
        CompleteTutorialSteps([step], onSuccess, onFailure);

    public static void CompleteTutorialSteps(List<string> steps, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<CompleteTutorialStepsResponse>(GameActions.CompleteTutorialSteps,
            new CompleteTutorialStepsRequest { CompletedSteps = steps }, Publish.Later, onSuccess, onFailure);

    /// <summary>When the state in a reply reaches the screens.</summary>
    private enum Publish { AtOnce, Later }

    private static void Ask<T>(string action, ISeasonRequest request, Publish publish, Action? onSuccess, Action? onFailure, int retries = 0)
        where T : class, IStateResponse =>
        Ask<T>(action, request, publish, _ => onSuccess?.Invoke(), onFailure, retries);

    /// <summary>Sends a request with the age of the state held here, and takes over the state in the reply before the caller goes on.</summary>
    private static void Ask<T>(string action, ISeasonRequest request, Publish publish, Action<T> then, Action? onFailure,
        int retries = 0, Action<T>? first = null)
        where T : class, IStateResponse =>
        Service.Call<T>(action, Complete(request), reply =>
        {
            first?.Invoke(reply);
            TakeOver(reply, publish);
            then(reply);
        }, onFailure, retries);

    private static ISeasonRequest Complete(ISeasonRequest request)
    {
        request.UpdateTimeStamps = UpdateScheduler.LastUpdateTimestamps;
        if (request is ITutorialRequest withSteps) withSteps.CompletedTutorialSteps = TutorialManager.CompletedSteps;
        return request;
    }

    private static void TakeOver(IStateResponse reply, Publish publish)
    {
        ServerCache.HandleDataUpdate(reply.Snapshot, notifyImmediately: false);
        if (publish == Publish.AtOnce) PublishState();
        UpdateScheduler.Schedule(reply.UpdateCommands);
    }

    /// <summary>While a race is on, all news is left to its results: whatever waits is published together, and the race's outcome is part of it.</summary>
    internal static void PublishState()
    {
        if (UIManager.Instance.CurrentScreen.IsBeforeResult || RacetrackManager.IsEntryLoading) return;
        ServerCache.PublishServerCache(forceNotifyAllHunks: false);
    }
}
