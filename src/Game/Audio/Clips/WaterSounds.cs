using Klavern.Engine.Synthesis;

namespace Klavern;

/// <summary>The sounds of a swimming horse: slow strokes, bubbles, and its breath above the water.</summary>
internal static class WaterSounds
{
    private static readonly Soloist Air = new((number, _, _) => number == 1 ? 1 : 0);

    public static Tape Training()
    {
        var random = new Random(81);
        var tape = new Tape(7.2);
        double stroke = 2 / Gallop.StridesPerSecond;
        for (int i = 0; i < 8; i++)
        {
            double at = 0.05 + i * stroke;
            AddSplash(tape, at, 0.9, -0.3, random);
            AddSplash(tape, at + stroke * 0.45, 0.7, 0.3, random);
            tape.Add(HoofSounds.Breath(0.38, random), at + stroke * 0.62, 0.5);
        }
        return tape.In(new Hall(0.8, 3500, 0.8), 0.2).FadeOut(1.4);
    }

    private static void AddSplash(Tape tape, double at, double gain, double pan, Random random)
    {
        var water = Hiss.Pink(0.5, random).ThroughMovingBand(t => 2600 - 3600 * t, 0.7).Shaped((0, 0), (0.06, 1), (0.2, 0.45), (0.5, 0));
        tape.Add(water, at, gain * 0.55, pan);
        for (int i = 0; i < 16; i++)
        {
            double size = random.NextDouble(), length = 0.03 + 0.06 * size, rise = 5 + 6 * random.NextDouble();
            var bubble = Air.Play(90 - 22 * size, length, _ => 0, t => rise * t / length).Shaped((0, 0), (0.003, 1), (length, 0));
            tape.Add(bubble, at + 0.04 + 0.45 * random.NextDouble(), gain * 0.22 * (0.3 + size), Math.Clamp(pan + random.NextDouble() - 0.5, -1, 1));
        }
    }
}
