using System.Numerics;
using Klavern.Engine;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>The pieces of the starting gate: padded partitions that hang from a truss, doors, numbers and wheels. Horses face -Z.</summary>
internal static class GateMaker
{
    public const int Stalls = 12;

    private const float StallWidth = 1.7f, Front = -2.6f, Rear = 1.8f, Beam = 4.95f, Top = 6.2f, Leaf = 0.75f;
    /// <summary>How far out the wheels stand on which the gate is towed: so far that a close view of the first stalls does not cut them in two.</summary>
    private const float Towing = 2.5f;

    private const float First = -StallWidth / 2, Last = First - Stalls * StallWidth;

    public static SceneryBuilder Frame()
    {
        var build = new SceneryBuilder(isFixed: false);
        for (int i = 0; i <= Stalls; i++) build.At(new Vector3(First - i * StallWidth, 0, 0), 0, () => AddPartition(build));
        foreach (float z in (float[])[Front, Rear]) AddTruss(build, z);
        AddTowingEnd(build);
        const float middle = (First + Last) / 2;
        foreach (float post in (float[])[-5, -2.5f, 0, 2.5f, 5])
            build.With(White).Box(new(middle + post - 0.06f, Top, -0.46f), new(middle + post + 0.06f, Top + 0.5f, -0.34f));
        build.With(White).Box(new(middle - 5.7f, Top + 0.45f, -0.5f), new(middle + 5.7f, Top + 2.1f, -0.3f));
        build.With(Color.White, Coating.Sign)
            .Panel(new(middle, Top + 1.3f, -0.52f), Vector3.UnitX * 5.6f, Vector3.UnitY * 0.7f, SignPicture.DarkName)
            .Panel(new(middle, Top + 1.3f, -0.28f), -Vector3.UnitX * 5.6f, Vector3.UnitY * 0.7f, SignPicture.DarkName);
        return build;
    }

    public static SceneryBuilder Number(int stall) => new SceneryBuilder(isFixed: false).With(Color.White, Coating.Plate)
        .Panel(new(0, Beam + 0.6f, Front - 0.14f), Vector3.UnitX * 0.46f, Vector3.UnitY * 0.52f, SignPicture.Number(stall))
        .Panel(new(0, Beam + 0.6f, Rear + 0.14f), -Vector3.UnitX * 0.46f, Vector3.UnitY * 0.52f, SignPicture.Number(stall));

    /// <summary>A stall's front door. Its bars slope down to the middle, where the horse looks out.</summary>
    /// <param name="side">Along X, from its hinge.</param>
    public static SceneryBuilder FrontDoor(float side)
    {
        var build = new SceneryBuilder(isFixed: false);
        build.With(Green).Cushion(new(0, 0.85f, -0.07f), new(side * Leaf, 1.6f, 0.07f));
        build.With(White).Tube(0.04f, 4, new(0, 2.9f, 0), new(side * Leaf, 1.95f, 0));
        for (float share = 0.25f; share <= 1; share += 0.25f)
            build.Tube(0.024f, 4, new(side * Leaf * share, 1.5f, 0), new(side * Leaf * share, 2.9f - 0.95f * share, 0));
        return build;
    }

    public static SceneryBuilder RearDoor(float side) =>
        new SceneryBuilder(isFixed: false).With(Green).Cushion(new(0, 1.05f, -0.08f), new(side * Leaf, 1.75f, 0.08f));

    public static SceneryBuilder Wheel()
    {
        var build = new SceneryBuilder(isFixed: false);
        var upright = Angles.FromEuler(new Vector3(90, 0, 0));
        build.With(Rubber)
            .Lathe(Vector3.Zero, 16, [new(0.4f, -0.2f), new(0.62f, -0.24f), new(0.7f, -0.12f), new(0.7f, 0.12f), new(0.62f, 0.24f), new(0.4f, 0.2f)], upright);
        build.With(White).Lathe(Vector3.Zero, 12, [new(0, -0.22f), new(0.42f, -0.14f), new(0.42f, 0.14f), new(0, 0.22f)], upright);
        build.With(Green).Box(new(-0.36f, -0.05f, -0.23f), new(0.36f, 0.05f, 0.23f));
        return build;
    }

    private static void AddPartition(SceneryBuilder build)
    {
        foreach (float z in (float[])[Front, Rear])
        {
            build.With(White).Tube(0.07f, 6, new(0, 0.6f, z), new(0, Beam, z)).Tube(0.045f, 4, new(0, 3.7f, z), new(0, Beam, z * 0.45f));
            build.With(Green).Tube(0.12f, 6, new(0, 0.85f, z), new(0, 2.75f, z));
        }
        build.With(White).Tube(0.06f, 4, new(0, Beam, Front), new(0, Beam, Rear))
            .Tube(0.05f, 4, new(0, Top, Front), new(0, Top, Rear)).Tube(0.06f, 4, new(0, 0.65f, Front), new(0, 0.65f, Rear));
        build.With(Green).Cushion(new(-0.13f, 0.75f, Front), new(0.13f, 1.5f, Rear));
        build.With(Cream).Cushion(new(-0.17f, 1.48f, Front + 0.3f), new(0.17f, 1.8f, Rear - 0.3f));
    }

    private static void AddTruss(SceneryBuilder build, float z)
    {
        build.With(Green).Tube(0.12f, 6, new(First + 0.2f, Beam, z), new(Last, Beam, z)).Tube(0.12f, 6, new(First + 0.2f, Top, z), new(Last, Top, z));
        for (int i = 0; i <= Stalls; i++)
        {
            float x = First - i * StallWidth;
            build.With(White).Tube(0.06f, 4, new(x, Beam, z), new(x, Top, z));
            if (i == Stalls) continue;
            float middle = x - StallWidth / 2;
            build.Tube(0.04f, 4, new(x, Beam, z), new(middle, Top, z)).Tube(0.04f, 4, new(x - StallWidth, Beam, z), new(middle, Top, z));
            build.With(DarkGreen).Box(new(middle - 0.52f, Beam, z - 0.1f), new(middle + 0.52f, Top, z + 0.1f));
        }
    }

    private static void AddTowingEnd(SceneryBuilder build)
    {
        build.With(Green).Tube(0.13f, 6, new(Towing, 0.7f, Front), new(Towing, 0.7f, Rear));
        foreach (float z in (float[])[Front + 1, Rear - 1]) build.Tube(0.11f, 6, new(Towing, 0.7f, z), new(Towing, 2.4f, z), new(First, Beam, z));
        for (float y = 1.1f; y < 2.5f; y += 0.6f) build.With(White).Tube(0.05f, 4, new(Towing, y, Front + 1), new(Towing, y, Rear - 1));
    }
}
