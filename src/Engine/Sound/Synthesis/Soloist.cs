using System.Collections.Concurrent;

namespace Klavern.Engine.Synthesis;

/// <summary>One player of a wind or bowed instrument, whose tone brightens with force and whose pitch may bend.</summary>
public sealed class Soloist(Overtones overtones)
{
    private const int WaveLength = 1024, Forces = 9, MostOvertones = 60, SamplesPerStep = 32;
    private readonly ConcurrentDictionary<int, float[][]> _waves = new();

    /// <summary>A tone, as loud at every force: shape the loudness afterwards.</summary>
    /// <param name="key">The pitch's number on a keyboard.</param>
    /// <param name="force">From 0 to 1, by the second.</param>
    /// <param name="bend">In keys, by the second.</param>
    public float[] Play(double key, double seconds, Func<double, double> force, Func<double, double>? bend = null)
    {
        var waves = _waves.GetOrAdd((int)Math.Round(key), MakeWaves);
        var sound = new float[(int)(seconds * AudioClip.Rate)];
        double place = 0, step = 0, mix = 0;
        float[] softer = waves[0], harder = waves[0];
        for (int i = 0; i < sound.Length; i++)
        {
            if (i % SamplesPerStep == 0)
            {
                double time = (double)i / AudioClip.Rate, level = Math.Clamp(force(time), 0, 1) * (Forces - 1);
                int below = Math.Min((int)level, Forces - 2);
                (softer, harder, mix) = (waves[below], waves[below + 1], level - below);
                step = Pitch.Hertz(key + (bend?.Invoke(time) ?? 0)) * WaveLength / AudioClip.Rate;
            }
            int at = (int)place;
            double part = place - at, from = softer[at] + (harder[at] - softer[at]) * mix, to = softer[at + 1] + (harder[at + 1] - softer[at + 1]) * mix;
            sound[i] = (float)(from + (to - from) * part);
            place += step;
            while (place >= WaveLength) place -= WaveLength;
        }
        return sound;
    }

    /// <summary>One swing of the tone for each force. Every overtone starts at its own point, which keeps the wave flat and mixing them safe.</summary>
    private float[][] MakeWaves(int key)
    {
        double hertz = Pitch.Hertz(key);
        int count = (int)Math.Clamp(16000 / hertz, 1, MostOvertones);
        var waves = new float[Forces][];
        for (int force = 0; force < Forces; force++)
        {
            var wave = waves[force] = new float[WaveLength + 1];
            double energy = 0;
            for (int number = 1; number <= count; number++)
            {
                double level = overtones(number, number * hertz, (double)force / (Forces - 1)), start = number * number * 0.7;
                energy += level * level;
                if (level < 1e-5) continue;
                for (int i = 0; i <= WaveLength; i++) wave[i] += (float)(level * Math.Sin(2 * Math.PI * number * i / WaveLength + start));
            }
            wave.Times(0.4 / Math.Sqrt(energy));
        }
        return waves;
    }
}
