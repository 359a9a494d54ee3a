using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The last furlongs as a distant horn loudspeaker gives them: all voice, no words, and the stand answers.</summary>
internal static class CommentarySound
{
    private const double WinnerPasses = 5.1;

    public static Tape Finish()
    {
        var random = new Random(41);
        double Excitement(double t) => t < WinnerPasses ? 0.35 + 0.65 * Math.Pow(t / WinnerPasses, 1.5) : Math.Max(0.3, 1 - (t - WinnerPasses) / 5);
        var voice = WordlessSpeech.Talk(10.8, 47, 1, Excitement, random).Times(2.2).Driven(1.8)
            .Through(Filter.HighPass(480), Filter.HighPass(480), Filter.Peak(1300, 2, 7), Filter.Peak(2300, 3, 4), Filter.LowPass(3100), Filter.LowPass(3600));
        var tape = new Tape(11.4);
        tape.Add(voice, 0.1, 0.55, -0.15).Add(voice, 0.33, 0.2, 0.6).Add(voice, 0.52, 0.1, -0.8);
        var stand = new Tape(11.4);
        CrowdSounds.AddRoar(stand, 2.4, 8.6, 0.7, random);
        return tape.Add(stand.Through(() => Filter.HighPass(200)).Through(() => Filter.LowPass(3500)), gain: 0.32)
            .In(new Hall(1.8, 2600, 1.6), 0.35).FadeOut(1.2);
    }
}
