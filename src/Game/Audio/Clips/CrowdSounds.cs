using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of the grandstand: talk of many people, and the roar that runs through them.</summary>
internal static class CrowdSounds
{
    private static readonly Hall Grandstand = new(1.6, 2800, 1.3);

    /// <summary>Waiting for the start. The murmur swells and sinks once in a round.</summary>
    public static Tape Waiting()
    {
        const double seconds = 18;
        var random = new Random(31);
        var people = new Tape(seconds, loops: true);
        for (int i = 0; i < 14; i++)
        {
            bool isMan = i % 2 == 0;
            var talk = WordlessSpeech.Talk(7, (isMan ? 44 : 55) + random.Next(6), isMan ? 1 : 0.85, _ => 0.15 + 0.3 * random.NextDouble(), random);
            for (int copy = 0; copy < 9; copy++)
            {
                double at = random.NextDouble() * seconds, swell = 0.75 + 0.25 * Math.Sin(2 * Math.PI * at / seconds);
                people.Add(talk, at, swell * (0.25 + 0.75 * Math.Pow(random.NextDouble(), 3)), random.NextDouble() * 2 - 1);
            }
        }
        for (int i = 0; i < 9; i++)
        {
            var shout = WordlessSpeech.Shout(58 + random.Next(12), 0.5 + 0.5 * random.NextDouble(), 0.9, random);
            people.Add(shout, random.NextDouble() * seconds, 0.5, random.NextDouble() * 1.6 - 0.8);
        }
        return people.Through(() => Filter.HighPass(160)).Through(() => Filter.LowPass(2600)).In(Grandstand, 0.7);
    }

    /// <summary>A swell of shouts and clapping hands that takes four seconds to settle.</summary>
    public static Tape Cheer()
    {
        var tape = new Tape(5.6);
        AddRoar(tape, 0, 5.2, 1, new Random(32));
        return tape.Through(() => Filter.HighPass(180)).Through(() => Filter.LowPass(5200)).In(Grandstand, 0.5).FadeOut(1.5);
    }

    internal static void AddRoar(Tape tape, double at, double seconds, double gain, Random random)
    {
        double Swell(double t) => t < 0.16 ? t / 0.16 : Math.Pow(Math.Max(0, 1 - (t - 0.16) / 0.84), 1.3);
        for (int i = 0; i < 110; i++)
        {
            bool isMan = random.Next(2) == 0;
            double moment = Math.Pow(random.NextDouble(), 1.4) * 0.8, length = 0.5 + 0.9 * random.NextDouble();
            var shout = WordlessSpeech.Shout((isMan ? 55 : 65) + random.Next(8), length, isMan ? 1 : 0.85, random);
            tape.Add(shout, at + moment * seconds, gain * 0.4 * (0.25 + Swell(moment)) * (0.3 + 0.7 * random.NextDouble()), random.NextDouble() * 2 - 1);
        }
        for (int hands = 0; hands < 45; hands++)
        {
            var clap = Hiss.White(0.03, random).Through(Filter.BandPass(900 + 1300 * random.NextDouble(), 1.6)).Decaying(0.035);
            double pace = 0.17 + 0.07 * random.NextDouble(), pan = random.NextDouble() * 2 - 1, nearness = 0.2 + random.NextDouble();
            for (double t = 0.4 * random.NextDouble(); t < seconds; t += pace * (0.95 + 0.1 * random.NextDouble()))
                tape.Add(clap, at + t, gain * 0.3 * nearness * Swell(Math.Min(1, t / seconds)), pan);
        }
        foreach (double side in (ReadOnlySpan<double>)[-1, 1])
            tape.Add(Hiss.Pink(seconds, random).Through(Filter.BandPass(950, 0.7)).Shaped(t => Swell(t / seconds)), at, gain * 0.8, side);
    }
}
