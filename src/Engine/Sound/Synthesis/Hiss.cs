namespace Klavern.Engine.Synthesis;

/// <summary>Noise, the raw material of wind, water, breath and cloth.</summary>
public static class Hiss
{
    public static float[] White(double seconds, Random random)
    {
        var sound = new float[(int)(seconds * AudioClip.Rate)];
        for (int i = 0; i < sound.Length; i++) sound[i] = random.NextSingle() * 2 - 1;
        return sound;
    }

    /// <summary>Softer: every octave is as loud as the next.</summary>
    public static float[] Pink(double seconds, Random random)
    {
        var sound = White(seconds, random);
        float slow = 0, middle = 0, fast = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float white = sound[i];
            slow = 0.99765f * slow + white * 0.099046f;
            middle = 0.963f * middle + white * 0.2965164f;
            fast = 0.57f * fast + white * 1.0526913f;
            sound[i] = (slow + middle + fast + white * 0.1848f) * 0.25f;
        }
        return sound;
    }

    /// <summary>Single impulses at random moments, as of gravel or crumpled paper.</summary>
    public static float[] Crackle(double seconds, double perSecond, Random random)
    {
        var sound = new float[(int)(seconds * AudioClip.Rate)];
        for (int left = (int)(seconds * perSecond); left > 0; left--)
            sound[random.Next(sound.Length)] += MathF.Pow(random.NextSingle(), 3) * (random.Next(2) * 2 - 1);
        return sound;
    }
}
