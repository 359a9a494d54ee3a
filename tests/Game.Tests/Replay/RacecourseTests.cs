/*
 * Checks what surrounds a race: the starting gate, sky, fog and lens flares, rain, meshes mirrored
 * for races to the right, and the objects standing on the grounds. The tests work directly on a
 * layout, a manager or the course model and do not play a race. Where something moves, they look
 * at it again after some seconds have passed. Weather, lighting and the direction of the race are
 * shared state, so a test sets the values it depends on.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RacecourseTests : TrackRun
{
    [Fact]
    public void TheGateOpensItsDoorsAndRollsAwayOnTurningWheels()
    {
        var gate = Layouts.Instantiate<GateManager>("Prefabs/Environment/DoubleGate");
        var doors = gate.Node.GetComponentsInChildren<GateOpen>();
        // Looks at the doors afresh on each call. A door counts as open once it has turned more
        // than about 8 degrees away from Z, and Distinct lets several doors of one stall count
        // once.
        IEnumerable<(bool, int)> OpenDoors() => doors.Where(door => door.Node.Forward.Z < 0.99f).Select(door => (door.IsRear, door.PostPosition)).Distinct();
        // Stalls are 1.7 apart along negative X, and 12 times 1.7 is 20.4.
        Assert.Equal((-1.7f, -20.4f), (gate.GetLocationFromStallNumber(1).X, gate.GetLocationFromStallNumber(12).X));

        gate.OpenRearGates(immediate: true);
        gate.CloseRearGate(3);
        // There is no stall 13. The call must change nothing, so that 3 is the only one missing
        // below.
        gate.CloseRearGate(13);
        Pass(0.3);
        Assert.Equal(Enumerable.Range(1, 12).Where(post => post != 3).Select(post => (true, post)), OpenDoors());
        gate.CloseRearGates(immediate: true);
        gate.OpenFrontGates(immediate: true);
        Assert.Equal(Enumerable.Range(1, 12).Select(post => (false, post)), OpenDoors());

        gate.MoveGate(5);
        // With the 0.2 seconds between two looks at the wheel, the places are read at 4.6, 9 and
        // 14.2 seconds: still waiting, half way, and at rest 30 away.
        foreach (var (seconds, x, turns) in ((double, double, bool)[])[(4.4, 0, false), (4.2, 15, true), (5, 30, false)])
        {
            Pass(seconds);
            var wheel = gate.Tires[0].Node.LocalRotation;
            Pass(0.2);
            Assert.Equal(x, gate.Node.Position.X, 0.5);
            Assert.Equal(turns, wheel != gate.Tires[0].Node.LocalRotation);
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(13)]
    public void APostWithoutAStallGetsTheFirst(int post)
    {
        var gate = Layouts.Instantiate<GateManager>("Prefabs/Environment/DoubleGate");
        // Stall 1 is valid and logs nothing, so the single log entry below comes from the bad
        // post, whose index is -1 or 12.
        Assert.Equal(gate.GetLocationFromStallNumber(1), gate.GetLocationFromStallNumber(post));
        Assert.Contains($"NO STALL POSITION FOR INDEX {post - 1}", Assert.Single(TakeLog()));
    }

    [Theory]
    [InlineData(null, null, "Sunny", 1f, true, false)]
    [InlineData(TimeOfDay.SUNSET, WeatherConditions.CLEAR, "Sunny", 1f, true, false)]
    [InlineData(TimeOfDay.DAY, WeatherConditions.OVERCAST, "RainyDay", 0.57f, false, false)]
    [InlineData(TimeOfDay.NIGHT, WeatherConditions.CLEAR, "Night", 0.47f, false, true)]
    [InlineData(TimeOfDay.NIGHT, WeatherConditions.RAINY, "Rainy", 0.4f, false, true)]
    public void ConditionsChooseSkyFogAndFlare(TimeOfDay? time, WeatherConditions? weather, string sky, float blueOfFog, bool hasSunFlare, bool isNight)
    {
        // Read for its effect: the track has to be there before its lighting can be asked for.
        _ = Track;
        var (light, air) = (LightingScenarioSwitcher.Instance!, LightingScenarioSwitcher.Air);
        // Starts from an overcast night, so that the day cases have to put out the night flare and
        // darkness and do not find them off already.
        light.LoadNightLighting(isRaining: false, isOvercast: true);
        SceneLoader.Instance.LoadRaceScene(new RaceConditions { Time = time, Weather = weather }, null);
        Assert.Equal(("Environment/Skyboxes/" + sky, blueOfFog), (light.Skybox, air.FogColor.B));
        Assert.Equal((hasSunFlare, isNight, isNight), (light.SunnyLensFlare!.Active, light.NightLensFlare!.Active, air.Darkness > 0));
        Assert.True(Assets.Exists<Sky>(light.Skybox));
    }

    [Fact]
    public void ADryRaceTakesAwayTheRainOfTheOneBefore()
    {
        WeatherManager.SetWeather(new RaceConditions { Weather = WeatherConditions.RAINY });
        // Keeps hold of both nodes, because the check at the end is about these two after the
        // manager has let go of them.
        Node[] rain = [WeatherManager.WeatherParticles!, WeatherManager.RainOverlay!];
        Assert.Same(Manager.LayerBackground, rain[1].Parent);
        WeatherManager.SetWeather(new RaceConditions());
        Assert.Equal(WeatherConditions.CLEAR, WeatherManager.Weather);
        Assert.DoesNotContain(rain, node => node.IsAlive);
    }

    /// <summary>
    /// Lower case letters count as well. An axis named twice is flipped twice and ends where it
    /// began, which is why X,X leaves 2.
    /// </summary>
    [Theory]
    [InlineData(true, "x,Z", -2, -2)]
    [InlineData(true, "X,X", 2, 2)]
    [InlineData(false, "X,Z", 2, 2)]
    public void AMeshIsMirroredInRacesToTheRight(bool isReversed, string axes, float x, float z)
    {
        // Has to be set before the component is added, as the scale is read right after that with
        // no time passing.
        HorseActor.IsRaceInReverse = () => isReversed;
        var node = new Node("Plate") { LocalScale = new Vector3(2) };
        node.AddComponent(new MeshReverser { AffectedAxes = [.. axes.Split(',')] });
        Assert.Equal(new Vector3(x, 2, z), node.LocalScale);
    }

    [Fact]
    public void NothingStandsWhereHorsesRunOrTheGateRolls()
    {
        var corners = CourseModel.Make("Grounds").Concat(CourseModel.Make("NightTrackObjects")).SelectMany(piece => piece.Vertices);
        var standing = corners.Select(corner => corner.Position).Where(place => place.Y > 0.2f).ToList();
        // Without this the two checks below would pass on an empty model.
        Assert.NotEmpty(standing);
        // IsWellOnTrack asks for 24 points on a circle of radius 2 around a corner to be on the
        // track, so what stands within 2 of its edge is let through.
        Assert.Empty(standing.FindAll(IsWellOnTrack));
        Assert.Empty(standing.FindAll(place => CoursePlan.IsInGateWay(place, margin: -0.7f)));
    }

    /// <summary>The rails stand on its edge.</summary>
    private static bool IsWellOnTrack(Vector3 place) =>
        Enumerable.Range(0, 24).Select(i => i * MathF.Tau / 24)
            .All(turn => CoursePlan.FromTrack(place + new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * 2) == 0);
}
