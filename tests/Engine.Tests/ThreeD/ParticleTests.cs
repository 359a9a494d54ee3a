/*
 * Steps particle systems by hand with long frames and checks when, where and in which colour
 * particles appear.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class ParticleTests : EngineTest
{
    [Fact]
    public void BurstsGoOffAtTheirTimesInTheColoursOfTheGradient()
    {
        var red = new Color(1, 0, 0);
        var system = Add(new ParticleSystem { Rate = 0, Bursts = [new(0, 100), new(0.25f, 100)], StartGradient = [red, red, Color.White] });
        Frames(2, 0.1);
        // Two frames reach 0.2 s, short of the second burst at 0.25 s; the third passes it.
        Assert.Equal(100, system.Count);
        Frames(1, 0.1);
        Assert.Equal(200, system.Count);
        // The first half of the gradient is plain red, so about 100 of 200 are expected, with wide
        // room for chance.
        Assert.InRange(system.Particles.Count(particle => particle.Color == red), 50, 150);
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(500, false)]
    public void AnEmitterLeavesATrailUnlessItJumps(float step, bool leavesTrail)
    {
        var system = Add(new ParticleSystem { Rate = 100 });
        system.Node.Position = new Vector3(step, 0, 0);
        Frames(1, 0.1);
        // After a step of 5, some particles must lie behind X = 4; after a jump of 500, none
        // behind 499.
        Assert.Equal(leavesTrail, system.Particles.Min(particle => particle.Place.X) < step - 1);
    }

    [Fact]
    public void AMachineThatSleptEmitsNoCloudWhenItWakes()
    {
        var system = Add(new ParticleSystem { Rate = 100 });
        Frames(1, 3600);
        // The full hour would give 360,000 particles.
        Assert.InRange(system.Count, 1, 30);
    }

    private static ParticleSystem Add(ParticleSystem system) => (ParticleSystem)new Node("Particles").AddComponent(system);
}
