/*
 * Shapes the tone of a sound with a second-order recursive filter. A factory method turns a
 * frequency, a resonance and sometimes a gain into coefficients, and Run then applies them to the
 * samples in place. The state left by one run starts the next, so a long sound can be filtered in
 * consecutive pieces, but unrelated sounds or channels must not share an instance.
 */
namespace Klavern.Engine.Synthesis;

/// <summary>A biquad filter. It remembers the last samples, so every sound needs a new one.</summary>
public sealed class Filter
{
    private readonly double _a0, _a1, _a2, _b1, _b2;
    private double _first, _second;

    /// <summary>
    /// The a values weigh the input and the b values the earlier output. Dividing by b0 here spares
    /// Run a division per sample.
    /// </summary>
    private Filter(double a0, double a1, double a2, double b0, double b1, double b2) =>
        (_a0, _a1, _a2, _b1, _b2) = (a0 / b0, a1 / b0, a2 / b0, b1 / b0, b2 / b0);

    /// <summary>
    /// At hertz itself the level is multiplied by the resonance: 0.707 leaves it about 3 decibels
    /// down, and values above 1 raise a bump there.
    /// </summary>
    public static Filter LowPass(double hertz, double resonance = 0.707)
    {
        var (cos, alpha) = Turn(hertz, resonance);
        return new Filter((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter HighPass(double hertz, double resonance = 0.707)
    {
        var (cos, alpha) = Turn(hertz, resonance);
        return new Filter((1 + cos) / 2, -(1 + cos), (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>Leaves the middle of the band as loud as it was; the higher the resonance, the narrower.</summary>
    public static Filter BandPass(double hertz, double resonance = 1)
    {
        var (cos, alpha) = Turn(hertz, resonance);
        return new Filter(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    }

    public static Filter Peak(double hertz, double resonance, double decibels)
    {
        var (cos, alpha) = Turn(hertz, resonance);
        // The gain multiplies alpha above and divides it below, so it counts twice at the middle.
        // Hence 40 instead of 20: 6 decibels give 1.41, and its square is about 2.
        double gain = Math.Pow(10, decibels / 40);
        return new Filter(1 + alpha * gain, -2 * cos, 1 - alpha * gain, 1 + alpha / gain, -2 * cos, 1 - alpha / gain);
    }

    public static Filter HighShelf(double hertz, double decibels, double resonance = 0.707)
    {
        var (cos, alpha) = Turn(hertz, resonance);
        double gain = Math.Pow(10, decibels / 40), slope = 2 * Math.Sqrt(gain) * alpha;
        // The lowest pitches keep their level and the highest are multiplied by gain squared, the
        // full decibels; negative ones cut.
        return new Filter(
            gain * (gain + 1 + (gain - 1) * cos + slope), -2 * gain * (gain - 1 + (gain + 1) * cos), gain * (gain + 1 + (gain - 1) * cos - slope),
            gain + 1 - (gain - 1) * cos + slope, 2 * (gain - 1 - (gain + 1) * cos), gain + 1 - (gain - 1) * cos - slope);
    }

    public void Run(Span<float> sound)
    {
        double first = _first, second = _second;
        for (int i = 0; i < sound.Length; i++)
        {
            double input = sound[i], output = _a0 * input + first;
            // The order matters: first needs the second of the previous sample, so second may
            // change only afterwards.
            first = _a1 * input - _b1 * output + second;
            second = _a2 * input - _b2 * output;
            sound[i] = (float)output;
        }
        (_first, _second) = (first, second);
    }

    private static (double Cos, double Alpha) Turn(double hertz, double resonance)
    {
        // Capped just below half the sample rate, so that the sine, and with it alpha, stays above
        // zero for higher frequencies too.
        double angle = 2 * Math.PI * Math.Min(hertz, 0.48 * AudioClip.Rate) / AudioClip.Rate;
        return (Math.Cos(angle), Math.Sin(angle) / (2 * resonance));
    }
}
