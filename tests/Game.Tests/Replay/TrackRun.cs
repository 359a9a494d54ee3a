using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

/// <summary>A test fixture: the racecourse under the game's layers, without a window.</summary>
public abstract class TrackRun : InterfaceRun
{
    protected TrackRun()
    {
        SharedRandom.Seed(1);
        Racecourse.AddTo(new Node("Scene"));
    }

    protected static RacetrackManager Track => RacetrackManager.Instance;
    protected static BkRaceCameraDirector Director => Track.Director!;
    protected static double Time => Track.Simulator!.PlaybackTime;

    protected static RaceResult Load(int furlongs) => Load(new RaceConditions { Distance = furlongs });

    protected static RaceResult Load(RaceConditions conditions) => Load(TrialRace.Run(conditions));

    protected static RaceResult Load(RaceResult race)
    {
        bool isLoaded = false;
        Track.PrepareRace(race, () => isLoaded = true);
        Pass(1);
        Assert.True(isLoaded);
        return race;
    }

    protected static void RunTo(double time, Action? eachFrame = null, double frame = 0.05)
    {
        Assert.True(Track.Simulator is { IsPlaying: true, PlaybackSpeed: > 0 });
        while (Time < time)
        {
            GameLoop.Frame(frame);
            eachFrame?.Invoke();
        }
    }
}
