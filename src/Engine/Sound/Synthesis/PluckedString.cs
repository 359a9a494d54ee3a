namespace Klavern.Engine.Synthesis;

/// <summary>
/// A plucked string as a delay line: a loop of samples that runs round once per swing and loses some of its edge each time, as the wave on a real
/// string does between its two ends.
/// </summary>
public sealed record PluckedString
{
    /// <summary>Seconds until a thousandth of the tone is left, for a string tuned to 220 hertz; lower ones ring longer.</summary>
    public double Sustain { get; init; } = 5;

    /// <summary>How much edge each round takes, from 0 (steel) to 1 (felt).</summary>
    public double Softness { get; init; } = 0.5;

    /// <summary>Where it is plucked: 0.5 is the middle and sounds hollow, small values sound nasal.</summary>
    public double PluckedAt { get; init; } = 0.22;

    /// <summary>Cuts the edge of the pluck itself: a fingertip lies near 2000, a plectrum near 6000.</summary>
    public double PluckHertz { get; init; } = 2400;

    public float[] Play(double hertz, double seconds, double force, Random random)
    {
        double round = AudioClip.Rate / hertz;
        double ring = Sustain * Math.Sqrt(220 / hertz), keeps = Math.Pow(0.001, round / (ring * AudioClip.Rate)), blur = 0.5 * Softness;

        // Blurring two neighbours delays the wave by a part of a sample; an all-pass filter adds what is missing to the whole round.
        int length = (int)(round - blur - 0.1);
        double rest = round - blur - length, allPass = (1 - rest) / (1 + rest);
        var wave = Pluck(length, force, random);
        var sound = new float[(int)(seconds * AudioClip.Rate)];
        double lastWave = 0, lastInput = 0, lastOutput = 0;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            double now = wave[at];
            sound[i] = (float)now;
            double dulled = keeps * ((1 - blur) * now + blur * lastWave);
            lastWave = now;
            lastOutput = allPass * (dulled - lastOutput) + lastInput;
            lastInput = dulled;
            wave[at] = lastOutput;
            if (++at == length) at = 0;
        }
        return sound;
    }

    /// <summary>The shape at the moment of release: rough, evened out by the finger, without the swings that have a knot where it plucks.</summary>
    private double[] Pluck(int length, double force, Random random)
    {
        var rough = Hiss.White((length * 3 + 0.5) / AudioClip.Rate, random).Through(Filter.LowPass(PluckHertz * (0.4 + 0.8 * force)));
        int knot = Math.Max(1, (int)(length * PluckedAt));
        var shape = new double[length];
        for (int i = 0; i < length; i++) shape[i] = rough[length + i] - rough[length + i - knot];
        double middle = shape.Average(), size = Math.Sqrt(shape.Sum(value => (value - middle) * (value - middle)) / length);
        for (int i = 0; i < length; i++) shape[i] = (shape[i] - middle) / size * 0.3 * force;
        return shape;
    }
}
