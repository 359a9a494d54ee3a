/*
 * Turns order words from scripts into calls on the racetrack manager and reads the manager's state
 * back as checks, keeping no state of its own.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Lets scripts look into a replay, and run one without the race screens.</summary>
public sealed class ReplayAid : PilotAid
{
    private static RacetrackManager Track => RacetrackManager.Instance;

    public override Dictionary<string, Func<string, string?>> Settings => new() { ["replay"] = Order };

    /// <summary>
    /// A check yields null when it holds, otherwise a sentence telling what was found instead.
    /// </summary>
    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["replay"] = wanted => Stage == wanted ? null : $"the replay is {Stage}",
        ["runners"] = wanted => Runners.ToDigits() == wanted ? null : $"{Runners} runners are on the track",
        ["sky"] = _ => LightingScenarioSwitcher.Air.Sky != null ? null : "the racecourse has no sky",
        ["race-camera"] = wanted => Track.Director?.CurrentLocation.ToString() is var live && live == wanted ? null : $"the live camera is {live ?? "none"}",
    };

    private static int Runners => World.FindAll<HorseActor>().Count(actor => actor.Node.Layer == RenderLayer.TrackHorse);

    /// <summary>
    /// The order of the cases matters: the coordinator outlives a cleanup, so without the first
    /// case a cleared track would count as running or ended.
    /// </summary>
    private static string Stage => Track switch
    {
        { RaceResult: null } => "gone",
        { IsLoading: true } => "loading",
        { Simulator.IsPlaying: false } => "ready",
        { Coordinator.PercentComplete: < 1 } => "running",
        _ => "ended",
    };

    /// <summary>
    /// Null means only that the word was known: a skip while the race still loads changes nothing,
    /// and a start then waits for the load.
    /// </summary>
    private static string? Order(string order)
    {
        switch (order)
        {
            case "load": Track.PrepareRace(FrontEndRaceSimInterface.GetFakeRaceResult()); return null;
            case "start": Track.StartRace(); return null;
            case "skip": Track.SkipToEnd(); return null;
            case "cleanup": Track.Cleanup(); return null;
            default: return $"'{order}' is none of load, start, skip, cleanup";
        }
    }
}
