using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sound of good news in a stable: the door's bell, and a horse that answers.</summary>
internal static class NeighSound
{
    private static readonly Soloist Voice = new((number, hertz, force) => Math.Pow(number, -0.9) * Math.Exp(-hertz / 4200));

    public static Tape WithBell() => new Tape(2.1)
        .Add(StruckInstruments.Bell(83, 1.5, 0.7), gain: 0.85, pan: -0.2).Add(Call(), 0.22, 0.9, 0.1).In(new Hall(1, 3500, 0.8), 0.25).FadeOut(0.4);

    /// <summary>It leaps up, then falls in waves that grow wider, and ends as a flutter of the lips.</summary>
    private static float[] Call()
    {
        const double seconds = 1.45;
        var random = new Random(91);
        double Fall(double t) => t < 0.16 ? 74 + 9 * t / 0.16 : 83 - 15 * Math.Pow((t - 0.16) / (seconds - 0.16), 1.2);
        double Wave(double t) => Math.Sin(2 * Math.PI * (10.5 * t - 1.6 * t * t));
        var voice = Voice.Play(76, seconds, t => 0.8, t => Fall(t) - 76 + Math.Min(1.3, 2 * t) * Wave(t));
        voice.Plus(Hiss.White(seconds, random).Through(Filter.BandPass(2100, 0.8)), gain: 0.22);
        var call = new Vowel(950, 1750, 3100).Speak(voice).Times(0.8).Plus(voice, gain: 0.4).Driven(2.2)
            .Shaped(t => (0.72 + 0.28 * Wave(t + 0.02)) * Math.Min(1, t / 0.05) * Math.Pow(Math.Max(0, 1 - t / seconds), 0.7));
        var lips = Hiss.Pink(0.4, random).Through(Filter.BandPass(600, 0.9))
            .Shaped(t => Math.Max(0, Math.Sin(2 * Math.PI * 24 * t)) * Math.Sin(Math.PI * t / 0.4));
        return call.Plus(lips, seconds - 0.42, 0.5);
    }
}
