namespace Klavern.Engine.Synthesis;

/// <summary>Envelopes and effects: steps from a raw tone to a finished sound. Each changes the samples it is given and returns them.</summary>
public static class Shaping
{
    private const int StepsBetweenCurvePoints = 32;

    public static float[] Times(this float[] sound, double gain)
    {
        float factor = (float)gain;
        for (int i = 0; i < sound.Length; i++) sound[i] *= factor;
        return sound;
    }

    public static float[] Plus(this float[] sound, ReadOnlySpan<float> other, double at = 0, double gain = 1)
    {
        int start = (int)(at * AudioClip.Rate);
        for (int i = Math.Max(0, -start); i < other.Length && start + i < sound.Length; i++) sound[start + i] += other[i] * (float)gain;
        return sound;
    }

    /// <summary>Gives it a loudness over time, straight from point to point; the last level holds.</summary>
    public static float[] Shaped(this float[] sound, params ReadOnlySpan<(double Second, double Level)> points)
    {
        for (int i = 0; i < points.Length; i++)
        {
            int from = (int)(points[i].Second * AudioClip.Rate);
            int to = i + 1 < points.Length ? (int)(points[i + 1].Second * AudioClip.Rate) : sound.Length;
            double level = points[i].Level, slope = i + 1 < points.Length ? (points[i + 1].Level - level) / Math.Max(1, to - from) : 0;
            for (int at = from; at < Math.Min(to, sound.Length); at++) sound[at] *= (float)(level + slope * (at - from));
        }
        return sound;
    }

    /// <summary>The same by a formula of the time in seconds.</summary>
    public static float[] Shaped(this float[] sound, Func<double, double> level)
    {
        double from = level(0);
        for (int start = 0; start < sound.Length; start += StepsBetweenCurvePoints)
        {
            double to = level((double)(start + StepsBetweenCurvePoints) / AudioClip.Rate), step = (to - from) / StepsBetweenCurvePoints;
            int end = Math.Min(start + StepsBetweenCurvePoints, sound.Length);
            for (int i = start; i < end; i++) sound[i] *= (float)(from + step * (i - start));
            from = to;
        }
        return sound;
    }

    /// <summary>Dies away: after that many seconds a thousandth is left.</summary>
    public static float[] Decaying(this float[] sound, double seconds)
    {
        double level = 1, fall = Math.Pow(0.001, 1 / (seconds * AudioClip.Rate));
        for (int i = 0; i < sound.Length; i++, level *= fall) sound[i] *= (float)level;
        return sound;
    }

    public static float[] Through(this float[] sound, params ReadOnlySpan<Filter> filters)
    {
        foreach (var filter in filters) filter.Run(sound);
        return sound;
    }

    /// <summary>Leaves only a band that moves; its middle is a formula of the time in seconds.</summary>
    public static float[] ThroughMovingBand(this float[] sound, Func<double, double> hertz, double resonance = 1)
    {
        double low = 0, band = 0, g = 0, k = 1 / resonance, scale = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            if (i % StepsBetweenCurvePoints == 0)
            {
                g = Math.Tan(Math.PI * Math.Min(hertz((double)i / AudioClip.Rate), 0.45 * AudioClip.Rate) / AudioClip.Rate);
                scale = 1 / (1 + g * (g + k));
            }
            double middle = scale * (band + g * (sound[i] - low));
            double bottom = low + g * middle;
            band = 2 * middle - band;
            low = 2 * bottom - low;
            sound[i] = (float)(k * middle);
        }
        return sound;
    }

    /// <summary>Overdrives it: quiet parts become louder, peaks round.</summary>
    public static float[] Driven(this float[] sound, double drive)
    {
        for (int i = 0; i < sound.Length; i++) sound[i] = MathF.Tanh(sound[i] * (float)drive);
        return sound;
    }
}
