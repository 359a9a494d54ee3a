using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// What hangs and stands along the back wall: three kinds of stall, so that neighbours do not look alike. Seen from the aisle,
/// everything is clear of the horse's outline: behind its tail, or below its head.
/// </summary>
internal static class StallThings
{
    private const float Wall = BarnPlan.StallDepth - 0.16f;

    private static readonly Vector3 BucketAt = new(6.6f, 0.03f, -2.5f), NetAt = new(Wall - 0.65f, 5.5f, 3.45f), RugAt = new(Wall - 0.5f, 2.7f, -3.1f);

    /// <summary>The first kind of stall: the rosettes of earlier days.</summary>
    public static Carpentry Lucky()
    {
        var things = new Carpentry(61).At(BucketAt, 0, bucket => Props.Bucket(bucket, Tones.Zinc));
        things.Box(new(Wall - 0.03f, 4.78f, 2.62f), new(Wall + 0.1f, 5.0f, 4.22f), Tones.Timber, Stuff.Wood);
        foreach (var (i, color) in ((Vector3[])[Tones.Claret * 1.3f, Tones.Navy * 1.6f, Tones.Brass * 0.75f]).Index())
            things.At(new(Wall - 0.03f, 4.86f - 0.05f * (i % 2), 3.92f - 0.5f * i), 0, rosette => Props.Rosette(rosette, color));
        return things;
    }

    public static Carpentry Hungry() => new Carpentry(62).At(BucketAt, 30, bucket => Props.Bucket(bucket, Tones.Claret)).At(NetAt, 0, Props.HayNet);

    public static Carpentry Tidy() => new Carpentry(63).At(RugAt, 0, Props.Rug).At(new(Wall - 0.15f, 5.2f, 3.4f), 0, Props.Halter);

    /// <summary>Soft shadows that the things of a kind throw on wall and straw, and the dust on the window.</summary>
    public static Mesh Shades(string kind)
    {
        var shades = new MeshBuilder();
        if (kind == nameof(Tidy)) OnWall(RugAt - new Vector3(0, 1.1f, 0), 1.3f, 1.5f, 0.6f);
        else shades.Shade(BucketAt with { Y = 0.14f }, new(1.3f, 0, 0), new(0, 0, 1.0f), 0.85f);
        if (kind == nameof(Hungry)) OnWall(NetAt - new Vector3(0, 1.5f, 0.2f), 0.95f, 1.25f, 0.6f);
        if (kind == nameof(Lucky)) OnWall(new(0, 4.55f, 3.4f), 1.0f, 0.6f, 0.3f);
        Vector3 window = (StallMaker.WindowMin + StallMaker.WindowMax) / 2, size = StallMaker.WindowMax - StallMaker.WindowMin;
        shades.Shade(window, new(0, size.Y / 2, 0), new(0, 0, size.Z / 2), 0.28f, part: 0.1f);
        return shades.Build("Shades");

        void OnWall(Vector3 at, float halfWidth, float halfHeight, float depth) =>
            shades.Shade(at with { X = Wall - 0.13f }, new(0, halfHeight, 0), new(0, 0, halfWidth), depth);
    }
}
