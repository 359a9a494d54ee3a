using System.Numerics;

namespace Klavern;

/// <summary>The aisle with its roof, and the wide open doors at either end.</summary>
internal static class HallMaker
{
    private const float Side = BarnPlan.HalfAisle, Length = BarnPlan.HallEnd, Rows = BarnPlan.HalfLength;
    private const float Loft = BarnPlan.LoftHeight, Ridge = 19, Eaves = BarnPlan.HalfWidth + 1.5f;
    private const float DoorHalf = 5.5f, DoorHeight = 9;

    /// <summary>The rooms beyond the stalls stand back a little, or they would hide the last horse from the side.</summary>
    private const float RoomSide = Side + 2.7f;

    public static RoomLight Light()
    {
        Vector3 wall = new(0.34f, 0.24f, 0.15f), floor = new(0.40f, 0.32f, 0.24f);
        var light = new RoomLight { Beyond = Beyond };
        light.Block(new(-80, -1, -80), new(80, 0, 80), floor);
        foreach (int side in (int[])[-1, 1])
        {
            light.Block(new(side * Side, Loft, -Length), new(side * BarnPlan.HalfWidth, Loft + 0.3f, Length), wall);
            light.Block(new(side * BarnPlan.HalfWidth, 0, -Length), new(side * (BarnPlan.HalfWidth + 0.5f), Loft, Length), wall);
            float end = side * Length;
            foreach (int way in (int[])[-1, 1])
            {
                // Rooms for hay and tack lie between the stalls and the barn's ends.
                light.Block(new(side * RoomSide, 0, way * Rows), new(side * (RoomSide + 0.3f), Loft, way * Length), wall);
            }
            light.Block(new(-BarnPlan.HalfWidth, 0, end - 0.2f), new(-DoorHalf, Ridge, end + 0.2f), wall);
            light.Block(new(DoorHalf, 0, end - 0.2f), new(BarnPlan.HalfWidth, Ridge, end + 0.2f), wall);
            light.Block(new(-DoorHalf, DoorHeight, end - 0.2f), new(DoorHalf, Ridge, end + 0.2f), wall);
            // The roof is open to the light along its ridge.
            light.Block(new(side * 3, 15, -Length), new(side * Eaves, 15.3f, Length), wall);
        }
        return light;
    }

    public static Carpentry Floor() => new Carpentry().Plane(
        new(-RoomSide, 0.01f, -Length - 5), new(2 * RoomSide, 0, 0), new(0, 0, 2 * Length + 10), Vector3.UnitY, new Vector3(0.94f, 0.91f, 0.88f), 1.2f, 4.6f);

