/*
 * Plays races through the racetrack manager and the TV that shows them, and checks finishing
 * times, skips, pauses, rain, mirroring, loading and what a cleanup leaves behind. Load or
 * PrepareRace comes before StartRace, which otherwise loads a featured race by itself. Time is the
 * race's own time, to which RunTo advances. Track, the TV and the race events are shared, so a
 * test that adds a handler removes it, and several end races with Cleanup or StopPlaying to see
 * what remains.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RacetrackTests : TrackRun
{
    /// <summary>
    /// Rain, night and a right turn in one, so a single race brings up the overlay, the night
    /// objects and the mirroring together.
    /// </summary>
    private static readonly RaceConditions WetNightToTheRight = new()
    {
        Distance = 8, Weather = WeatherConditions.RAINY, Time = TimeOfDay.NIGHT, Direction = TrackDirections.TURN_RIGHT,
    };

    private static bool IsMirrored => Manager.GameRenderTexture.Node.LocalScale.X < 0;
    private static FrontEndRaceSimInterface Tv => FrontEndRaceSimInterface.Instance;

    private static Vector3 StallOf(RegistrationData entrant) => Track.Gate!.GetLocationFromStallNumber(entrant.PostPosition);

    [Theory]
    [InlineData(4, 1, false)]
    [InlineData(8, 3, false)]
    [InlineData(10, 3, false)]
    [InlineData(11, 3, true)]
    public void RunnersLeaveTheirStallsAndPassThePostAtTheServersTimes(int furlongs, double speed, bool skips)
    {
        var race = Load(furlongs);
        Assert.All(race.Results, entry =>
            Assert.InRange(Vector3.Distance(entry.Entrant.Horse.Model!.Node.Position, StallOf(entry.Entrant)), 0, 0.3));
        var ends = new List<double>();
        // A named function, so that the handler added to the static event can be taken off again
        // at the end.
        void NoteEnd() => ends.Add(Time);
        RacetrackManager.OnRaceEnded += NoteEnd;
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        if (skips) Track.SkipToEnd();

        // Goes from first to last home, because RunTo only carries the race forward.
        foreach (var (entrant, result) in race.Results)
        {
            RunTo(result.FinishTime, frame: 0.02);
            float pastPost = Track.FinishLine!.Position.Z - entrant.Horse.Model!.Node.Position.Z;
            // RunTo may stop a little late, so the horse should be past the post by that delay at
            // its speed over the last furlong. With 12 seconds for that furlong, 0.06 late makes
            // 0.005 of a furlong.
            Assert.Equal((Time - result.FinishTime) * RacePath.FURLONG_DISTANCE / result.FurlongTimes[^1], pastPost, 0.05);
        }
        RacetrackManager.OnRaceEnded -= NoteEnd;
        // Single makes sure the end is announced once. At triple speed a frame of 0.02 seconds
        // covers 0.06 of the race, which the tolerance just allows.
        Assert.Equal(race.WinningTime, Assert.Single(ends), 0.061);
    }

    [Fact]
    public void ASkipFromAPauseInTheTurnLeavesRunnersUprightAtNormalSpeed()
    {
        var race = Load(4);
        Track.StartRace();
        RunTo(14);
        // Proves that the runners do lean at 14 seconds, without which the upright ones at the end
        // would mean nothing.
        Assert.All(Track.Coordinator!.Controllers.Values, runner => Assert.InRange(runner.Lean, 0.1, 11.9));
        Track.Simulator!.SetPlaybackSpeed(0);
        Track.SkipToEnd();
        Assert.Equal((RaceCameraLocation.FINISH_LINE_TELE, false), (Director.CurrentLocation, Track.Gate!.Node.Active));
        Pass(3);
        // A skip lands at nine tenths of the winning time: with a winner at 50 seconds that is 45,
        // and 48 after the wait. It also shows that the skip has ended the pause.
        Assert.Equal(race.WinningTime * 0.9 + 3, Time, 0.1);
        Assert.All(Track.Coordinator.Controllers.Values, runner => Assert.Equal(0, runner.Lean));
    }

    [Fact]
    public void APauseStopsTheRain()
    {
        Load(WetNightToTheRight);
        Track.StartRace();
        Pass(1);
        var overlay = WeatherManager.RainOverlay!.GetComponent<UIRainOverlay>()!.RainSprite!.Node;
        foreach (double speed in (double[])[0, 1])
        {
            Track.Simulator!.SetPlaybackSpeed(speed);
            InRaceScreen.OnRacePause.Raise(speed == 0);
            var before = overlay.LocalPosition;
            Pass(0.3);
            Assert.Equal((speed > 0, speed > 0), (WeatherManager.WeatherParticles!.Active, overlay.LocalPosition != before));
        }
    }

    /// <summary>In the middle of the load, in the gate, in the black of the first cut, and in full run.</summary>
    [Theory]
    [InlineData(0.2, 0)]
    [InlineData(1, 0)]
    [InlineData(1, 0.3)]
    [InlineData(1, 20)]
    public void NothingOfARaceOutlastsItsCleanup(double loads, double runs)
    {
        // Track and textures outlive a race. They are called up before the nodes are counted, so
        // that they do not pass for leftovers.
        _ = Track;
        _ = TextureManager.Instance;
        int nodes = CountNodes(), callbacks = 0;
        Track.PrepareRace(TrialRace.Run(WetNightToTheRight, location: Locations.PEMBROKE), () => callbacks++);
        Pass(loads);
        if (runs > 0) Track.StartRace();
        Pass(runs);
        // Until the race has a camera the barn is in the picture.
        Assert.Equal((Track.Director != null, true), (IsMirrored, HorseActor.IsRaceInReverse()));

        Track.Cleanup();
        // Long enough for delayed work of the race to show itself, such as a load that was cut off
        // and still calls back.
        Pass(6);
        // A load broken off at 0.2 seconds must never report that it is done; a finished one has
        // done so once.
        Assert.Equal((nodes, loads < 1 ? 0 : 1, false, false), (CountNodes(), callbacks, IsMirrored, HorseActor.IsRaceInReverse()));
        Assert.Null(Leftovers.Find());

        static int CountNodes() => World.RootNodes.Sum(root => root.Subtree().Count());
    }

    [Fact]
    public void ALobbyIsMirroredAndRainyBeforeItsRaceIsDecidedButNotBeforeItShows()
    {
        Track.LoadPreRaceObjects(WetNightToTheRight);
        // The race already counts as reversed while the picture is neither mirrored nor rainy.
        // Both wait for ShowConditions.
        Assert.Equal((false, false, true), (IsMirrored, WeatherManager.RainOverlay!.Active, HorseActor.IsRaceInReverse()));
        Track.ShowConditions();
        Assert.Equal((true, true), (IsMirrored, WeatherManager.RainOverlay.Active));
        Load(WetNightToTheRight);
        // The full load finds the night objects of the lobby in place and must not add a second
        // set.
        Assert.Single(Track.Node.Children, child => child.Name == "NightTrackObjects");
    }

    [Fact]
    public void AStartWithoutARaceLoadsTheFeaturedOne()
    {
        Track.StartRace();
        Assert.Contains("without a pre-set config", Assert.Single(TakeLog()));
        Pass(3);
        Assert.InRange(Track.Coordinator!.PercentComplete, 0.005, 0.1);
    }

    [Fact]
    public void AStepOfTheReplayLeavesNoGarbage()
    {
        Load(8);
        Track.StartRace();
        // Brings the replay into full run first, so that one-time allocations are not counted.
        RunTo(80);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Calls the step directly, in 100 small advances that make up 0.2 seconds, to count the
        // allocations of the step and not those of the whole game loop.
        for (int step = 0; step < 100; step++) Track.Coordinator!.RenderPlayback(Time + step * 0.002);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void OrdersToTheTvWaitForItsLoad()
    {
        // No time passes between these orders, so they arrive before the race has loaded and have
        // to be kept. The repeated show must neither drop them nor load a second field, hence the
        // count of eight horses.
        Tv.ShowGenericRace();
        Tv.SetRaceCompletionPercentage(0.94f);
        Tv.SetCameraLocation(RaceCameraLocation.FINISH_LINE_TELE);
        Tv.SetAndLockCameraTarget("Rozodora Revu");
        Tv.ShowGenericRace();
        Pass(8);
        Assert.Equal((true, 1f, 8), (Tv.IsRunning, Track.Coordinator!.PercentComplete, World.FindAll<HorseActor>().Count));
        Assert.Equal((RaceCameraLocation.FINISH_LINE_TELE, "Rozodora Revu"), (Director.CurrentLocation, Director.FollowedHorse!.Name));
    }

    [Fact]
    public void ThePlayersRaceIsKeptUntilTheTvHasShownIt()
    {
        var own = TrialRace.Run(WetNightToTheRight);
        Tv.ShowGenericRace();
        Pass(1);
        Tv.StoreOffRaceResult(own);
        Track.PrepareRace(own);
        // The TV stops while the track already holds the player's race, which it must not clear
        // away.
        Tv.StopPlaying();
        Assert.Same(own, Track.RaceResult);
        Track.Cleanup();

        // The stored result is used for one showing. The second round gets another race, and
        // stopping now does clear the track.
        foreach (bool showsOwn in (bool[])[true, false])
        {
            Tv.ShowGenericRace();
            Pass(1);
            Assert.Equal(showsOwn, Track.RaceResult == own);
            Tv.StopPlaying();
            Assert.Null(Track.RaceResult);
        }
    }
}
