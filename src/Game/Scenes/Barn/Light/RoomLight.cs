/*
 * Computes the light at a point by casting rays against a list of axis-aligned boxes. Block and
 * Flame fill the lists and return the object for chaining; At then adds the average over a
 * hemisphere of rays, the flames and the sun. It sees only what has been added by then, so the
 * room must be complete before the first call. Light bounces once: a box that is hit returns its
 * fixed Shine, and its own lighting is not computed.
 */
using System.Numerics;

namespace Klavern;

/// <summary>
/// The light baker: the light that reaches a place, gathered once when the barn is made: from the sun, from flames, and from all sides, where walls
/// give back a little and openings let the sky in.
/// </summary>
internal sealed class RoomLight
{
    private const int Rays = 160, SunRays = 12;
    private const float SunBlur = 0.022f;

    /// <summary>
    /// Directions about +Z, each turned some 137.5 degrees from the last. Heights follow a square
    /// root, from about 0.998 down to 0.056, so rays crowd round the normal in proportion to their
    /// cosine. That is why At can take a plain average without weighting by angle.
    /// </summary>
    private static readonly Vector3[] Hemisphere = [.. Enumerable.Range(0, Rays).Select(i =>
    {
        float height = MathF.Sqrt(1 - (i + 0.5f) / Rays), turn = i * 2.39996f, aside = MathF.Sqrt(1 - height * height);
        return new Vector3(aside * MathF.Cos(turn), aside * MathF.Sin(turn), height);
    })];

    private readonly List<Block> _blocks = [];
    private readonly List<Flame> _flames = [];

    /// <summary>The light from a direction in which nothing stands, such as the sky's.</summary>
    public required Func<Vector3, Vector3> Beyond { get; init; }

    public Vector3 TowardsSun { get; init; } = Vector3.UnitY;
    public Vector3 SunLight { get; init; }

    /// <param name="shine">What it sends back into the room.</param>
    public RoomLight Block(Vector3 corner, Vector3 opposite, Vector3 shine)
    {
        _blocks.Add(new Block(Vector3.Min(corner, opposite), Vector3.Max(corner, opposite), shine));
        return this;
    }

    public RoomLight Flame(Vector3 place, Vector3 light)
    {
        _flames.Add(new Flame(place, light));
        return this;
    }

    public Vector3 At(Vector3 place, Vector3 normal)
    {
        // Starts off the surface; otherwise rays would at once hit the block that the place lies
        // on. The normal must have length 1.
        var from = place + normal * 0.06f;
        // A steep normal is crossed with X instead of Y, because the cross product of parallel
        // vectors is zero and cannot be normalized.
        var side = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) > 0.8f ? Vector3.UnitX : Vector3.UnitY));
        var other = Vector3.Cross(normal, side);

        var light = Vector3.Zero;
        foreach (var ray in Hemisphere) light += From(from, side * ray.X + other * ray.Y + normal * ray.Z);
        light /= Rays;
        foreach (var flame in _flames) light += FlameAt(flame, from, normal);
        return light + SunAt(from, normal);
    }

    private Vector3 SunAt(Vector3 from, Vector3 normal)
    {
        float facing = Vector3.Dot(normal, TowardsSun);
        if (facing <= 0 || SunLight == Vector3.Zero) return Vector3.Zero;
        int open = 0;
        for (int i = 0; i < SunRays; i++)
        {
            // Takes every 13th ray as a small offset, which spreads the sun into a disc and
            // softens shadow edges: with 9 of 12 rays open, three quarters of the sunlight
            // arrives.
            var ray = Hemisphere[i * (Rays / SunRays)];
            if (!IsBlocked(from, Vector3.Normalize(TowardsSun + new Vector3(ray.X, ray.Y, ray.X - ray.Y) * SunBlur), float.MaxValue)) open++;
        }
        return SunLight * facing * open / SunRays;
    }

    private Vector3 FlameAt(Flame flame, Vector3 from, Vector3 normal)
    {
        var way = flame.Place - from;
        float distance = way.Length();
        var direction = way / distance;
        // Lets light wrap round: a surface turned slightly away, down to a cosine of -0.25, still
        // gets some.
        float facing = Vector3.Dot(normal, direction) * 0.8f + 0.2f;
        if (facing <= 0 || IsBlocked(from, direction, distance)) return Vector3.Zero;
        return flame.Light * facing / (1 + 0.35f * distance * distance);
    }

    private Vector3 From(Vector3 from, Vector3 direction)
    {
        float nearest = float.MaxValue;
        var shine = Vector3.Zero;
        foreach (var block in _blocks)
        {
            // Skips misses, which are -1, and blocks behind the nearest one so far.
            if (block.Hit(from, direction) is not (> 0 and var distance) || distance >= nearest) continue;
            nearest = distance;
            shine = block.Shine;
        }
        return nearest == float.MaxValue ? Beyond(direction) : shine;
    }

    private bool IsBlocked(Vector3 from, Vector3 direction, float upTo)
    {
        foreach (var block in _blocks)
            if (block.Hit(from, direction) is > 0 and var distance && distance < upTo) return true;
        return false;
    }
}

internal readonly record struct Flame(Vector3 Place, Vector3 Light);

internal readonly record struct Block(Vector3 Min, Vector3 Max, Vector3 Shine)
{
    /// <summary>How far away a ray meets the block, or -1.</summary>
    public float Hit(Vector3 from, Vector3 direction)
    {
        // Distances to the two planes of each axis. A zero component of the direction gives
        // infinities, which rule the block out or leave that axis without effect. The next line
        // sorts them, since a negative direction meets Max first.
        Vector3 a = (Min - from) / direction, b = (Max - from) / direction;
        Vector3 low = Vector3.Min(a, b), high = Vector3.Max(a, b);
        float enter = MathF.Max(low.X, MathF.Max(low.Y, low.Z)), leave = MathF.Min(high.X, MathF.Min(high.Y, high.Z));
        // Inside a block, enter is negative, so the tiny positive distance still counts as a hit.
        return leave < enter || leave <= 0 ? -1 : MathF.Max(enter, 1e-4f);
    }
}
