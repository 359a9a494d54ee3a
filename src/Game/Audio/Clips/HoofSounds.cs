using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Hoofbeats in the rhythm of the gallop that is drawn: four beats, and a rest while the horse flies.</summary>
internal static class HoofSounds
{
    private const double Stride = 1 / Gallop.StridesPerSecond;

    /// <summary>How hard the hoof lands on each of the gallop's four beats: the hind legs push, and over the last foreleg the whole horse vaults.</summary>
    private static readonly double[] Forces = [0.78, 0.88, 0.84, 1];

    /// <summary>The race from the saddle: one horse close by, the field around it. Whole strides, so the rhythm never stumbles.</summary>
    public static Tape Field()
    {
        const int strides = 44;
        var random = new Random(21);
        var field = new Tape(strides * Stride, loops: true);
        foreach (var (pan, others) in (ReadOnlySpan<(double, int)>)[(-0.8, 42), (0.75, 47), (-0.35, 46), (0.4, 43)])
        {
            double stride = strides * Stride / others, late = random.NextDouble() * stride;
            for (int i = 0; i < others; i++) AddStride(field, late + i * stride, stride, 0.35 + 0.12 * Swing(i, others, 2), pan, random);
        }
        var tape = new Tape(field.Seconds, loops: true).Add(field.Through(() => Filter.LowPass(900)), gain: 0.45);
        for (int i = 0; i < strides; i++)
        {
            AddStride(tape, i * Stride, Stride, 1 + 0.12 * Swing(i, strides, 3), 0.15 * Swing(i, strides, 1), random);
            tape.Add(Breath(0.17, random), (i + 0.5) * Stride, 0.16, 0.1);
        }
        return tape.In(new Hall(0.5, 2500, 0.6), 0.12);

        // They draw nearer and fall back, so many times in a round.
        double Swing(int stride, int of, int times) => Math.Sin(2 * Math.PI * times * stride / of);
    }

    /// <summary>Morning work: one horse alone on soft ground, with the camera beside it.</summary>
    public static Tape Training()
    {
        var random = new Random(22);
        var tape = new Tape(7.2);
        for (int i = 0; i < 15; i++)
        {
            AddStride(tape, 0.05 + i * Stride, Stride, 1, 0, random);
            tape.Add(Breath(0.18, random), 0.05 + (i + 0.5) * Stride, 0.3, 0.1);
        }
        return tape.In(new Hall(0.9, 2200, 0.9), 0.15).FadeOut(1.4);
    }

    /// <summary>The air that a galloping horse is pressed to breathe out once in every stride.</summary>
    internal static float[] Breath(double seconds, Random random) =>
        Hiss.Pink(seconds, random).Through(Filter.BandPass(1150, 0.8)).Shaped((0, 0), (seconds * 0.3, 1), (seconds, 0));

    /// <summary>
    /// Adds the four hoofbeats of a stride. No horse is a drum machine: each lands a little early or late, lighter or harder, on other ground.
    /// </summary>
    internal static void AddStride(Tape tape, double at, double stride, double force, double pan, Random random)
    {
        for (int beat = 0; beat < 4; beat++)
        {
            double strength = force * Forces[beat] * (0.8 + 0.35 * random.NextDouble()), early = 0.04 * (random.NextDouble() - 0.5);
            tape.Add(Beat(strength, beat, random), at + (Gallop.Beats[beat] + early) * stride, pan: Math.Clamp(pan + (beat % 2 == 0 ? -0.12 : 0.12), -1, 1));
        }
    }

    /// <summary>A heavy thud, the knock of the hoof's wall, and the turf it throws.</summary>
    private static float[] Beat(double force, int leg, Random random)
    {
        double tuned = (leg < 2 ? 1 : 1.12) * (0.9 + 0.2 * random.NextDouble());
        var thud = Modes.Strike(0.16, new(82 * tuned, 0.11, 0.5), new(148 * tuned, 0.1, 0.75), new(265 * tuned, 0.07, 0.9),
                new(520 * tuned, 0.045, 0.8), new(910 * tuned, 0.025, 0.45))
            .Times(0.6 * force);
        var turf = Hiss.Pink(0.09, random).Through(Filter.BandPass(1500, 0.6)).Shaped((0, 0), (0.006, 1), (0.03, 0.35), (0.09, 0)).Times(0.55 * force * force);
        return thud.Plus(turf).Shaped((0, 0), (0.002, 1), (0.12, 1), (0.16, 0));
    }
}
