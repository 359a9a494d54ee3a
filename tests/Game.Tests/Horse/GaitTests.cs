/*
 * Samples the gallop and the trot at evenly spaced steps and judges them by the tips of the hooves
 * alone. The helpers pose a skeleton at each step, take the four tips from it, and find the steps
 * in which a hoof stands. From these the tests tell whether hooves slip or sink at the speed that
 * belongs to the clip, and in which order they land.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern.Tests;

public class GaitTests
{
    private const int Steps = 400;
    /// <summary>
    /// The tips of a step are stored in this order and looked up by (int)leg, so the values of Leg
    /// have to run from 0 without a gap.
    /// </summary>
    private static readonly Leg[] Legs = Enum.GetValues<Leg>();

    /// <summary>Name, clip, skeleton and metres a second; a foal's strides are as short as its legs.</summary>
    public static IEnumerable<object[]> MovingClips()
    {
        var (adult, foal) = (HorseSkeleton.Adult, FoalShape.Skeleton);
        double gallop = Gallop.StrideLength * Gallop.StridesPerSecond;
        yield return ["horse, right lead", new Gallop(true), adult, gallop];
        yield return ["horse, left lead", new Gallop(false), adult, gallop];
        // The foal's speed shrinks with its size. At the adult's speed its shorter strides would
        // look like slipping hooves.
        yield return ["foal, right lead", new Gallop(true), foal, gallop * new Conformation(foal).Size];
        yield return ["foal, left lead", new Gallop(false), foal, gallop * new Conformation(foal).Size];
        yield return ["horse, trot", new Trot(false), adult, Trot.AdultSpeed];
        yield return ["foal, trot", new Trot(true), foal, Trot.FoalSpeed];
    }

    [Theory]
    [MemberData(nameof(MovingClips))]
    public void PlantedHoovesStayWhereTheyLanded(string name, HorseClip clip, Skeleton skeleton, double speed)
    {
        var toes = Toes(clip, skeleton);
        double step = clip.Length / Steps;
        foreach (var leg in Legs)
        {
            var onTrack = new List<float>();
            // The clip gallops on the spot, so a planted hoof moves backwards; adding the way
            // covered since step 0 gives its place on the track. Step 410 takes the pose of step
            // 10 but the way of 410 steps, or the hoof would seem to jump at the end of the clip.
            foreach (int i in StandingSteps(toes, leg))
                onTrack.Add((float)(toes[i % Steps][(int)leg].Z + i * step * speed));
            // More than 60 steps are asked for, since a hoof that hardly touches the ground would
            // pass the check for slipping too easily.
            Assert.True(onTrack.Count > Steps * 0.15, $"{name}: {leg} stands for {onTrack.Count} of {Steps} steps");
            Assert.True(onTrack.Max() - onTrack.Min() < 0.01, $"{name}: {leg} slips {(onTrack.Max() - onTrack.Min()) * 100:0.0} cm");
        }
        Assert.True(toes.SelectMany(step => step).Min(toe => toe.Y) > -0.01f, "A hoof goes through the ground.");
    }

    [Fact]
    public void TheGallopLandsHindHindForeForeAndThenFlies()
    {
        foreach (bool leadsRight in (bool[])[true, false])
        {
            var toes = Toes(new Gallop(leadsRight), HorseSkeleton.Adult);
            // The shift by 40 steps lets a landing shortly before the end of the clip count as the
            // first of the stride: step 390 sorts as 30, ahead of step 0, which sorts as 40.
            var landings = Legs.OrderBy(leg => (StandingSteps(toes, leg).First() + Steps / 10) % Steps);
            Assert.Equal(leadsRight ? [Leg.HindLeft, Leg.HindRight, Leg.ForeLeft, Leg.ForeRight] : [Leg.HindRight, Leg.HindLeft, Leg.ForeRight, Leg.ForeLeft],
                landings);
            // All four tips have to be over 2 cm high, for 60 to 140 of the 400 steps.
            int flying = toes.Count(step => step.All(toe => toe.Y > 0.02f));
            Assert.InRange(flying, Steps * 0.15, Steps * 0.35);
        }
    }

    /// <summary>The tips of the four hooves at each step of the clip.</summary>
    private static Vector3[][] Toes(HorseClip clip, Skeleton skeleton)
    {
        var build = new Conformation(skeleton);
        var (stance, pose) = (new Stance(), new Pose(skeleton));
        return [.. Enumerable.Range(0, Steps).Select(i =>
        {
            // One stance and one pose serve all steps, so each step starts from a clean stance,
            // and its tips are put into an array before the next step overwrites the pose.
            stance.Reset();
            clip.Pose(stance, build, clip.Length * i / Steps);
            build.Apply(stance, pose);
            return Legs.Select(leg => Toe(pose, leg)).ToArray();
        })];
    }

    private static Vector3 Toe(Pose pose, Leg leg)
    {
        // The hoof is the last bone of its leg: a leg of four bones that began at 10 would end at
        // 13.
        int hoof = leg switch
        {
            Leg.ForeRight => HorseBones.ForeRight + HorseBones.ForeCount - 1,
            Leg.ForeLeft => HorseBones.ForeLeft + HorseBones.ForeCount - 1,
            Leg.HindRight => HorseBones.HindRight + HorseBones.HindCount - 1,
            _ => HorseBones.HindLeft + HorseBones.HindCount - 1,
        };
        return pose.Carry(hoof, pose.Skeleton[hoof].Tail);
    }

    /// <summary>The unbroken run of steps in which the hoof is on the ground; it may go on over the end of the clip.</summary>
    private static IEnumerable<int> StandingSteps(Vector3[][] toes, Leg leg)
    {
        // Adding Steps lets the step before the first be asked for: -1 becomes 399.
        bool IsDown(int i) => toes[(i + Steps) % Steps][(int)leg].Y < 0.0005f;
        // A landing is a step on the ground after one in the air. First throws if the hoof never
        // lands or never lifts.
        int landing = Enumerable.Range(0, Steps).First(i => IsDown(i) && !IsDown(i - 1));
        // The numbers may run past the clip, such as 380 to 439, so callers wrap them before they
        // look up a pose. The run ends at the first lift.
        return Enumerable.Range(landing, Steps).TakeWhile(IsDown);
    }
}
