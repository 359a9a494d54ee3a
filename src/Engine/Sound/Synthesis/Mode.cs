namespace Klavern.Engine.Synthesis;

/// <summary>One way in which a struck body swings: its pitch, and after how many seconds a thousandth of it is left.</summary>
public readonly record struct Mode(double Hertz, double Seconds, double Level = 1);

/// <summary>Modal synthesis of wood, metal and skins: bodies known by the way they ring.</summary>
public static class Modes
{
    public static float[] Strike(double seconds, params ReadOnlySpan<Mode> modes)
    {
        var blow = new float[(int)(seconds * AudioClip.Rate)];
        blow[0] = 1;
        return blow.Ringing(modes);
    }

    /// <summary>Lets a struck body ring: what it makes of a sound that shakes it.</summary>
    public static float[] Ringing(this ReadOnlySpan<float> blow, params ReadOnlySpan<Mode> modes)
    {
        var sound = new float[blow.Length];
        foreach (var mode in modes)
        {
            if (mode.Hertz >= 0.48 * AudioClip.Rate) continue;
            double fall = Math.Pow(0.001, 1 / (mode.Seconds * AudioClip.Rate)), angle = 2 * Math.PI * mode.Hertz / AudioClip.Rate;
            double turn = 2 * fall * Math.Cos(angle), loss = fall * fall, push = Math.Sin(angle) * mode.Level;
            double last = 0, before = 0;
            for (int i = 0; i < sound.Length; i++)
            {
                double now = push * blow[i] + turn * last - loss * before;
                sound[i] += (float)now;
                (before, last) = (last, now);
            }
        }
        return sound;
    }

    public static float[] Ringing(this float[] blow, params ReadOnlySpan<Mode> modes) => ((ReadOnlySpan<float>)blow).Ringing(modes);
}
