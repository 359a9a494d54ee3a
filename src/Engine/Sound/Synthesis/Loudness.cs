namespace Klavern.Engine.Synthesis;

/// <summary>How loud people find a sound, in decibels below the loudest possible tone. Low rumble counts less than what lies where the ear is keen.</summary>
public static class Loudness
{
    private const double Moment = 0.4;

    /// <summary>The loudest 0.4 seconds. A click is shorter than that, so it counts as quieter than a tone of the same height.</summary>
    public static double OfLoudestMoment(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        int step = (int)(Moment / 4 * AudioClip.Rate);
        double[] energy = [.. Energies(left, step).Zip(Energies(right, step), (a, b) => a + b)];
        double loudest = 0;
        for (int i = 0; i < energy.Length; i++) loudest = Math.Max(loudest, energy.Skip(i).Take(4).Sum());
        return -0.691 + 10 * Math.Log10(loudest / (step * 4) + 1e-12);
    }

    private static double[] Energies(ReadOnlySpan<float> channel, int step)
    {
        float[] heard = [.. channel];
        heard.Through(Filter.HighShelf(1500, 4), Filter.HighPass(38, 0.5));
        var energies = new double[heard.Length / step + 1];
        for (int i = 0; i < heard.Length; i++) energies[i / step] += heard[i] * heard[i];
        return energies;
    }
}
