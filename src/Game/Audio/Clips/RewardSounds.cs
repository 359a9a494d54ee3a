using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of coins, counters and fresh cards.</summary>
internal static class RewardSounds
{
    private static readonly Hall Table = new(0.35, 6000, 0.3);

    public static Tape CoinJumps()
    {
        var air = Hiss.Pink(0.16, new Random(121)).ThroughMovingBand(t => 900 + 14000 * t, 1.5).Shaped((0, 0), (0.05, 1), (0.16, 0));
        return new Tape(0.35).Add(air, gain: 0.6).Add(ButtonSounds.Plate(1850, 0.12), gain: 0.3).In(Table, 0.15).FadeOut(0.08);
    }

    public static Tape CoinLands() =>
        new Tape(0.5).Add(ButtonSounds.Plate(2090, 0.3)).Add(ButtonSounds.Plate(2790, 0.35), 0.055, 0.7, 0.1).Add(ButtonSounds.Knock(420, 0.04), gain: 0.4)
            .In(Table, 0.2).FadeOut(0.15);

    /// <summary>Runs as long as the number on screen.</summary>
    public static Tape CountUp() => Count([62, 64, 66, 69, 71, 74, 76, 78, 81, 83, 86, 88, 90, 93], 98, 0.55);
    public static Tape CountDown() => Count([74, 72, 70, 67, 65, 62, 60, 58, 55, 53, 50], 43, 0.4);

    /// <summary>Foil tears, and what lies in the pack gleams.</summary>
    public static Tape PackOpens()
    {
        var random = new Random(122);
        var tear = Hiss.White(0.42, random).ThroughMovingBand(t => 1800 + 9000 * t, 0.8)
            .Shaped(t => (0.55 + 0.45 * Math.Sin(2 * Math.PI * 55 * t)) * Math.Min(1, t / 0.03) * Math.Max(0, 1 - t / 0.42));
        var foil = Hiss.Crackle(0.5, 500, random).Ringing(new Mode(3400, 0.008), new(5200, 0.006, 0.8), new(7600, 0.004, 0.6));
        var tape = new Tape(1.9).Add(tear, gain: 0.5, pan: -0.1).Add(foil, gain: 0.2, pan: 0.2);
        int[] gleam = [74, 81, 86, 90, 93, 98];
        for (int i = 0; i < gleam.Length; i++) tape.Add(StruckInstruments.Bell(gleam[i], 1.1, 0.4), 0.36 + 0.055 * i, 0.8, -0.5 + 0.2 * i);
        return tape.In(new Hall(1.2, 6500, 0.8), 0.3).FadeOut(0.5);
    }

    private static Tape Count(int[] keys, int last, double force)
    {
        var tape = new Tape(1.8);
        for (int i = 0; i < keys.Length; i++) tape.Add(StruckInstruments.Marimba(keys[i], 1, force), (double)i / keys.Length, 0.7, 0.3 * Math.Sin(i));
        return tape.Add(StruckInstruments.Marimba(last, 1, 0.8), 1, 0.9).Add(StruckInstruments.Bell(last, 0.7, 0.5), 1, 0.35).In(Table, 0.2).FadeOut(0.4);
    }
}
