using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A stall's side towards the aisle: boards and bars, and a door with a number plate. Axes as in <see cref="StallMaker"/>.</summary>
internal static class StallFront
{
    private const float Half = BarnPlan.StallWidth / 2, DoorHalf = 1.7f, Rail = 2.7f, Top = StallMaker.BarsTop, Thick = 0.24f;

    /// <summary>The light of a stall's front: the stall's own, with the aisle's lamps before it.</summary>
    public static RoomLight Light() => StallMaker.Light().Flame(new Vector3(-6, 7, 0), new Vector3(4.5f, 4, 3.2f));

    public static Carpentry Build()
    {
        var wood = new Carpentry(8, longestPiece: 3);
        wood.Box(new(-0.1f, Top, -Half), new(Thick + 0.1f, Top + 0.34f, Half), Tones.Oak, Stuff.Wood);
        foreach (int side in (int[])[-1, 1])
        {
            wood.Box(new(-0.16f, 0, side * (Half - 0.26f)), new(0.4f, BarnPlan.LoftHeight, side * Half), Tones.Timber, Stuff.Wood);
            wood.Box(new(-0.08f, 0, side * DoorHalf), new(Thick + 0.08f, Top, side * (DoorHalf + 0.28f)), Tones.Oak, Stuff.Wood);
            AddPanel(wood, new(Thick / 2, 0, side * (DoorHalf + 0.28f)), new(0, 0, side * (Half - DoorHalf - 0.54f)), Rail);
            AddPanel(wood, new(0.4f, 0, side * (Half - 0.13f)), new(StallMaker.PartitionFront - 0.7f, 0, 0), StallMaker.KickHeight);
        }
        AddDoor(wood);
        return wood.At(new(-0.2f, 4.6f, -DoorHalf - 0.14f), 0, Props.Halter);
    }

    /// <summary>A copy of the front with the number plate of a stall.</summary>
    public static BakedMesh Numbered(BakedMesh front, int stall)
    {
        MeshVertex[] vertices = [.. front.Vertices];
        foreach (ref var vertex in vertices.AsSpan())
            if ((int)(vertex.Uv.X * Strip.Count) == Strip.NamePlate) vertex.Uv.Y += stall / (float)Strip.Plates;
        return front with { Vertices = vertices };
    }

    private static void AddPanel(Carpentry wood, Vector3 foot, Vector3 along, float height)
    {
        var depth = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY)) * Thick;
        wood.Boards(foot - depth * 0.3f, new(0, height, 0), along, depth * 0.6f, 0.5f, Tones.Kickboard);
        wood.Board(foot - depth / 2 + new Vector3(0, height, 0), along, new(0, 0.22f, 0), depth, Tones.Oak);
        int bars = (int)(along.Length() / 0.4f);
        for (int i = 0; i < bars; i++)
        {
            var at = foot + along * (i + 0.5f) / bars;
            wood.Rod(at with { Y = height }, at with { Y = Top }, 0.04f, Tones.Iron, 4);
        }
    }

    /// <summary>The stall's door. Its bars dip in the middle, for the horse to look out.</summary>
    private static void AddDoor(Carpentry wood)
    {
        const float edge = DoorHalf - 0.04f, face = -0.07f;
        wood.Boards(new(0.02f, 0.15f, -edge), new(0, Rail, 0), new(0, 0, 2 * edge), new(0.16f, 0, 0), 0.5f, Tones.Kickboard);
        foreach (float y in (float[])[0.15f, Rail - 0.3f]) wood.Box(new(face, y, -edge), new(Thick, y + 0.52f, edge), Tones.Oak, Stuff.Wood);
        foreach (int side in (int[])[-1, 1])
            wood.Board(new(face + 0.02f + 0.01f * side, 0.6f, side * edge), new(0, Rail - 1.1f, -side * 2 * edge), new(0, 0.3f, 0), new(0.1f, 0, 0), Tones.Oak);
        wood.Cord(12, Yoke, 0.06f, Tones.Iron);
        for (int i = 1; i < 9; i++) wood.Rod(Yoke(i / 9f) with { Y = Rail }, Yoke(i / 9f), 0.04f, Tones.Iron, 4);

        wood.Plate(new(face - 0.02f, Rail - 0.26f, 0.22f * Strip.PlateShape), new(0, 0, -0.44f * Strip.PlateShape),
            new(0, 0.44f, 0), -Vector3.UnitX, Tones.Brass * 0.8f);
        wood.Box(new(face - 0.08f, Rail - 0.1f, edge - 0.45f), new(face, Rail, edge + 0.25f), Tones.Iron);

        static Vector3 Yoke(float t) => new(Thick / 2, Top - 2.2f * MathF.Pow(MathF.Sin(t * MathF.PI), 2), (t * 2 - 1) * edge);
    }
}
