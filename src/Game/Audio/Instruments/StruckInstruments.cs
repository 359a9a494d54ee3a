using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Percussion: a felt piano, wooden bars, bells, drums and cymbals.</summary>
internal static class StruckInstruments
{
    /// <summary>A piano with felt between hammers and strings. Its strings are stiff, so upper tones lie a little high.</summary>
    public static Instrument FeltPiano { get; } = (key, seconds, force) =>
    {
        double hertz = Pitch.Hertz(key), length = seconds + 0.5;
        var tones = new List<Mode>();
        for (int number = 1; number <= 14 && number * hertz < 6000; number++)
        {
            double stretched = number * hertz * Math.Sqrt(1 + 0.0004 * number * number);
            double level = Math.Exp(-number * hertz / (500 + 1500 * force)) / Math.Sqrt(number);
            double ring = 13 * Math.Sqrt(220 / hertz) / (1 + 0.3 * number);
            tones.Add(new Mode(stretched * 0.9997, ring, level));
            tones.Add(new Mode(stretched * 1.0004, ring * 0.7, level * 0.8));
        }
        var sound = Modes.Strike(length, [.. tones]).Times(0.28 * force);
        return sound.Plus(Modes.Strike(0.1, new Mode(95, 0.07), new Mode(240, 0.04, 0.5)), gain: 0.05 * force)
            .Shaped((0, 0), (0.004, 1), (seconds, 1), (length, 0));
    };

    public static Instrument Marimba { get; } = (key, _, force) =>
    {
        double hertz = Pitch.Hertz(key), ring = 1.1 * Math.Sqrt(260 / hertz);
        return Modes.Strike(ring, new Mode(hertz, ring), new Mode(hertz * 3.93, ring * 0.25, 0.3 * force), new Mode(hertz * 9.2, ring * 0.08, 0.15 * force))
            .Times(0.5 * force).Shaped((0, 0), (0.0015, 1), (ring * 0.9, 1), (ring, 0));
    };

    /// <summary>A brass bell of the kind that hangs at a stable door.</summary>
    public static Instrument Bell { get; } = (key, seconds, force) =>
    {
        double hertz = Pitch.Hertz(key);
        return Modes.Strike(seconds, new(hertz * 0.5, seconds, 0.35), new(hertz, seconds * 0.9, 0.8), new(hertz * 1.19, seconds * 0.7, 0.4),
            new(hertz * 1.5, seconds * 0.5, 0.25), new(hertz * 2, seconds * 0.55, 0.7), new(hertz * 2.74, seconds * 0.3, 0.3),
            new(hertz * 3.76, seconds * 0.2, 0.25), new(hertz * 5.1, seconds * 0.12, 0.2))
            .Times(0.25 * force).Shaped((0, 0), (0.001, 1), (seconds * 0.85, 1), (seconds, 0));
    };

    public static Instrument Timpani { get; } = (key, _, force) =>
    {
        double hertz = Pitch.Hertz(key);
        return Modes.Strike(1.6, new(hertz, 1.5), new(hertz * 1.5, 1.1, 0.7), new(hertz * 1.99, 0.8, 0.5),
                new(hertz * 2.44, 0.5, 0.35), new(hertz * 0.85, 0.2, 0.6), new(hertz * 4.1, 0.08, 0.5))
            .Times(0.4 * force).Shaped((0, 0), (0.003, 1), (1.4, 1), (1.6, 0));
    };

    public static float[] BassDrum(double force)
    {
        var skin = new Soloist((number, _, _) => number == 1 ? 1 : 0).Play(31, 0.35, _ => 1, t => 22 * Math.Exp(-t / 0.022));
        return skin.Times(1.6 * force).Shaped((0, 0), (0.002, 1), (0.08, 0.8), (0.35, 0)).Plus(Modes.Strike(0.03, new Mode(1900, 0.012)), gain: 0.12 * force);
    }

    public static float[] Snare(double force, Random random) =>
        Hiss.White(0.22, random).Through(Filter.BandPass(3300, 0.5), Filter.HighPass(900)).Times(0.8 * force).Decaying(0.2)
            .Plus(Modes.Strike(0.2, new(185, 0.14), new(330, 0.09, 0.7), new(470, 0.05, 0.5)), gain: 0.45 * force)
            .Shaped((0, 0), (0.001, 1), (0.18, 1), (0.22, 0));

    public static float[] HiHat(double force, double ring, Random random) =>
        Hiss.White(ring, random).Through(Filter.HighPass(7500), Filter.Peak(9800, 3, 6)).Times(0.35 * force)
            .Decaying(ring).Shaped((0, 1), (ring * 0.9, 1), (ring, 0));

    public static float[] Cymbal(double force, double ring, Random random) =>
        Hiss.White(ring, random).Through(Filter.HighPass(2800), Filter.Peak(6200, 1.5, 5)).Times(0.3 * force)
            .Decaying(ring).Shaped((0, 0), (0.004, 1), (ring * 0.9, 1), (ring, 0));
}
