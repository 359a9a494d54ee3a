using System.Numerics;

namespace Klavern;

/// <summary>The aisle with its roof, and the wide open doors at either end.</summary>
internal static class HallMaker
{
    private const float Side = BarnPlan.HalfAisle, Length = BarnPlan.HallEnd, Rows = BarnPlan.HalfLength;
    private const float Loft = BarnPlan.LoftHeight, Ridge = 19, Eaves = BarnPlan.HalfWidth + 1.5f;
    public const float PavingSize = 4.6f;

    private const float DoorHalf = 5.5f, DoorHeight = 9, Plinth = 1.5f;

    /// <summary>
    /// How far from the middle the walls of the rooms beyond the stalls stand: a little back, or they would hide the last horse from the side.
    /// </summary>
    private const float RoomSide = Side + 2.7f;

    private static readonly Vector3[] Lamps = [.. ((float[])[-31.5f, -13.5f, -4.5f, 13.5f, 31.5f]).Select(z => new Vector3(0, 8.8f, z))];

    /// <summary>Pools of light under the lamps, and daylight that falls in at the doors; the corners stay dark.</summary>
    public static RoomLight Light()
    {
        Vector3 wall = new(0.42f, 0.39f, 0.33f), floor = new(0.55f, 0.50f, 0.43f);
        var light = new RoomLight { Beyond = Beyond, TowardsSun = Vector3.Normalize(new Vector3(-0.14f, 0.34f, 1)), SunLight = new Vector3(4.2f, 3.6f, 2.6f) };
        foreach (var lamp in Lamps) light.Flame(lamp - Vector3.UnitY * 0.7f, new Vector3(15, 13, 10));
        light.Block(new(-Eaves, Ridge, -Length), new(Eaves, Ridge + 1, Length), wall * 0.6f);
        light.Block(new(-Eaves, Loft + 0.3f, -Length), new(-Eaves + 1, Ridge, Length), wall * 0.6f)
            .Block(new(Eaves - 1, Loft + 0.3f, -Length), new(Eaves, Ridge, Length), wall * 0.6f);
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
        }
        return light;
    }

    public static Carpentry Floor() => new Carpentry().Plane(
        new(-RoomSide - 1, 0.01f, -Length), new(2 * RoomSide + 2, 0, 0), new(0, 0, 2 * Length),
        Vector3.UnitY, new Vector3(0.94f, 0.91f, 0.88f), 1.0f, PavingSize);

    /// <summary>The barn's outside: walls, gables and roof.</summary>
    public static Carpentry Shell()
    {
        var wood = new Carpentry(22, longestPiece: 5);
        for (int i = 0; i < BarnPlan.StallsPerSide * 2; i++)
        {
            var (place, turn) = BarnPlan.StallBox(i);
            wood.At(place, turn.Y, StallMaker.AddOuterWall);
        }
        foreach (int side in (int[])[-1, 1])
            foreach (int way in (int[])[-1, 1])
            {
                float from = MathF.Min(way * Rows, way * Length);
                wood.Boards(new(side * BarnPlan.HalfWidth, 0, from), new(0, Loft, 0), new(0, 0, Length - Rows), new(side * 0.45f, 0, 0), 1, Tones.Paint);
            }
        foreach (int end in (int[])[-1, 1])
        {
            AddGable(wood, end, end, Tones.Paint);
            AddLoftDoor(wood, end);
            wood.At(new(0, Ridge - 0.9f, end * 20), 0, AddCupola);
            foreach (int side in (int[])[-1, 1])
            {
                AddDoorLeaf(wood, side, end);
                AddCorner(wood, side, end);
                // Along the roof's edge, over the ends of the gable's boards.
                Vector3 foot = new(side * Eaves, Loft - 1.1f, end * (Length + 1.3f)), top = new(0, Ridge - 0.7f, foot.Z);
                wood.Board(foot, top - foot, new(0, 0.9f, 0), new(0, 0, end * 0.3f), Tones.Trim);
            }
        }
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 eaves = new(side * Eaves, Loft - 0.5f, -Length - 1.5f), ridge = new(0, Ridge - 0.1f, -Length - 1.5f);
            wood.Boards(eaves, new(0, 0, 2 * Length + 3), ridge - eaves, new(side * 0.12f, 0.25f, 0), 1.1f, Tones.Roof);
            wood.Box(new(side * Eaves, Loft - 0.9f, -Length - 1.5f), new(side * (Eaves + 0.3f), Loft - 0.4f, Length + 1.5f), Tones.Trim);
            wood.Box(new(side * (BarnPlan.HalfWidth + 0.4f), 0, -Length - 0.4f), new(side * (BarnPlan.HalfWidth + 0.75f), Plinth, Length + 0.4f), Tones.Brick);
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
            Vector3 eaves = new(side * Eaves, Loft - 0.9f, -Length), ridge = new(0, Ridge - 0.5f, -Length);
            wood.Boards(eaves + (ridge - eaves) * 0.15f, new(0, 0, 2 * Length), (ridge - eaves) * 0.85f, new(0, -0.1f, 0), 1.6f, Tones.Oak, Stuff.Wood);
        }
        foreach (var lamp in Lamps) wood.At(lamp, 0, AddLamp);
        return wood;
    }

    /// <summary>The gear in front of the rooms beyond the stalls, out of the way of the camera's swing.</summary>
    public static Carpentry Gear()
    {
        var things = new Carpentry(23, longestPiece: 3);
        foreach (int heading in (int[])[0, 180])
            things.At(Vector3.Zero, heading, side =>
            {
                const float x = RoomSide - 0.9f;
                side.At(new(x, 0, -28.9f), 4, Props.Bale).At(new(x, 0, -31.3f), -3, Props.Bale)
                    .At(new(x, 0.88f, -30.2f), 8, Props.Bale).At(new(x - 1.2f, 0, -30.8f), 20, Props.Bale);
                side.At(new(x - 1.4f, 0, -40), 25, Props.Barrow).At(new(RoomSide - 0.35f, 5.4f, -29.2f), 0, Props.Halter)
                    .At(new(RoomSide - 0.7f, 4.4f, -31.7f), 0, Props.Saddle);
                side.At(new(x, 0, 30), 0, Props.Trunk).At(new(RoomSide - 0.7f, 4.2f, 29), 0, Props.Saddle).At(new(RoomSide - 0.7f, 4.6f, 31.4f), 0, Props.Rug);
                side.At(new(x, 0, 40), 0, Props.Bale).At(new(x - 1.5f, 0, 41), -30, Props.Bale).At(new(x, 0.88f, 40.4f), 10, Props.Bale);
            });
        return things;
    }

    private static void AddLamp(Carpentry lamp) => lamp.Rod(Vector3.Zero, new(0, 9, 0), 0.035f, Tones.Iron, 4)
        .Cone(new(0, -0.25f, 0), new(0, 0.25f, 0), 0.75f, 0.12f, Tones.Trim, 12)
        .Cone(new(0, -0.2f, 0), new(0, -0.5f, 0), 0.26f, 0.14f, Tones.Flame, 8, isClosed: true);

    /// <summary>A louvred vent on the ridge, with its spike.</summary>
    private static void AddCupola(Carpentry wood)
    {
        wood.Box(new(-1.5f, 0, -1.5f), new(1.5f, 3.8f, 1.5f), Tones.White);
        for (float y = 1.7f; y < 3.4f; y += 0.45f)
            wood.Box(new(-1.55f, y, -1.1f), new(1.55f, y + 0.25f, 1.1f), Tones.Trim).Box(new(-1.1f, y, -1.55f), new(1.1f, y + 0.25f, 1.55f), Tones.Trim);
        wood.Cone(new(0, 3.7f, 0), new(0, 5.9f, 0), 2.6f, 0.1f, Tones.Roof, 8).Rod(new(0, 5.8f, 0), new(0, 7.6f, 0), 0.07f, Tones.Brass, 4);
    }

    private static void AddLoftDoor(Carpentry wood, int end)
    {
        float z = end * (Length + 0.25f);
        wood.Box(new(-2.3f, 11.7f, z), new(2.3f, 15.8f, z + end * 0.1f), Tones.White);
        wood.Boards(new(-2, 12, z), new(0, 3.5f, 0), new(4, 0, 0), new(0, 0, end * 0.2f), 0.66f, Tones.Trim);
        wood.Box(new(-BarnPlan.HalfWidth, DoorHeight + 0.2f, z), new(BarnPlan.HalfWidth, DoorHeight + 0.7f, z + end * 0.4f), Tones.Trim);
    }

    /// <summary>The corner's post, and the plinth from there to the door.</summary>
    private static void AddCorner(Carpentry wood, int side, int end)
    {
        float x = side * (BarnPlan.HalfWidth + 0.62f), z = end * (Length + 0.36f);
        wood.Box(new(x - side * 0.8f, Plinth, z - end * 0.8f), new(x, Loft - 0.4f, z), Tones.Trim);
        wood.Box(new(side * (DoorHalf + 0.4f), 0, z - end * 0.2f), new(x, Plinth, z + end * 0.05f), Tones.Brick);
    }

    private static Vector3 Beyond(Vector3 direction) =>
        direction.Y > 0 ? new Vector3(3.2f, 3.4f, 3.6f) : new Vector3(1.2f, 1.2f, 0.8f);

    /// <summary>The walls of a room beyond the stalls: towards the aisle, with a door, and towards the last stall.</summary>
    private static void AddRoom(Carpentry wood, int side, int way)
    {
        float from = MathF.Min(way * Rows, way * Length), length = Length - Rows, x = side * RoomSide;
        var inwards = new Vector3(-side * 0.15f, 0, 0);
        AddWall(wood, new(x, 0, from), new(0, 0, length), inwards);
        AddWall(wood, new(MathF.Min(x, side * BarnPlan.HalfWidth), 0, way * (Rows + 0.02f)), new(BarnPlan.HalfWidth - RoomSide, 0, 0), new(0, 0, -way * 0.15f));
        wood.Box(new(x - side * 0.35f, 0, way * (Rows - 0.35f)), new(x + side * 0.2f, Loft, way * (Rows + 0.2f)), Tones.Timber, Stuff.Wood);
        float door = from + length / 2 - 2.2f;
        wood.Boards(new(x, 0, door), new(0, 6.6f, 0), new(0, 0, 4.4f), inwards * 2.6f, 0.75f, Tones.Kickboard);
        foreach (float y in (float[])[0.1f, 3.05f, 6.05f]) wood.Board(new(x, y, door), new(0, 0, 4.4f), new(0, 0.5f, 0), inwards * 3.4f, Tones.Oak);
        foreach (int up in (int[])[0, 1])
            wood.Board(new(x, 0.55f + up * 5.1f, door), new(0, (1 - 2 * up) * 2.3f, 4.4f), new(0, 0.45f, 0), inwards * 3.2f, Tones.Oak);
        wood.Board(new(x, 3.23f, door + 3.7f), new(0, 0, 0.95f), new(0, 0.14f, 0), inwards * 4, Tones.Iron, Stuff.Plain);
        foreach (float edge in (float[])[door - 0.4f, door + 4.4f]) wood.Board(new(x, 0, edge), new(0, 7, 0), new(0, 0, 0.4f), inwards * 3, Tones.Timber);
        wood.Board(new(x, 6.6f, door), new(0, 0, 4.4f), new(0, 0.4f, 0), inwards * 3, Tones.Timber);
    }

    /// <summary>Dark boards, a rail and limewash, as in the stalls.</summary>
    private static void AddWall(Carpentry wood, Vector3 foot, Vector3 along, Vector3 inwards)
    {
        var kick = new Vector3(0, StallMaker.KickHeight, 0);
        wood.Boards(foot, along, kick, inwards * 1.6f, 0.58f, Tones.Kickboard);
        wood.Board(foot + kick, along, new(0, 0.28f, 0), inwards * 2.2f, Tones.Timber);
        wood.Boards(foot + kick, new Vector3(0, Loft, 0) - kick, along, inwards, 0.68f, Tones.Limewash);
    }

    private static void AddEnd(Carpentry wood, int end)
    {
        float z = end * Length;
        AddGable(wood, end, -end, Tones.Limewash);
        foreach (int side in (int[])[-1, 1])
            wood.Boards(new(side * DoorHalf, 0, z), new(side * (RoomSide - DoorHalf), 0, 0),
                new(0, StallMaker.KickHeight, 0), new(0, 0, -end * 0.3f), 0.58f, Tones.Kickboard);
        foreach (int side in (int[])[-1, 1])
            wood.Box(new(side * DoorHalf - 0.35f, 0, z - 0.35f), new(side * DoorHalf + 0.35f, DoorHeight, z + 0.35f), Tones.Timber, Stuff.Wood);
        wood.Box(new(-DoorHalf - 0.35f, DoorHeight, z - 0.35f), new(DoorHalf + 0.35f, DoorHeight + 0.6f, z + 0.35f), Tones.Timber, Stuff.Wood);
    }

    /// <summary>One face of an end wall, around its door.</summary>
    private static void AddGable(Carpentry wood, int end, int face, Vector3 tone)
    {
        float z = end * Length, width = BarnPlan.HalfWidth + 0.5f;
        var depth = new Vector3(0, 0, face * 0.2f);
        wood.Boards(new(-width, 0, z), new(0, Loft, 0), new(width - DoorHalf, 0, 0), depth, 0.9f, tone);
        wood.Boards(new(DoorHalf, 0, z), new(0, Loft, 0), new(width - DoorHalf, 0, 0), depth, 0.9f, tone);
        wood.Boards(new(-DoorHalf, DoorHeight, z), new(2 * DoorHalf, 0, 0), new(0, Loft - DoorHeight, 0), depth, 0.8f, tone);
        const float row = 0.5f;
        for (float y = Loft; y < Ridge - row; y += row)
        {
            float half = width * (Ridge - y - row / 2) / (Ridge - Loft);
            wood.Board(new(-half, y, z), new(2 * half, 0, 0), new(0, row, 0), depth, tone, Stuff.Painted);
        }
    }

    /// <summary>Slid open along the outer wall.</summary>
    private static void AddDoorLeaf(Carpentry wood, int side, int end)
    {
        const float width = 5, bar = 0.45f;
        var foot = new Vector3(side > 0 ? DoorHalf + 0.3f : -DoorHalf - 0.3f - width, 0.2f, end * (Length + 0.45f));
        Vector3 across = new(width, 0, 0), rise = new(0, (DoorHeight - bar) / 2, 0), jut = new(0, 0, end * 0.26f);
        wood.Boards(foot, new(0, DoorHeight, 0), across, jut * 0.6f, 0.8f, Tones.Trim);
        for (int i = 0; i < 3; i++) wood.Board(foot + rise * i, across, new(0, bar, 0), jut, Tones.White, Stuff.Plain);
        wood.Board(foot, across + rise, new(0, bar, 0), jut * 0.9f, Tones.White, Stuff.Plain)
            .Board(foot + rise, across - rise, new(0, bar, 0), jut * 0.8f, Tones.White, Stuff.Plain);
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
