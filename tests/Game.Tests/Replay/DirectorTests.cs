using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class DirectorTests : TrackRun
{
    /// <summary>Locations by their numbers, from the gate to the post.</summary>
    [Theory]
    [InlineData(5, 1, "12 1 5 6 10")]
    [InlineData(6, 1, "12 8 1 5 6 10")]
    [InlineData(7, 3, "12 1 8 1 5 6 10")]
    [InlineData(8, 1, "12 9 2 3 4 1 5 6 10")]
    [InlineData(10, 3, "12 0 9 2 3 4 1 5 6 10")]
    public void TheBroadcastCutsAlongWithTheFieldAndHoldsItsRunner(int furlongs, double speed, string cuts)
    {
        var race = Load(furlongs);
        List<int> shown = [(int)Director.CurrentLocation];
        var (followed, since) = (Director.FollowedHorse, 0.0);
        Track.StartRace();
        Track.Simulator!.SetPlaybackSpeed(speed);
        Track.TuneCameraForPlaybackSpeed(isFast: speed > 1);
        RunTo(race.WinningTime + 3, () =>
        {
            if (shown[^1] != (int)Director.CurrentLocation) shown.Add((int)Director.CurrentLocation);
            if (followed != Director.FollowedHorse) (followed, since) = (Director.FollowedHorse, Clock.Time);
            if (Clock.Time - since > 0.9) Assert.InRange(PlaceInPicture().X, -0.5, 0.5);
        });
        Assert.Equal(cuts, string.Join(' ', shown));
        Assert.Same(race.WinningHorse, Director.FollowedHorse);
    }

    /// <summary>The wire before the stands has not yet seen the first lap, and the opening cut is still fading.</summary>
    [Fact]
    public void AfterAnEarlySkipTheFinishCameraStays()
    {
        var race = Load(9);
        Track.StartRace();
        Pass(0.2);
        Track.SkipToEnd();
        RunTo(race.WinningTime + 3, () => Assert.Equal(RaceCameraLocation.FINISH_LINE_TELE, Director.CurrentLocation));
    }

    [Fact]
    public void TheCamerasGoDownTheFieldUntilThePlayerPicksARunner()
    {
        var race = Load(8);
        Track.StartRace();
        RunTo(5.7);
        Assert.Same(Track.Coordinator!.SortedHorses[^2], Director.FollowedHorse);
        Director.FollowHorse(race.UserHorse!);
        RunTo(15, () => Assert.Same(race.UserHorse, Director.FollowedHorse));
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
        RunTo(8);
        var last = PlaceInPicture();
        RunTo(12, frame: 1.0 / framesPerSecond, eachFrame: () =>
        {
            var now = PlaceInPicture();
            Assert.InRange(Vector2.Distance(last, now), 0, 0.012);
            last = now;
        });
    }

    /// <summary>Of the followed horse as it is drawn, in half widths of the picture from its middle.</summary>
    private static Vector2 PlaceInPicture()
    {
        var camera = Director.CurrentCamera!;
        SteppedMotion.ShowWays();
        var seen = camera.Node.ToLocal(Director.FollowedHorse!.Model!.Node.Position);
        SteppedMotion.ShowTruePlaces();
        return new Vector2(seen.X, seen.Y) / (seen.Z * MathF.Tan(camera.FieldOfView * MathF.PI / 360) * camera.Aspect);
    }
}
