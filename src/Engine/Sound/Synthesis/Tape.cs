namespace Klavern.Engine.Synthesis;

/// <summary>
/// A stereo recording on which sounds are laid. The tape of a loop is glued to a ring: what rings on at its end is heard
/// at its beginning, so there is no seam.
/// </summary>
public sealed class Tape(double seconds, bool loops = false)
{
    private const double HighestPeak = 0.89;

    public float[] Left { get; private set; } = new float[(int)Math.Round(seconds * AudioClip.Rate)];
    public float[] Right { get; private set; } = new float[(int)Math.Round(seconds * AudioClip.Rate)];
    public bool Loops { get; } = loops;
    public double Seconds => (double)Left.Length / AudioClip.Rate;

    /// <param name="sound">One channel.</param>
    /// <param name="at">In seconds.</param>
    /// <param name="gain">1 leaves it as it is.</param>
    /// <param name="pan">From -1 (left) to 1 (right).</param>
    public Tape Add(ReadOnlySpan<float> sound, double at = 0, double gain = 1, double pan = 0)
    {
        double angle = (pan + 1) * Math.PI / 4;
        Lay(Left, sound, at, gain * Math.Cos(angle));
        Lay(Right, sound, at, gain * Math.Sin(angle));
        return this;
    }

    public Tape Add(Tape other, double at = 0, double gain = 1)
    {
        Lay(Left, other.Left, at, gain);
        Lay(Right, other.Right, at, gain);
        return this;
    }

    /// <param name="filter">Makes a new one for each channel.</param>
    public Tape Through(Func<Filter> filter)
    {
        foreach (float[] channel in (ReadOnlySpan<float[]>)[Left, Right])
        {
            var both = filter();
            if (Loops) both.Run([.. channel]);
            both.Run(channel);
        }
        return this;
    }

    /// <summary>Adds reverb: the answer of a room.</summary>
    public Tape In(Hall hall, double amount = 0.3)
    {
        int lead = Loops ? (int)(hall.Seconds * AudioClip.Rate) : 0;
        var (left, right) = hall.Answer(WithLead(Left, lead), WithLead(Right, lead));
        Lay(Left, left.AsSpan(lead), 0, amount);
        Lay(Right, right.AsSpan(lead), 0, amount);
        return this;
    }

    /// <summary>Ends softly, whatever still sounds.</summary>
    public Tape FadeOut(double seconds)
    {
        double start = Seconds - seconds;
        (double, double)[] points = [(0, 1), (start, 1), (Seconds, 0)];
        Left.Shaped(points);
        Right.Shaped(points);
        return this;
    }

    /// <summary>Brings the loudest moment to a loudness, or less if its peaks would not fit.</summary>
    public Tape Levelled(double loudness) => LevelledFrom(Loudness.OfLoudestMoment(Left, Right), loudness);

    /// <summary>Brings a whole piece of music to a loudness, measured over its full length.</summary>
    public Tape LevelledAsWhole(double loudness) => LevelledFrom(Loudness.OfWhole(Left, Right), loudness);

    private Tape LevelledFrom(double now, double loudness)
    {
        double gain = Math.Pow(10, (loudness - now) / 20), peak = Math.Max(Peak(Left), Peak(Right));
        gain = Math.Min(gain, HighestPeak / peak);
        Left.Times(gain);
        Right.Times(gain);
        return this;
    }

    public short[] ToSamples()
    {
        var samples = new short[Left.Length * 2];
        for (int i = 0; i < Left.Length; i++)
        {
            samples[i * 2] = (short)Math.Round(Math.Clamp(Left[i], -1, 1) * short.MaxValue);
            samples[i * 2 + 1] = (short)Math.Round(Math.Clamp(Right[i], -1, 1) * short.MaxValue);
        }
        return samples;
    }

    private static double Peak(float[] channel) => Math.Max(1e-9, channel.Max(Math.Abs));

    /// <summary>The ring's end once more in front of its beginning, for what needs to hear the past.</summary>
    private static float[] WithLead(float[] channel, int lead)
    {
        var longer = new float[lead + channel.Length];
        for (int i = 0; i < lead; i++) longer[i] = channel[channel.Length - 1 - (lead - 1 - i) % channel.Length];
        channel.CopyTo(longer, lead);
        return longer;
    }

    private void Lay(float[] channel, ReadOnlySpan<float> sound, double at, double gain)
    {
        int place = (int)Math.Round(at * AudioClip.Rate);
        if (Loops) place = (place % channel.Length + channel.Length) % channel.Length;
        int from = Math.Max(0, -place);
        while (from < sound.Length)
        {
            int start = place + from;
            if (Loops) start %= channel.Length;
            if (start >= channel.Length) return;
            int count = Math.Min(sound.Length - from, channel.Length - start);
            var target = channel.AsSpan(start, count);
            var part = sound.Slice(from, count);
            for (int i = 0; i < target.Length; i++) target[i] += part[i] * (float)gain;
            from += count;
        }
    }
}
