namespace Klavern.Engine.Synthesis;

/// <param name="Peak">The highest sample, in decibels below the loudest possible.</param>
/// <param name="Loudness">Of the loudest moment.</param>
/// <param name="Seam">
/// For a loop the step from its last sample to its first, compared with the largest step around it: above 1 it may click.
/// For others how high the first and last samples stand, from 0 to 1.
/// </param>
public readonly record struct ClipMeasures(double Seconds, double Peak, double Loudness, double Seam)
{
    private const int Around = AudioClip.Rate / 50;

    public static ClipMeasures Of(short[] samples, bool loops)
    {
        float[] left = Channel(samples, 0), right = Channel(samples, 1);
        double peak = Math.Max(left.Max(Math.Abs), right.Max(Math.Abs));
        double seam = loops ? Math.Max(LoopStep(left), LoopStep(right)) : Edges(left).Concat(Edges(right)).Max();
        return new ClipMeasures((double)left.Length / AudioClip.Rate, 20 * Math.Log10(peak + 1e-9), Synthesis.Loudness.OfLoudestMoment(left, right), seam);
    }

    /// <summary>0 is the left channel, 1 the right one; from -1 to 1.</summary>
    public static float[] Channel(short[] samples, int channel) =>
        [.. Enumerable.Range(0, samples.Length / 2).Select(i => samples[i * 2 + channel] / 32768f)];

    private static double LoopStep(float[] channel)
    {
        double largest = 1e-4;
        for (int i = 1; i < Around; i++)
            largest = Math.Max(largest, Math.Max(Math.Abs(channel[i] - channel[i - 1]), Math.Abs(channel[^i] - channel[^(i + 1)])));
        return Math.Abs(channel[0] - channel[^1]) / largest;
    }

    private static IEnumerable<double> Edges(float[] channel) => [Math.Abs(channel[0]), Math.Abs(channel[^1])];
}
