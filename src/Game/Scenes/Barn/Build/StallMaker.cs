using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// One stall, which stands in the barn twelve times. X leads from the aisle to the back wall; the player, who looks along
/// it, has -Z on his right.
/// </summary>
internal static class StallMaker
{
    private const float Depth = BarnPlan.StallDepth, Half = BarnPlan.StallWidth / 2, Loft = BarnPlan.LoftHeight;

    /// <summary>The height of the dark boards along the walls. They end below the horse's belly, so that a black coat stands against limewash, too.</summary>
    public const float KickHeight = 2.3f;

    public const float BarsTop = 5.6f, PartitionFront = 2.3f;

    /// <summary>The window's corners. It is over the horse's back: the head needs a calm wall behind it.</summary>
    public static readonly Vector3 WindowMin = new(Depth, 4.9f, -0.7f), WindowMax = new(Depth + 0.5f, 6.9f, 2.1f);

    /// <summary>The sun stands behind the window and shines into the stall, to the player's left.</summary>
    public static readonly Vector3 TowardsSun = Vector3.Normalize(new Vector3(1, 1.0f, -0.36f));

    public static readonly Vector3 Lantern = new(Depth - 0.75f, 6.4f, -1.6f);

    public static RoomLight Light()
    {
        Vector3 wall = new(0.22f, 0.20f, 0.15f), floor = new(0.42f, 0.32f, 0.17f);
        var light = new RoomLight { Beyond = Beyond, TowardsSun = TowardsSun, SunLight = new Vector3(1.5f, 1.3f, 0.95f) };
        light.Block(new(-30, -1, -60), new(Depth, 0, 60), floor);
        light.Block(new(-0.5f, Loft, -60), new(Depth, Loft + 1, 60), wall * 0.55f);
        for (int stall = -1; stall <= 1; stall++)
        {
            float z = stall * BarnPlan.StallWidth;
            light.Block(new(Depth, 0, z - Half), new(Depth + 0.5f, WindowMin.Y, z + Half), wall);
            light.Block(new(Depth, WindowMax.Y, z - Half), new(Depth + 0.5f, Loft, z + Half), wall);
            light.Block(new(Depth, WindowMin.Y, z - Half), new(Depth + 0.5f, WindowMax.Y, z + WindowMin.Z), wall);
            light.Block(new(Depth, WindowMin.Y, z + WindowMax.Z), new(Depth + 0.5f, WindowMax.Y, z + Half), wall);
        }
        foreach (float side in (float[])[-Half, Half]) light.Block(new(PartitionFront, 0, side - 0.12f), new(Depth, KickHeight, side + 0.12f), wall);
        light.Flame(new Vector3(BarnPlan.HorseInStall, 4.6f, 0.3f), new Vector3(2.2f, 2.0f, 1.7f)); // a pool of light around the horse
        return light.Flame(Lantern - new Vector3(0.3f, 0, 0), new Vector3(1.7f, 1.0f, 0.4f));
    }

    public static Carpentry Build()
    {
        var wood = new Carpentry(7);
        AddBackWall(wood);
        AddWindow(wood);
        AddPartition(wood, Half);
        AddLoft(wood);
        AddLantern(wood);
        return wood;
    }

    private static Vector3 Beyond(Vector3 direction)
    {
        if (direction.X > 0) return direction.Y > 0.02f ? new Vector3(2.5f, 2.7f, 3.0f) : new Vector3(0.9f, 1.0f, 0.5f);
        float up = Math.Clamp(direction.Y * 1.4f, 0, 1);
        return Vector3.Lerp(new(0.36f, 0.32f, 0.26f), new(0.95f, 0.88f, 0.78f), up);
    }

    private static void AddBackWall(Carpentry wood)
    {
        Vector3 inwards = new(-0.12f, 0, 0), across = new(0, 0, 2 * Half);
        wood.Boards(new(Depth, 0, -Half), across, new(0, KickHeight, 0), inwards * 2, 0.58f, Tones.Kickboard);
        wood.Board(new(Depth, KickHeight, -Half), across, new(0, 0.28f, 0), inwards * 3, Tones.Timber);
        Upright(-Half, WindowMin.Z, KickHeight + 0.28f, Loft);
        Upright(WindowMax.Z, Half, KickHeight + 0.28f, Loft);
        Upright(WindowMin.Z, WindowMax.Z, KickHeight + 0.28f, WindowMin.Y);
        Upright(WindowMin.Z, WindowMax.Z, WindowMax.Y, Loft);

        void Upright(float from, float to, float bottom, float top) =>
            wood.Boards(new(Depth, bottom, from), new(0, top - bottom, 0), new(0, 0, to - from), inwards, 0.68f, Tones.Limewash);
    }

    /// <summary>The painted wall outside, with the window's shutters.</summary>
    public static void AddOuterWall(Carpentry wood)
    {
        Upright(-Half, WindowMin.Z, 0, Loft);
        Upright(WindowMax.Z, Half, 0, Loft);
        Upright(WindowMin.Z, WindowMax.Z, 0, WindowMin.Y);
        Upright(WindowMin.Z, WindowMax.Z, WindowMax.Y, Loft);
        float outside = Depth + 0.46f;
        foreach (float z in (float[])[WindowMin.Z - 1.55f, WindowMax.Z + 0.15f])
            wood.Boards(new(outside, WindowMin.Y - 0.1f, z), new(0, WindowMax.Y - WindowMin.Y + 0.2f, 0), new(0, 0, 1.4f), new(0.12f, 0, 0), 0.6f, Tones.Trim);
        wood.Box(new(outside, WindowMin.Y - 0.4f, WindowMin.Z - 0.2f), new(outside + 0.35f, WindowMin.Y - 0.1f, WindowMax.Z + 0.2f), Tones.White);

        void Upright(float from, float to, float bottom, float top) =>
            wood.Boards(new(Depth + 0.01f, bottom, from), new(0, top - bottom, 0), new(0, 0, to - from), new(0.45f, 0, 0), 1.0f, Tones.Paint);
    }

