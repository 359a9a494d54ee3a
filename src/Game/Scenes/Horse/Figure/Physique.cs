using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's build shows its distance: sprinters are deep and broad, stayers lean and leggy. All share one mesh.</summary>
public static class Physique
{
    private const float MiddleFurlongs = 8, FurlongsToExtreme = 2.5f;

    /// <summary>
    /// The part of the horse that changes: around the saddle, which so stays in place, and down to above the knees, so that the hooves stay on the ground.
    /// </summary>
    private static readonly Ball Trunk = new(new Vector3(0, 1.55f, 0.05f), 1.3f);

    private static readonly Vector3 SprintersGain = new(0.14f, 0.15f, 0);

    /// <summary>Gives the model the build of a horse. One without a known distance keeps the middle build.</summary>
    public static void Apply(SkinnedModel adult, Horse horse)
    {
        float furlongs = horse.FindModule<RacingModule>()?.Distance is { MaxValue: > 0 } distance
            ? (distance.MinValue + distance.MaxValue) / 2f
            : MiddleFurlongs;
        (adult.Swell, adult.SwellBy) = (Trunk, SprintersGain * Math.Clamp((MiddleFurlongs - furlongs) / FurlongsToExtreme, -1, 1));
    }
}
