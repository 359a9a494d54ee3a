using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sound of good news in a stable: the door's bell, and a horse that answers.</summary>
internal static class NeighSound
{
    private static readonly Soloist Voice = new((number, hertz, force) => Math.Pow(number, -0.35) * Math.Exp(-hertz / 3800));
    private static readonly Soloist Whistle = new((number, hertz, force) => number == 1 ? 1 : number == 2 ? 0.25 : number == 3 ? 0.08 : 0);

    public static Tape WithBell() => new Tape(2.4)
        .Add(StruckInstruments.Bell(83, 1.5, 0.7), gain: 0.85, pan: -0.2).Add(Call(), 0.22, 0.9, 0.1).In(new Hall(1, 3500, 0.8), 0.25).FadeOut(0.4);

    /// <summary>
    /// A horse has two voices at once: a rough low one, and a whistle in its larynx that sets in first. Both fall in waves that grow wider, and end as a
    /// flutter of the lips.
    /// </summary>
    private static float[] Call()
    {
        const double seconds = 1.7;
        var random = new Random(91);
        double Rise(double t) => t < 0.18 ? t / 0.18 : 1 - Math.Pow((t - 0.18) / (seconds - 0.18), 1.3);
        double Wave(double t) => Math.Sin(2 * Math.PI * (9.5 * t - 1.2 * t * t));
        double Swing(double t) => Math.Min(1.6, 2.2 * t) * Wave(t);
        var voice = Voice.Play(57, seconds, t => 0.8, t => 10 * Rise(t) + Swing(t) + 0.5 * Math.Sin(2 * Math.PI * 61 * t));
        voice.Plus(Hiss.White(seconds, random).Through(Filter.BandPass(2100, 0.6)), gain: 0.16);
        voice.Shaped(t => Math.Min(1, t / 0.2) * (1 + 0.35 * Math.Sin(2 * Math.PI * 97 * t)));
        var whistle = Whistle.Play(82, seconds, _ => 0.8, t => 8 * Rise(t) + 0.8 * Swing(t))
            .Shaped(t => Math.Min(1, t / 0.04) * Math.Pow(Math.Max(0, 1 - t / seconds), 1.2));
        var call = new Vowel(820, 1500, 2700).Speak(voice).Times(1.5).Plus(voice, gain: 0.3).Plus(whistle, gain: 0.35).Driven(1.8)
            .Shaped(t => (0.7 + 0.3 * Wave(t + 0.02)) * Math.Min(1, t / 0.04) * Math.Pow(Math.Max(0, 1 - t / seconds), 0.6));
        var lips = Hiss.Pink(0.4, random).Through(Filter.BandPass(600, 0.9))
            .Shaped(t => Math.Max(0, Math.Sin(2 * Math.PI * 24 * t)) * Math.Sin(Math.PI * t / 0.4));
        return call.Plus(lips, seconds - 0.42, 0.5);
    }
}
