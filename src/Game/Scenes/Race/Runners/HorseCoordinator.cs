using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The field of a replay: makes the runners, keeps them in step with the clock, and tells how the race stands.</summary>
public sealed class HorseCoordinator : Component, IRaceSimulationTickListener
{
    /// <summary>Raised once for each runner that comes to two furlongs from home, and when the race is skipped.</summary>
    public BkEvent OnEnterFinalFurlong = new();

    /// <summary>Raised once for each runner that passes the post.</summary>
    public BkEvent OnFinish = new();

    private Horse? _winningHorse;

    /// <summary>The runners in the order of the result, the winner first.</summary>
    public OrderedDictionary<Horse, HorseController> Controllers { get; } = [];

    /// <summary>The field as it stands now: the last first, the leader last.</summary>
    public List<Horse> SortedHorses { get; } = [];

    /// <summary>The leader's progress from 0 to 1.</summary>
    public float PercentComplete { get; private set; }

    /// <summary>Puts the runners into the gate, which stands at the start. Every entrant must have its 3D horse by now.</summary>
    public void Initialize(IReadOnlyList<(RegistrationData Entrant, HorseResult Result)> results, RacePath path)
    {
        var track = RacetrackManager.Instance;
        track.Simulator!.SubscribeToPlayback(this);
        var start = path.GetPointAtDistance(0).Position;
        var field = new List<(RunnerMotion, float)>();
        foreach (var (entrant, result) in results)
        {
            var controller = Controllers[entrant.Horse] = AddRunner(entrant.Horse);
            controller.Initialize(path, result.FurlongTimes);
            if (result.WonRace) _winningHorse = entrant.Horse;
            field.Add((controller.Motion, Vector3.Distance(start, track.Gate!.GetLocationFromStallNumber(entrant.PostPosition))));
        }
        LaneMap.Steer(field);
        RenderPlayback(0);
    }

    public void RenderPlayback(double playbackTime)
    {
        PercentComplete = 0;
        bool isWhipping = false;
        foreach (var (horse, controller) in Controllers)
        {
            var (wasInFinalFurlong, wasFinished) = (controller.IsInFinalFurlong, controller.IsFinished);
            var actor = horse.Model!;
            controller.SetToTime(playbackTime);
            actor.HorseFurlongTimeSecs = controller.CurrentFurlongTime;
            PercentComplete = MathF.Max(PercentComplete, controller.PercentComplete);

            if (controller.IsInFinalFurlong && !wasInFinalFurlong) OnEnterFinalFurlong.Raise();
            // When one jockey goes for home, all whom he will beat answer him.
            isWhipping |= controller.IsInFinalFurlong;
            if (isWhipping) actor.DoWhip();

            if (!controller.IsFinished || wasFinished) continue;
            if (horse == _winningHorse) actor.DoCelebrate();
            else actor.DoGallop();
            OnFinish.Raise();
        }
        SortHorses();
    }

    public void ChangePlaybackSpeed(double playbackSpeed)
    {
        float speed = (float)playbackSpeed;
        foreach (var horse in Controllers.Keys)
        {
            var actor = horse.Model!;
            actor.SetPlaybackSpeed(speed);
            if (actor.ActiveParticles is not { } dust) continue;
            actor.SetParticleVisibility(speed > 0);
            foreach (var system in dust) system.SimulationSpeed = speed;
        }
        if (WeatherManager.WeatherParticles is not { } rain) return;
        rain.SetActive(speed > 0);
        foreach (var system in rain.GetComponentsInChildren<ParticleSystem>()) system.SimulationSpeed = speed;
    }

    private HorseController AddRunner(Horse horse)
    {
        var runner = new Node(horse.Name, Node);
        runner.AddComponent<SteppedMotion>();
        horse.Model!.Node.SetParent(runner);
        return runner.AddComponent<HorseController>();
    }

    /// <summary>
    /// Sorts the field by insertion, which keeps ties in their order and leaves no garbage. Past the post everybody's progress is the same, and the
    /// result decides: who comes in later stands behind those before.
    /// </summary>
    private void SortHorses()
    {
        SortedHorses.Clear();
        foreach (var (horse, controller) in Controllers)
        {
            int place = SortedHorses.Count;
            while (place > 0 && (controller.PercentComplete >= 1 || Controllers[SortedHorses[place - 1]].PercentComplete > controller.PercentComplete)) place--;
            SortedHorses.Insert(place, horse);
        }
    }
}
