using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>Rain on the track and on the stand's roof.</summary>
internal static class RainSound
{
    public static Tape Rain()
    {
        const double seconds = 14;
        var random = new Random(71);
        var curtain = Noise().Through(() => Filter.HighPass(700)).Through(() => Filter.HighShelf(2500, -9)).Through(() => Filter.LowPass(9000));
        var far = Noise().Through(() => Filter.LowPass(420)).Through(() => Filter.HighPass(90));
        var tape = new Tape(seconds, loops: true).Add(curtain, gain: 0.22).Add(far, gain: 0.5);
        for (int i = 0; i < 2600; i++)
        {
            double hertz = 900 + 4200 * Math.Pow(random.NextDouble(), 2), size = Math.Pow(random.NextDouble(), 4);
            var drop = Modes.Strike(0.02, new(hertz, 0.014), new(hertz * 1.7, 0.008, 0.6)).Shaped((0, 1), (0.015, 1), (0.02, 0));
            tape.Add(drop, random.NextDouble() * seconds, 0.05 + 0.5 * size, random.NextDouble() * 2 - 1);
        }
        return tape;

        Tape Noise() => new Tape(seconds, loops: true).Add(Hiss.White(seconds, random), pan: -1).Add(Hiss.White(seconds, random), pan: 1);
    }
}
