namespace Klavern.Engine.Synthesis;

/// <summary>A shape of the mouth, by the three formants.</summary>
public sealed record Vowel(double First, double Second, double Third)
{
    public static readonly Vowel A = new(730, 1150, 2500), E = new(520, 1840, 2480), I = new(290, 2250, 3000), O = new(560, 860, 2400), U = new(320, 870, 2240);
    public static readonly Vowel[] All = [A, E, I, O, U];

    /// <summary>Sends a raw voice through the formants, which make a vowel of it.</summary>
    /// <param name="size">Of the head: 1 is a man, smaller heads sound higher.</param>
    public float[] Speak(ReadOnlySpan<float> voice, double size = 1)
    {
        float[] first = [.. voice], second = [.. voice], third = [.. voice];
        return first.Through(Filter.BandPass(First / size, 7))
            .Plus(second.Through(Filter.BandPass(Second / size, 10)), gain: 0.55)
            .Plus(third.Through(Filter.BandPass(Third / size, 12)), gain: 0.3);
    }
}
