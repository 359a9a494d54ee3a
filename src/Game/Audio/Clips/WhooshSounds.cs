using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Whooshes: air around things that move fast.</summary>
internal static class WhooshSounds
{
    public static Tape Zoom() => Pass(0.95, 300, 2400, 0.55, 101);
    public static Tape Tight() => Pass(0.34, 700, 3200, 0.4, 102);

    /// <summary>Something flies past from left to right; its pitch is highest where it is nearest.</summary>
    internal static Tape Pass(double seconds, double low, double high, double nearest, int seed)
    {
        var random = new Random(seed);
        double Nearness(double t) => Math.Exp(-Math.Pow((t / seconds - nearest) / 0.2, 2));
        var tape = new Tape(seconds + 0.1);
        var air = Hiss.Pink(seconds, random).ThroughMovingBand(t => low + (high - low) * Nearness(t), 1.4)
            .Shaped(Nearness).Shaped((0, 0), (0.02, 1), (seconds - 0.05, 1), (seconds, 0));
        float[] left = [.. air], right = [.. air];
        return tape.Add(left.Shaped((0, 1), (seconds, 0.35)), pan: -0.7).Add(right.Shaped((0, 0.35), (seconds, 1)), pan: 0.7)
            .In(new Hall(0.5, 4500, 0.6), 0.2).FadeOut(0.08);
    }
}
