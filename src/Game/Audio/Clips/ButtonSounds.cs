using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of buttons: wood for everything that moves, brass for what counts.</summary>
internal static class ButtonSounds
{
    private static readonly Hall Box = new(0.22, 4500, 0.2);

    /// <summary>A knuckle on an oak board with a brass plate on it.</summary>
    public static Tape Press() => new Tape(0.3).Add(Knock(310, 0.09)).Add(Plate(2350, 0.2), 0.002, 0.16).In(Box, 0.2).FadeOut(0.05);

    public static Tape Tick() => new Tape(0.12).Add(Knock(720, 0.035)).In(Box, 0.12).FadeOut(0.03);

    /// <summary>A cork: the air behind it rises in pitch as it comes free.</summary>
    public static Tape Pop()
    {
        var air = new Soloist((number, _, _) => number == 1 ? 1 : number == 2 ? 0.2 : 0);
        var cork = air.Play(65, 0.13, _ => 0, t => 14 * Math.Min(1, t / 0.05)).Shaped((0, 0), (0.004, 1), (0.03, 0.8), (0.13, 0));
        return new Tape(0.25).Add(cork).Add(Knock(480, 0.04), gain: 0.5).In(Box, 0.2).FadeOut(0.05);
    }

    /// <summary>A wooden lid swings open, and its hinge catches the light.</summary>
    public static Tape Open()
    {
        var random = new Random(11);
        var air = Hiss.Pink(0.28, random).ThroughMovingBand(t => 350 + 2600 * t, 1.2).Shaped((0, 0), (0.12, 1), (0.28, 0));
        return new Tape(0.65).Add(air, gain: 0.45).Add(Knock(260, 0.1), 0.13, 0.8)
            .Add(StruckInstruments.Marimba(74, 1, 0.5), 0.14, 0.5).Add(StruckInstruments.Marimba(81, 1, 0.5), 0.2, 0.4)
            .In(Box, 0.25).FadeOut(0.15);
    }

    public static Tape Message() => new Tape(0.6)
        .Add(StruckInstruments.Marimba(79, 1, 0.6)).Add(StruckInstruments.Marimba(86, 1, 0.5), 0.085, 0.8).In(Box, 0.25).FadeOut(0.2);

    public static Tape Ascending()
    {
        var tape = new Tape(0.9);
        int[] keys = [74, 78, 81, 86];
        for (int i = 0; i < keys.Length; i++) tape.Add(StruckInstruments.Marimba(keys[i], 1, 0.5 + 0.1 * i), 0.075 * i, pan: -0.2 + 0.13 * i);
        return tape.In(Box, 0.25).FadeOut(0.3);
    }

    /// <summary>Two knocks on hollow wood, the second lower: not this way.</summary>
    public static Tape SmallError() => new Tape(0.4)
        .Add(Knock(410, 0.08)).Add(Knock(305, 0.11), 0.11).Add(StruckInstruments.Marimba(62, 1, 0.4), 0.11, 0.6).In(Box, 0.2).FadeOut(0.1);

    public static Tape LargeError()
    {
        var tape = new Tape(1.1);
        foreach (var (at, key) in (ReadOnlySpan<(double, int)>)[(0, 55), (0, 58), (0.2, 48), (0.2, 54)])
            tape.Add(WindInstruments.Horns(0.2)(key, at == 0 ? 0.14 : 0.5, 0.6), at, 0.7);
        return tape.Add(Knock(140, 0.2)).Add(Knock(105, 0.25), 0.2).In(new Hall(0.6, 3000, 0.5), 0.25).FadeOut(0.25);
    }

    internal static float[] Knock(double hertz, double ring) =>
        Modes.Strike(ring * 1.6, new(hertz, ring), new(hertz * 1.62, ring * 0.7, 0.6), new(hertz * 2.57, ring * 0.5, 0.5),
                new(hertz * 4.3, ring * 0.25, 0.35), new(hertz * 6.8, ring * 0.12, 0.25))
            .Times(0.4).Shaped((0, 0), (0.0007, 1), (ring * 1.2, 1), (ring * 1.6, 0));

    internal static float[] Plate(double hertz, double ring) =>
        Modes.Strike(ring, new(hertz, ring), new(hertz * 1.51, ring * 0.8, 0.6), new(hertz * 2.32, ring * 0.5, 0.5), new(hertz * 3.4, ring * 0.3, 0.3))
            .Times(0.4).Shaped((0, 0), (0.0007, 1), (ring * 0.8, 1), (ring, 0));
}
