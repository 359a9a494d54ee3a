using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of steel and bells of the starting gate, and the barn's old door.</summary>
internal static class GateSounds
{
    private static readonly Hall Track = new(0.9, 3500, 1.1);

    /// <summary>The starter's electric bell, while the doors spring open.</summary>
    public static Tape Bell()
    {
        var tape = new Tape(2.2);
        AddBell(tape, 0, 1);
        return AddClang(tape, 0.02, 0.22, new Random(61)).In(Track, 0.3).FadeOut(0.5);
    }

    public static Tape Close()
    {
        var random = new Random(62);
        var tape = new Tape(1.1).Add(Hiss.Pink(0.16, random).ThroughMovingBand(t => 500 + 3000 * t, 1).Shaped((0, 0), (0.15, 1), (0.16, 0)), gain: 0.3);
        return AddClang(tape, 0.15, 1, random).Add(ButtonSounds.Plate(1700, 0.1), 0.27, 0.5, 0.2).In(Track, 0.25).FadeOut(0.3);
    }

    /// <summary>Bell, doors, and a horse that leaps from standing into its gallop. The camera travels with it.</summary>
    public static Tape Training()
    {
        var random = new Random(63);
        var tape = new Tape(5.4);
        AddBell(tape, 0, 0.6);
        AddClang(tape, 0.02, 0.3, random);
        for (int i = 0; i < 7; i++)
        {
            double at = 0.1 + AfterStrides(i + 0.25), stride = AfterStrides(i + 1.25) - AfterStrides(i + 0.25);
            HoofSounds.AddStride(tape, at, stride, 0.7 + 0.05 * i, 0, random);
            tape.Add(HoofSounds.Breath(0.2, random), at + stride * 0.5, 0.25, 0.1);
        }
        return tape.In(Track, 0.2).FadeOut(1.2);
    }

    /// <summary>Seconds until the horse of the training film has made so many strides. It gathers pace as in the film, and is larger than life.</summary>
    private static double AfterStrides(double strides)
    {
        const double seconds = 10, way = 190, stride = 1.4 * Gallop.StrideLength;
        return seconds * 2 / Math.PI * Math.Acos(1 - strides * stride / way);
    }

    /// <summary>A dry hinge sticks and slips, more slowly as the door comes to rest.</summary>
    public static Tape BarnDoor()
    {
        var random = new Random(64);
        var slips = new float[(int)(1.0 * Engine.AudioClip.Rate)];
        for (double at = 0.02; at < 0.95;)
        {
            slips[(int)(at * Engine.AudioClip.Rate)] = (float)(0.5 + 0.5 * random.NextDouble());
            double speed = Math.Sin(Math.PI * Math.Pow(at, 0.8));
            at += 1 / (45 + 130 * speed) * (0.92 + 0.16 * random.NextDouble());
        }
        var creak = slips.Ringing(new Engine.Synthesis.Mode(410, 0.05), new(760, 0.05, 0.9), new(1240, 0.04, 0.8), new(1930, 0.03, 0.5), new(2900, 0.02, 0.3))
            .Shaped((0, 0), (0.1, 0.7), (0.45, 1), (0.95, 0.15), (1, 0));
        return new Tape(1.5).Add(creak, gain: 0.35, pan: -0.15).Add(ButtonSounds.Knock(95, 0.25), 0.98, 0.9).Add(ButtonSounds.Knock(210, 0.12), 0.985, 0.5)
            .In(new Hall(0.8, 3000, 0.8), 0.3).FadeOut(0.3);
    }

    /// <summary>A small hammer that damps each stroke with the next, until the current is cut.</summary>
    private static void AddBell(Tape tape, double at, double gain)
    {
        const int strokes = 16;
        var random = new Random(65);
        float[] strike = StruckInstruments.Bell(86, 0.11, 0.8), last = StruckInstruments.Bell(86, 1.1, 0.8);
        for (int i = 0; i < strokes; i++)
            tape.Add(i == strokes - 1 ? last : strike, at + i * 0.06 + random.NextDouble() * 0.003, gain * (0.5 + 0.15 * random.NextDouble()), 0.15);
    }

    private static Tape AddClang(Tape tape, double at, double gain, Random random)
    {
        for (int door = 0; door < 4; door++)
        {
            double tuned = 0.92 + 0.16 * random.NextDouble();
            var steel = Modes.Strike(0.7, new(190 * tuned, 0.25), new(415 * tuned, 0.5, 0.8), new(873 * tuned, 0.45, 0.6),
                new(1340 * tuned, 0.35, 0.5), new(2130 * tuned, 0.25, 0.4), new(3370 * tuned, 0.16, 0.3));
            tape.Add(steel.Shaped((0, 0), (0.001, 1), (0.6, 1), (0.7, 0)), at + door * 0.013, gain * 0.3, -0.6 + 0.4 * door);
        }
        return tape.Add(ButtonSounds.Knock(88, 0.2), at, gain * 0.8);
    }
}
