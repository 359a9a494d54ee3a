using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The secondary motion that never stops, whatever the horse does: breath, ears that listen, the tail that chases flies.</summary>
public static class Liveliness
{
    private const float WakingSeconds = 1;

    /// <param name="time">The horse's own. It begins at rest, so that a still portrait is the same whenever it is taken.</param>
    /// <param name="seed">Keeps neighbours from moving alike.</param>
    public static void Apply(Stance stance, double time, float seed, float effort)
    {
        float ease = (1 - effort) * Curves.Smooth(0, WakingSeconds, (float)time);
        float breath = MathF.Sin((float)(time * 1.5 + seed * 6));
        stance.Move.Y += 0.002f * breath * ease;
        stance[HorseBones.Thorax].X += 0.25f * breath * ease;
        stance[HorseBones.NeckLow].X += 0.5f * breath * ease;

        stance[HorseBones.EarRight] += Ear(time, seed, 1, ease, effort);
        stance[HorseBones.EarLeft] += Ear(time, seed + 0.37f, -1, ease, effort);

        float swish = Burst(time, seed + 0.71f, 7) * ease;
        for (int i = 0; i < 3; i++)
        {
            float angle = MathF.Sin((float)time * 5.5f - i * 0.8f) * swish * (9 + 8 * i) + MathF.Sin((float)time * 1.1f - i * 0.7f + seed * 9) * 3 * ease;
            stance[HorseBones.TailDock + i].Z += angle;
        }
    }

    private static Vector3 Ear(double time, float seed, int side, float ease, float effort)
    {
        float turned = Burst(time, seed, 4.5f) * ease;
        return new Vector3(float.Lerp(2 + 12 * turned, -26, effort), side * 34 * turned, 0);
    }

    /// <summary>0 most of the time, and now and then up to 1 for a moment.</summary>
    private static float Burst(double time, float seed, float every) =>
        Math.Clamp(5 * (PerlinNoise.At((float)(time / every * 2.2), seed * 57) - 0.62f), 0, 1);
}
