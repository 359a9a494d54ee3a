using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Talk and shouts without words.</summary>
internal static class WordlessSpeech
{
    private static readonly Soloist Throat = new((number, hertz, force) => Math.Pow(number, -1.5 + 0.8 * force) * Math.Exp(-hertz / 6000));

    /// <param name="key">The voice's usual pitch.</param>
    /// <param name="excitement">From 0 to 1, by the second: it lifts pitch, loudness and pace.</param>
    public static float[] Talk(double seconds, double key, double size, Func<double, double> excitement, Random random)
    {
        var talk = new float[(int)(seconds * Engine.AudioClip.Rate)];
        int left = 0;
        for (double at = 0; at < seconds - 0.3;)
        {
            double heat = excitement(at), length = (0.13 + 0.11 * random.NextDouble()) * (1.15 - 0.35 * heat);
            if (left-- <= 0)
            {
                left = random.Next(5, 14);
                at += (0.12 + 0.4 * random.NextDouble()) * (1.1 - heat);
            }
            double melody = key + 9 * heat + 2.5 * Math.Sin(at * 2.1) + random.NextDouble() * 2.5, slide = -1.5 + 2.5 * random.NextDouble();
            talk.Plus(Syllable(melody, slide, length, size, heat, random), at, 0.5 + 0.5 * heat);
            at += length * 0.95;
        }
        return talk;
    }

    /// <summary>One long call that rises and falls.</summary>
    public static float[] Shout(double key, double seconds, double size, Random random)
    {
        double peak = 2 + 4 * random.NextDouble();
        var voice = Throat.Play(key, seconds, _ => 0.9, t => peak * Math.Sin(Math.PI * Math.Min(1, t / seconds * 1.2)) + 0.25 * Math.Sin(t * 37));
        return Vowel.All[random.Next(4)].Speak(voice, size).Shaped((0, 0), (0.08, 1), (seconds * 0.6, 0.8), (seconds, 0));
    }

    private static float[] Syllable(double key, double slide, double seconds, double size, double heat, Random random)
    {
        var voice = Throat.Play(key, seconds, _ => 0.3 + 0.6 * heat, t => slide * t / seconds);
        double onset = random.Next(3) == 0 ? 0.05 : 0.02;
        var sound = Vowel.All[random.Next(5)].Speak(voice, size).Shaped((0, 0), (onset, 1), (seconds * 0.7, 0.8), (seconds, 0));
        if (random.Next(3) > 0) return sound;
        var consonant = Hiss.White(0.05, random).Through(Filter.BandPass(2500 + 2500 * random.NextDouble(), 1.5)).Shaped((0, 0), (0.01, 1), (0.05, 0));
        return sound.Plus(consonant, gain: 0.12);
    }
}
