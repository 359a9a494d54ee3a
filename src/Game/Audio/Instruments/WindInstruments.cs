using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Trumpets, horns and a wooden flute.</summary>
internal static class WindInstruments
{
    private static readonly Soloist TrumpetPlayer = new(Brass), FlutePlayer = new(Flute);
    private static readonly Ensemble TrumpetSection = new(Brass, 0.62, spread: 0.1), HornSection = new(Horn, 0.55, spread: 0.12);

    /// <summary>The tongue's push, a moment to find the pitch, brighter as it grows, and a slow tremble on long notes.</summary>
    public static Instrument Trumpet { get; } = (key, seconds, force) =>
    {
        double end = Math.Max(0.05, seconds - 0.03);
        double Breath(double t) =>
            t < 0.03 ? t / 0.03
            : t < 0.09 ? 1 - 0.2 * (t - 0.03) / 0.06
            : t < end ? 0.8 + 0.12 * Math.Min(1, (t - 0.09) / 0.6)
            : Math.Max(0, 0.9 * (1 - (t - end) / 0.09));
        return TrumpetPlayer.Play(key, end + 0.1, t => force * (0.25 + 0.75 * Breath(t)), t => -0.5 * Math.Exp(-t / 0.018) + Tremble(t, 0.45, 5.2, 0.09))
            .Shaped(t => force * Breath(t));
    };

    public static Instrument Trumpets(double place) => (key, seconds, force) => Section(TrumpetSection, key, seconds, force, place);
    public static Instrument Horns(double place) => (key, seconds, force) => Section(HornSection, key, seconds, force, place);

    public static Instrument WoodenFlute(int seed)
    {
        var random = new Random(seed);
        return (key, seconds, force) =>
        {
            double length = seconds + 0.12;
            var breath = Hiss.White(length, random).Through(Filter.BandPass(Pitch.Hertz(key) * 2, 1.2));
            return FlutePlayer.Play(key, length, t => force * Math.Min(1, 0.4 + t), t => -0.25 * Math.Exp(-t / 0.03) + Tremble(t, 0.4, 4.8, 0.13))
                .Plus(breath, gain: 0.05)
                .Shaped((0, 0), (0.07, force), (0.25, force * 0.9), (seconds, force * 0.8), (length, 0));
        };
    }

    private static float[] Section(Ensemble players, int key, double seconds, double force, double place)
    {
        double end = Math.Max(0.06, seconds - 0.02);
        return players.Play(key, end + 0.14, (place + key * 0.37) % 1).Shaped((0, 0), (0.03, force), (0.12, force * 0.8), (end, force * 0.85), (end + 0.14, 0));
    }

    private static double Tremble(double t, double from, double perSecond, double keys) =>
        keys * Math.Clamp((t - from) / 0.4, 0, 1) * Math.Sin(2 * Math.PI * perSecond * t);

    /// <summary>A hard push opens the whole spectrum; played softly, only the lowest overtones are left.</summary>
    private static double Brass(int number, double hertz, double force) =>
        hertz / (hertz + 450) / (1 + Math.Pow(hertz / (900 + 2600 * force * force), 2.6));

    private static double Horn(int number, double hertz, double force) =>
        hertz / (hertz + 180) / (1 + Math.Pow(hertz / (420 + 1000 * force), 2.8));

    private static double Flute(int number, double hertz, double force) => number switch
    {
        1 => 1,
        2 => 0.12 + 0.3 * force,
        3 => 0.05 + 0.12 * force,
        4 => 0.05 * force,
        5 => 0.03 * force,
        _ => 0,
    };
}
