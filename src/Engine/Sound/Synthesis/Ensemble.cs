using System.Collections.Concurrent;
using System.Numerics;

namespace Klavern.Engine.Synthesis;

/// <summary>
/// Synthesises many players of one part. No two hold quite the same pitch, so each overtone is a narrow band instead of a line, and the bands widen
/// upwards.
/// </summary>
/// <param name="overtones">The single instrument.</param>
/// <param name="force">How hard all of them play, from 0 to 1.</param>
/// <param name="spread">How far their pitches lie apart, in keys.</param>
public sealed class Ensemble(Overtones overtones, double force, double spread = 0.25)
{
    private const int WaveLength = 1 << 17;
    private readonly ConcurrentDictionary<int, float[]> _waves = new();

    /// <param name="from">Where in the endless tone to begin, from 0 to 1: two different places make a wide stereo sound.</param>
    public float[] Play(int key, double seconds, double from)
    {
        var wave = _waves.GetOrAdd(key, MakeWave);
        var sound = new float[(int)(seconds * AudioClip.Rate)];
        int start = (int)(from * WaveLength);
        for (int i = 0; i < sound.Length; i++) sound[i] = wave[(start + i) & (WaveLength - 1)];
        return sound;
    }

    private float[] MakeWave(int key)
    {
        double hertz = Pitch.Hertz(key);
        var random = new Random(key);
        var levels = new double[WaveLength / 2];
        for (int number = 1; number * hertz < 16000; number++)
        {
            double middle = number * hertz / AudioClip.Rate * WaveLength;
            double width = Math.Max(1, middle * (Math.Pow(2, spread / 12) - 1) / 2), level = overtones(number, number * hertz, force) / Math.Sqrt(width);
            if (level < 1e-6) continue;
            for (int i = (int)(middle - 3 * width); i <= middle + 3 * width && i < levels.Length; i++)
                if (i > 0) levels[i] += level * Math.Exp(-(i - middle) * (i - middle) / (2 * width * width));
        }
        var values = new Complex[WaveLength];
        double energy = 0;
        for (int i = 1; i < levels.Length; i++)
        {
            if (levels[i] == 0) continue;
            energy += levels[i] * levels[i];
            values[i] = Complex.FromPolarCoordinates(levels[i], random.NextDouble() * 2 * Math.PI);
        }
        Fourier.Transform(values);
        double scale = 0.3 / Math.Sqrt(energy);
        return Array.ConvertAll(values, value => (float)(value.Real * scale));
    }
}
