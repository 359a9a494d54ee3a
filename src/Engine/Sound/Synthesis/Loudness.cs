namespace Klavern.Engine.Synthesis;

/// <summary>How loud people find a sound, in decibels below the loudest possible tone. Low rumble counts less than what lies where the ear is keen.</summary>
public static class Loudness
{
    private const double Moment = 0.4;

    /// <summary>What is this much quieter than the loudest possible tone, or than the rest of a piece, is a rest to the ear.</summary>
    private const double Silence = 1e-7, RestShare = 0.1;

    /// <summary>The loudest 0.4 seconds. A click is shorter than that, so it counts as quieter than a tone of the same height.</summary>
    public static double OfLoudestMoment(ReadOnlySpan<float> left, ReadOnlySpan<float> right) => Decibels(Moments(left, right).Max());

    /// <summary>The loudness of a whole piece of music, without its rests.</summary>
    public static double OfWhole(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        double[] heard = [.. Moments(left, right).Where(moment => moment > Silence)];
        if (heard.Length == 0) return Decibels(0);
        double rest = heard.Average() * RestShare;
        return Decibels(heard.Where(moment => moment > rest).Average());
    }

    private static double Decibels(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);

    /// <summary>The mean energy of each 0.4 seconds, a new one every 0.1 seconds.</summary>
    private static double[] Moments(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        int step = (int)(Moment / 4 * AudioClip.Rate);
        double[] energy = [.. Energies(left, step).Zip(Energies(right, step), (a, b) => a + b)];
        return [.. energy.Select((_, i) => energy.Skip(i).Take(4).Sum() / (step * 4))];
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