    /// <summary>What the sun sees of the barn.</summary>
    public static Carpentry Shell()
    {
        var wood = new Carpentry(22, longestPiece: 5);
        for (int i = 0; i < BarnPlan.StallsPerSide * 2; i++)
        {
            var (place, turn) = BarnPlan.StallBox(i);
            wood.Frame = Matrix4x4.CreateRotationY(turn.Y * MathF.PI / 180) * Matrix4x4.CreateTranslation(place);
            StallMaker.AddOuterWall(wood);
        }
        wood.Frame = Matrix4x4.Identity;
        foreach (int side in (int[])[-1, 1])
            foreach (int way in (int[])[-1, 1])
            {
                float from = MathF.Min(way * Rows, way * Length);
                wood.Boards(new(side * BarnPlan.HalfWidth, 0, from), new(0, Loft, 0), new(0, 0, Length - Rows), new(side * 0.45f, 0, 0), 1, Tones.Paint);
            }
        foreach (int end in (int[])[-1, 1])
        {
            AddGable(wood, end, end, Tones.Paint);
            foreach (int side in (int[])[-1, 1])
            {
                AddDoorLeaf(wood, side, end * (Length + 0.45f));
                // Along the roof's edge, over the ends of the gable's boards.
                Vector3 foot = new(side * Eaves, Loft - 1.1f, end * (Length + 0.2f)), top = new(0, Ridge - 0.9f, foot.Z);
                wood.Board(foot, top - foot, new(0, 0.9f, 0), new(0, 0, end * 0.3f), Tones.Trim);
            }
        }
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 eaves = new(side * Eaves, Loft - 0.5f, -Length - 1.5f), ridge = new(side * 2.2f, Ridge - 1, -Length - 1.5f);
            wood.Boards(eaves, new(0, 0, 2 * Length + 3), ridge - eaves, new(side * 0.12f, 0.25f, 0), 1.5f, Tones.Roof);
        }
        return wood;
    }

    public static Carpentry Build()
    {
        var wood = new Carpentry(21, longestPiece: 3);
        foreach (int end in (int[])[-1, 1]) AddEnd(wood, end);
        for (int i = -4; i <= 4; i++) AddTruss(wood, i * BarnPlan.StallWidth);
        foreach (int side in (int[])[-1, 1])
        {
            wood.Box(new(side * Side, Loft - 0.5f, -Length), new(side * (Side + 0.45f), Loft + 0.3f, Length), Tones.Timber, Stuff.Wood);
            foreach (int way in (int[])[-1, 1]) AddRoom(wood, side, way);
        }
        return wood;
    }

    private static Vector3 Beyond(Vector3 direction) =>
        direction.Y > 0 ? Vector3.Lerp(new(2.0f, 2.1f, 2.1f), new(1.9f, 1.9f, 1.9f), direction.Y) : new Vector3(0.8f, 0.8f, 0.5f);

    /// <summary>The walls of a room beyond the stalls: towards the aisle, with a door, and towards the last stall.</summary>
    private static void AddRoom(Carpentry wood, int side, int way)
    {
        float from = MathF.Min(way * Rows, way * Length), length = Length - Rows, x = side * RoomSide;
        var inwards = new Vector3(-side * 0.15f, 0, 0);
        wood.Boards(new(x, 0, from), new(0, 3, 0), new(0, 0, length), inwards * 1.6f, 0.8f, Tones.Kickboard);
        wood.Boards(new(x, 3, from), new(0, Loft - 3, 0), new(0, 0, length), inwards, 0.8f, Tones.Wall);
        var corner = new Vector3(MathF.Min(x, side * BarnPlan.HalfWidth), 0, way * (Rows + 0.02f));
        wood.Boards(corner, new(0, Loft, 0), new(BarnPlan.HalfWidth - RoomSide, 0, 0), new(0, 0, -way * 0.15f), 0.8f, Tones.Wall);
        float door = from + length / 2 - 2.2f;
        wood.Boards(new(x, 0, door), new(0, 6.6f, 0), new(0, 0, 4.4f), inwards * 2.6f, 0.75f, Tones.Trim * 1.4f);
        foreach (float edge in (float[])[door - 0.4f, door + 4.4f]) wood.Board(new(x, 0, edge), new(0, 7, 0), new(0, 0, 0.4f), inwards * 3, Tones.Timber);
        wood.Board(new(x, 6.6f, door), new(0, 0, 4.4f), new(0, 0.4f, 0), inwards * 3, Tones.Timber);
    }

    private static void AddEnd(Carpentry wood, int end)
    {
        float z = end * Length;
        AddGable(wood, end, -end, Tones.Wall);
        foreach (int side in (int[])[-1, 1])
            wood.Box(new(side * DoorHalf - 0.35f, 0, z - 0.35f), new(side * DoorHalf + 0.35f, DoorHeight, z + 0.35f), Tones.Timber, Stuff.Wood);
        wood.Box(new(-DoorHalf - 0.35f, DoorHeight, z - 0.35f), new(DoorHalf + 0.35f, DoorHeight + 0.6f, z + 0.35f), Tones.Timber, Stuff.Wood);
    }

    /// <summary>One face of an end wall, around its door.</summary>
    private static void AddGable(Carpentry wood, int end, int face, Vector3 tone)
    {
        float z = end * Length, width = BarnPlan.HalfWidth + 0.5f;
        var depth = new Vector3(0, 0, face * 0.2f);
        wood.Boards(new(-width, 0, z), new(0, Loft + 1, 0), new(width - DoorHalf, 0, 0), depth, 0.9f, tone);
        wood.Boards(new(DoorHalf, 0, z), new(0, Loft + 1, 0), new(width - DoorHalf, 0, 0), depth, 0.9f, tone);
        wood.Boards(new(-DoorHalf, DoorHeight, z), new(2 * DoorHalf, 0, 0), new(0, Loft + 1 - DoorHeight, 0), depth, 0.8f, tone);
        const float row = 0.5f;
        for (float y = Loft + 1; y < Ridge - 1; y += row)
        {
            float half = width * (Ridge - y - row) / (Ridge - Loft);
            wood.Board(new(-half, y, z), new(2 * half, 0, 0), new(0, row, 0), depth, tone);
        }
    }

    /// <summary>Slid open along the outer wall.</summary>
    private static void AddDoorLeaf(Carpentry wood, int side, float z)
    {
        float from = side > 0 ? DoorHalf + 0.3f : -DoorHalf - 5.3f;
        wood.Boards(new(from, 0.2f, z), new(0, DoorHeight, 0), new(5, 0, 0), new(0, 0, 0.15f), 0.8f, Tones.Trim);
    }

    private static void AddTruss(Carpentry wood, float z)
    {
        wood.Box(new(-Side, Loft - 0.2f, z - 0.3f), new(Side, Loft + 0.5f, z + 0.3f), Tones.Timber, Stuff.Wood);
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 foot = new(side * (Eaves - 3), Loft, z - 0.2f), top = new(0, Ridge - 2.6f, z - 0.2f);
            wood.Board(foot, top - foot, new(0, 0.6f, 0), new(0, 0, 0.4f), Tones.Timber);
            Vector3 brace = new(side * Side, Loft - 3, z - 0.15f), beam = new(side * (Side - 3), Loft - 0.1f, z - 0.15f);
            wood.Board(brace, beam - brace, new(0, 0.45f, 0), new(0, 0, 0.3f), Tones.Timber);
        }
    }
}