    /// <summary>Light that falls through the window, seen in the dust, and the lantern's glow.</summary>
    public static Mesh Shine()
    {
        var shine = new MeshBuilder();
        const int sheets = 7;
        for (int i = 0; i < sheets; i++)
        {
            float height = float.Lerp(WindowMin.Y, WindowMax.Y, (i + 0.5f) / sheets);
            var fall = -TowardsSun * (height / TowardsSun.Y);
            Vector3 left = new(Depth - 0.35f, height, WindowMax.Z), right = left with { Z = WindowMin.Z };
            shine.Paint = new Color(1, 0.88f, 0.66f, 0.035f);
            shine.Quad(left + fall, right + fall, right, left, Vector2.Zero, new Vector2(0.5f, 1));
        }
        shine.Paint = new Color(1, 0.68f, 0.30f, 0.36f);
        var (at, size) = (Lantern with { X = Lantern.X - 0.5f }, 2.1f);
        Vector3 up = new(0, size, 0), aside = new(0, 0, size);
        shine.Quad(at - up + aside, at - up - aside, at + up - aside, at + up + aside, new Vector2(0.5f, 0), Vector2.One);
        return shine.Build("Shine");
    }

    private static void AddWindow(Carpentry wood)
    {
        const float post = 0.2f;
        Vector3 min = WindowMin with { X = Depth - 0.3f }, max = WindowMax;
        float depth = max.X - min.X;
        Beam(min.Y - post, min.Y, min.Z - post, max.Z + post, 0.22f);
        Beam(max.Y, max.Y + post, min.Z - post, max.Z + post, 0);
        Beam(min.Y, max.Y, min.Z - post, min.Z, 0);
        Beam(min.Y, max.Y, max.Z, max.Z + post, 0);
        float height = (min.Y + max.Y) / 2;
        foreach (float z in (float[])[float.Lerp(min.Z, max.Z, 1 / 3f), float.Lerp(min.Z, max.Z, 2 / 3f)])
            wood.Box(new(Depth + 0.1f, min.Y, z - 0.045f), new(Depth + 0.25f, max.Y, z + 0.045f), Tones.Timber, Stuff.Wood);
        wood.Box(new(Depth + 0.12f, height - 0.045f, min.Z), new(Depth + 0.23f, height + 0.045f, max.Z), Tones.Timber, Stuff.Wood);

        void Beam(float bottom, float top, float from, float to, float sill) =>
            wood.Box(new(min.X - sill, bottom, from), new(min.X + depth, top, to), Tones.Timber * 1.1f, Stuff.Wood);
    }

    /// <summary>Boards below, bars above, so that horses see each other. The next stall brings the other side.</summary>
    private static void AddPartition(Carpentry wood, float z)
    {
        float length = Depth - PartitionFront;
        wood.Boards(new(PartitionFront, 0, z - 0.12f), new(length, 0, 0), new(0, KickHeight, 0), new(0, 0, 0.24f), 0.58f, Tones.Kickboard);
        wood.Box(new(PartitionFront, KickHeight, z - 0.2f), new(Depth, KickHeight + 0.22f, z + 0.2f), Tones.Timber, Stuff.Wood);
        wood.Box(new(PartitionFront, BarsTop, z - 0.15f), new(Depth, BarsTop + 0.2f, z + 0.15f), Tones.Timber, Stuff.Wood);
        for (float x = PartitionFront + 0.5f; x < Depth - 0.2f; x += 0.52f) wood.Rod(new(x, KickHeight + 0.2f, z), new(x, BarsTop, z), 0.04f, Tones.Iron, 5);
        wood.Box(new(PartitionFront - 0.3f, 0, z - 0.2f), new(PartitionFront + 0.06f, Loft, z + 0.2f), Tones.Timber, Stuff.Wood);
    }

    private static void AddLoft(Carpentry wood)
    {
        wood.Boards(new(0, Loft, -Half), new(Depth, 0, 0), new(0, 0, 2 * Half), new(0, -0.15f, 0), 0.9f, Tones.Timber, Stuff.Wood);
        foreach (float x in (float[])[0.1f, 4.4f]) wood.Box(new(x, Loft - 0.8f, -Half), new(x + 0.5f, Loft - 0.1f, Half), Tones.Timber, Stuff.Wood);
    }

    private static void AddLantern(Carpentry wood)
    {
        var at = Lantern;
        wood.Rod(new(Depth, at.Y + 0.95f, at.Z), new(at.X, at.Y + 0.95f, at.Z), 0.05f, Tones.Iron);
        wood.Rod(at + new Vector3(0, 0.6f, 0), at + new Vector3(0, 0.95f, 0), 0.03f, Tones.Iron, 5);
        wood.Cone(at + new Vector3(0, 0.34f, 0), at + new Vector3(0, 0.62f, 0), 0.34f, 0.10f, Tones.Iron, 9, isClosed: true);
        wood.Cone(at - new Vector3(0, 0.42f, 0), at - new Vector3(0, 0.30f, 0), 0.30f, 0.26f, Tones.Iron, 9, isClosed: true);
        wood.Rod(at - new Vector3(0, 0.3f, 0), at + new Vector3(0, 0.34f, 0), 0.2f, Tones.Flame, 9);
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 4);
            var post = new Vector3(cos, 0, sin) * 0.25f;
            wood.Rod(at + post - new Vector3(0, 0.3f, 0), at + post + new Vector3(0, 0.36f, 0), 0.025f, Tones.Iron, 4);
        }
    }
}
