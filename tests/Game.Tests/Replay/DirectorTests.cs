/*
 * Plays trial races and checks which camera the director shows, whom it follows and how well that
 * horse sits in the picture, through cuts, pauses, skips, slow motion and the portrait after the
 * finish. Most tests take the same path: Load prepares a race, StartRace sets it off, and RunTo
 * carries it to a time of the race, calling a check on the way if given one. PlaceInFrame and
 * PlaceInPicture measure the followed horse, the first against the area the camera has to show,
 * the second against the picture as drawn. The time scale is shared, so tests that set it put it
 * back to 1.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class DirectorTests : TrackRun
{
    /// <summary>Locations by their numbers, from the gate to the post.</summary>
    [Theory]
    [InlineData(5, 1, "12 1 5 6 7 10")]
    [InlineData(6, 1, "12 8 1 5 6 7 10")]
    [InlineData(7, 3, "12 1 8 1 5 6 7 10")]
    [InlineData(8, 1, "12 9 2 3 4 1 5 6 10")]
    [InlineData(10, 3, "12 0 9 2 3 4 1 5 6 7 10")]
    public void TheBroadcastCutsAlongWithTheFieldAndHoldsItsRunner(int furlongs, double speed, string cuts)
    {
        var race = Load(furlongs);
        // Begins with the location before the start, so that there is a last entry to compare with
        // in the first frame.
        List<int> shown = [(int)Director.CurrentLocation];
        var (followed, since) = (Director.FollowedHorse, 0.0);
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        Track.TuneCameraForPlaybackSpeed(isFast: speed > 1);
        RunTo(race.WinningTime + 3, () =>
        {
            // Only changes are noted, so a location comes up again if the broadcast returns to it,
            // as in 12 1 8 1.
            if (shown[^1] != (int)Director.CurrentLocation) shown.Add((int)Director.CurrentLocation);
            // A photo finish has the head in the middle, not the saddle.
            if (followed != Director.FollowedHorse || Clock.TimeScale < 1) (followed, since) = (Director.FollowedHorse, Clock.Time);
            // For 0.9 seconds after a change of runner the camera may still be swinging over. Slow
            // motion renews since in each frame, so the place is not checked while it lasts
            // either.
            if (Clock.Time - since <= 0.9) return;
            // In half widths of the picture, 0.5 keeps the horse in the middle half. In the two
            // frame checks below, 0.5 is the edge of the frame itself.
            Assert.InRange(PlaceInPicture().X, -0.5, 0.5);
            Assert.InRange(PlaceInFrame().X, -0.5, 0.5);
            Assert.InRange(PlaceInFrame().Y, -0.5, 0.5);
        });
        Assert.Equal(cuts, string.Join(' ', shown));
        Assert.Same(race.WinningHorse, Director.FollowedHorse);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void CutsLeaveThePictureDarkOnlyForMoments(double speed)
    {
        var race = Load(8);
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        var cover = World.Find<BkCameraFade>()!.BelowUI;
        List<float> darkness = [];
        RunTo(race.WinningTime, () => darkness.Add(cover.Alpha), frame: 0.02);
        // The average alpha is the share of darkness: 0.08 equals 8 fully black samples in a
        // hundred. The lower bound proves that the cuts do fade at all.
        Assert.InRange(darkness.Average(), 0.01, 0.08);
    }

    /// <summary>The wire before the stands has not yet seen the first lap, and the opening cut is still fading.</summary>
    [Fact]
    public void AfterAnEarlySkipTheFinishCameraStays()
    {
        var race = Load(9);
        Track.StartRace();
        Pass(0.2);
        Track.SkipToEnd();
        // The check runs along the way and not just at the end, so a camera that cut in for a
        // moment would be caught.
        RunTo(race.WinningTime + 3, () => Assert.Equal(RaceCameraLocation.FINISH_LINE_TELE, Director.CurrentLocation));
    }

    [Fact]
    public void TheCamerasGoDownTheFieldUntilThePlayerPicksARunner()
    {
        var race = Load(8);
        Track.StartRace();
        RunTo(5.7);
        // At 5.7 seconds the tour has come to the last but one in the running order. The time
        // depends on the pace of the tour, so a change to that pace moves it.
        Assert.Same(Track.Coordinator!.SortedHorses[^2], Director.FollowedHorse);
        Director.FollowHorse(race.UserHorse!);
        RunTo(15, () => Assert.Same(race.UserHorse, Director.FollowedHorse));
    }

    [Fact]
    public void APausedRaceShowsWhoeverIsPicked()
    {
        var race = Load(8);
        Track.StartRace();
        RunTo(60);
        // With the time scale at 0 the game stands still, but Pass still runs frames, and the
        // camera has to reach each picked horse within 0.1 seconds of them.
        BkUtils.SetTimeScale(0);
        foreach (var horse in race.ResultsByHorse.Keys)
        {
            Director.FollowHorse(horse);
            Pass(0.1);
            Assert.InRange(PlaceInPicture().X, -0.2, 0.2);
            Assert.InRange(PlaceInFrame().X, -0.5, 0.5);
        }
        BkUtils.SetTimeScale(1);
    }

    [Fact]
    public void TheToggleGoesRoundTheCamerasThatSeeThisPartOfTheTrack()
    {
        Load(8);
        Director.EnableCameraAtLocation(RaceCameraLocation.TURN_TWO_ENTRY);
        List<int> shown = [];
        for (int press = 0; press < 5; press++)
        {
            Director.DoCameraToggle();
            // Single also proves that exactly one camera of the array is enabled after each press.
            // Four cameras take turns, and the fifth press is back at the first.
            shown.Add((int)Director.RaceCameraArray.Single(camera => camera.MyCamera.Enabled).MyLocation);
        }
        Assert.Equal([5, 8, 6, 7, 5], shown);
        Assert.Equal(RaceCameraLocation.TURN_TWO_ENTRY, Director.CurrentLocation);
    }

    [Fact]
    public void TheDebugMoverSweepsHorsesThroughATurnAndDownAStraight()
    {
        Load(8);
        var rotator = new Node("Rotator");
        // A lazy query, run once when HorseAnimators is filled below. Going through it a second
        // time would prepare the models again.
        var horses = TrialRace.Run(new RaceConditions { Distance = 4 }).ResultsByHorse.Keys.Take(2).Select(PreviewManager.PrepareModel);
        var mover = new DebugHorseMover
        {
            HorseAnimators = [.. horses.Select(actor => actor.Node.GetComponentInChildren<Animator>()!)],
            Rotator = rotator,
            RotationHorseContainer = new Node("Horses", rotator),
            Director = Director,
            MinTime = 10,
            MaxTime = 10,
        };
        rotator.AddComponent(mover);
        var second = mover.HorseAnimators[1];

        mover.RunBackStretch();
        // Both time limits are 10 seconds, so after 15 the sweep is over and the second horse must
        // stand at its end place.
        Pass(15);
        Assert.Equal(RaceCameraLocation.TURN_TWO_WIRE, Director.CurrentLocation);
        Assert.InRange(Vector3.Distance(new Vector3(2, 0, 2), second.Node.Position), 0, 0.05);

        mover.RunFrontStretch();
        // Half of the 10 seconds, so the horse is caught on its way down the straight.
        Pass(5);
        Assert.Equal(-111, second.Node.LocalPosition.Z, 2.0);
    }

    /// <summary>Ten furlongs, so that the field passes the post a lap early too.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(true, 3)]
    [InlineData(false, 1)]
    public void OnlyACloseFinishIsShownInSlowMotionAndOnlyAtThePost(bool isClose, double speed)
    {
        var race = LoadFinish(isClose);
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        // Race time left until the winner's finish, noted in slow frames; it turns negative once
        // the winner is past the post.
        List<double> secondsToGo = [];
        RunTo(race.WinningTime + 1, () =>
        {
            if (Clock.TimeScale < 1) secondsToGo.Add(race.WinningTime - Track.Simulator.PlaybackTime);
        });
        Assert.Equal(isClose, secondsToGo.Count > 0);
        // Slow motion may run from 0.6 seconds before the finish to 0.1 after. Had it set in at
        // the first passing of the post, a lap early, the seconds to go would lie far outside.
        Assert.All(secondsToGo, seconds => Assert.InRange(seconds, -0.1, 0.6));
        Assert.Equal(1, Clock.TimeScale);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void APauseOutlastsThePhotoFinishAndACleanupEndsIt(bool pauses, double timeScaleAfter)
    {
        var race = LoadFinish(isClose: true);
        Track.StartRace();
        Track.SkipToEnd();
        RunTo(race.WinningTime - 0.25);
        // Proves that the photo finish is under way, so that the pause or the cleanup below really
        // interrupts it.
        Assert.InRange(Clock.TimeScale, 0.05, 0.3);
        if (pauses)
        {
            // The end of the photo finish must not set the player's pause back to normal speed, so
            // the scale is still 0 three seconds later. A cleanup must bring it back to 1.
            Track.Simulator!.SetPlaybackSpeed(0);
            BkUtils.SetTimeScale(0);
        }
        else Track.Cleanup();
        Pass(3);
        Assert.Equal(timeScaleAfter, Clock.TimeScale);
        BkUtils.SetTimeScale(1);
    }

    [Theory]
    [InlineData(30, 1)]
    [InlineData(30, 3)]
    [InlineData(60, 3)]
    [InlineData(144, 3)]
    public void TheFollowedHorseDoesNotJudder(int framesPerSecond, double speed)
    {
        var race = Load(5);
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        Pass(0.6);
        Director.FollowHorse(race.UserHorse!);
        // Leaves the camera time to swing over to the new runner, so that its own movement is not
        // measured as judder.
        RunTo(8);
        var last = PlaceInPicture();
        RunTo(12, frame: 1.0 / framesPerSecond, eachFrame: () =>
        {
            var now = PlaceInPicture();
            // The limit is for one frame, in half widths of the picture: 1920 pixels across, 0.012
            // is about 11.5 pixels.
            Assert.InRange(Vector2.Distance(last, now), 0, 0.012);
            last = now;
        });
    }

    /// <summary>
    /// Tries seeds from 1 up and stops at the first race whose second horse comes in less than 0.1
    /// seconds, or more than 0.4, behind the winner. Margins between the two suit neither case. If
    /// none of the 200 fits, First throws. The pattern with var matches any margin and just gives
    /// it a name.
    /// </summary>
    private static RaceResult LoadFinish(bool isClose) => Load(
        Enumerable.Range(1, 200).Select(seed => TrialRace.Run(new RaceConditions { Distance = 10 }, seed))
            .First(race => race.Results[1].Result.FinishTime - race.WinningTime is var margin && (isClose ? margin < 0.1 : margin > 0.4)));

    [Fact]
    public void TheWinnerIsSeenPassingThePostBeforeThePortrait()
    {
        var race = Load(6);
        Track.StartRace();
        Track.SkipToEnd();
        RunTo(race.WinningTime);
        // Ordered at the very finish, but the finish camera must still be on 0.6 seconds later and
        // the portrait by 1.2.
        Director.PortrayAfterFinish(race.UserHorse!);
        RunTo(race.WinningTime + 0.6);
        Assert.Same(Director.RaceCamAtLocation(RaceCameraLocation.FINISH_LINE_TELE).MyCamera, Director.CurrentCamera);
        RunTo(race.WinningTime + 1.2);
        Assert.Same(Director.Portrait.MyCamera, Director.CurrentCamera);
    }

    [Fact]
    public void AShotThatLastsClosesInAndOpensAgain()
    {
        Load(12);
        Track.StartRace();
        List<float> heights = [];
        RunTo(110, () =>
        {
            if (Director.CurrentLocation == RaceCameraLocation.BACK_STRETCH_WIRE && Track.Simulator!.PlaybackTime > 60)
                heights.Add(Director.CurrentCamera!.Frame!.Value.Size.Y);
        });
        int closest = heights.IndexOf(heights.Min());
        // The smallest frame must be under 80 percent of the largest before it and of the largest
        // after it, so the shot has to close in and open again. If the first frame were the
        // smallest, Max would throw on the empty part before it.
        Assert.True(heights[closest] < 0.8f * heights.Take(closest).Max());
        Assert.True(heights[closest] < 0.8f * heights.Skip(closest).Max());
    }

    /// <summary>The winner from straight ahead, others from where nobody hides them, also one who gallops on beside them.</summary>
    [Theory]
    [InlineData(1, 1, 16)]
    [InlineData(4, 1, 5)]
    [InlineData(6, 1, 5)]
    [InlineData(2, 20, -5)]
    [InlineData(8, 54, -5)]
    public void TheHorsesPortraitIsTakenFromAheadOfItUntilTheRaceIsLeft(uint place, int firstSeed, float leastAhead)
    {
        // Looks through 200 seeds from firstSeed for a race in which the player's horse finishes
        // in the given place, so firstSeed settles which such race is shown.
        var race = Load(Enumerable.Range(firstSeed, 200).Select(seed => TrialRace.Run(new RaceConditions { Distance = 6 }, seed))
            .First(each => each.UserResult!.FinishPosition == place));
        Track.StartRace();
        Track.SkipToEnd();
        RunTo(race.WinningTime);
        Director.Portray(race.UserHorse!);
        List<bool> hidden = [];
        RunTo(race.WinningTime + 20, () =>
        {
            Assert.Same(Director.Portrait.MyCamera, Director.CurrentCamera);
            var (own, camera) = (race.UserHorse!.Model!.Node, Director.CurrentCamera!.Node.Position);
            Vector3 horse = own.Position, head = horse + own.Forward * 1.7f;
            // Measured along the course, not in a straight line. A least of 16 pins the camera
            // between 15.5 and 16.5 ahead, while -5 lets it be up to 5.5 behind.
            Assert.InRange(CoursePlan.Locate(camera).S - CoursePlan.Locate(horse).S, leastAhead - 0.5f, 16.5f);
            hidden.Add(race.ResultsByHorse.Keys.Any(other => other != race.UserHorse && Hides(other.Model!.Node, head, camera)));
            Assert.DoesNotContain(race.ResultsByHorse.Keys, other => Vector3.Distance(other.Model!.Node.Position, camera) < 4);
        });
        // Counts a hidden moment as 1, so the average is the share of time in which another horse
        // covers the head: 5 percent at most.
        Assert.InRange(hidden.Average(each => each ? 1 : 0), 0, 0.05);

        // Tests 99 points on the line from head to camera against a box around the other horse,
        // 0.6 wide and 3 long in its own space. Height is ignored, so a line passing above it
        // counts as hidden too. With 20 between head and camera the points are 0.2 apart, too
        // close to step over the box.
        static bool Hides(Node other, Vector3 head, Vector3 camera) => Enumerable.Range(1, 99).Any(i =>
        {
            var from = other.ToLocal(Vector3.Lerp(head, camera, i / 100f));
            return MathF.Abs(from.X) < 0.3f && MathF.Abs(from.Z) < 1.5f;
        });
    }

    /// <summary>Of the followed horse in what the camera has to show, from its middle, in shares of its size.</summary>
    private static Vector2 PlaceInFrame()
    {
        var camera = Director.CurrentCamera!;
        var seen = camera.Node.ToLocal(Director.FollowedHorse!.Model!.Node.Position);
        // The field of view times pi over 360 is half the angle in radians, so the place comes out
        // in half heights of the picture. The next line sets it against the frame: a place of 0.3
        // in a frame of size 0.8 around 0.1 gives 0.25.
        var place = new Vector2(seen.X, seen.Y) / (seen.Z * MathF.Tan(camera.FieldOfView * MathF.PI / 360));
        return (place - camera.Frame!.Value.Middle) / camera.Frame.Value.Size;
    }

    /// <summary>Of the followed horse as it is drawn, in half widths of the picture from its middle.</summary>
    private static Vector2 PlaceInPicture()
    {
        var camera = Director.CurrentCamera!;
        // Horse and camera have to be read between these two calls, while the places as drawn are
        // in force. The second call puts the true ones back for the code that follows.
        SteppedMotion.ShowWays();
        var seen = camera.Node.ToLocal(Director.FollowedHorse!.Model!.Node.Position);
        SteppedMotion.ShowTruePlaces();
        // Dividing by the aspect as well turns half heights into half widths. X and Y then share
        // one unit, which lets a test take a plain distance between two places.
        return new Vector2(seen.X, seen.Y) / (seen.Z * MathF.Tan(camera.FieldOfView * MathF.PI / 360) * camera.Aspect);
    }
}
