using System.Numerics;
using static Klavern.CoursePlan;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>
/// The infield: lake, board, marquees and trees in its middle, and around them only what is low, since the cameras look across:
/// hedges, flower beds and hoardings. The terraces opposite the stand are where only the finish cameras look, from above.
/// </summary>
internal static class InfieldMaker
{
    private static readonly Vector3 Lake = new(22, -0.02f, -10);
    private static readonly Vector2 LakeSize = new(52, 105);

    public static void AddTo(SceneryBuilder build)
    {
        AddBorders(build);
        AddHoardings(build);
        AddLake(build, Lake, LakeSize);
        AddLake(build, new Vector3(-10, -0.02f, 215), new Vector2(60, 38));
        build.At(new Vector3(-58, 0, -20), 90, () => AddBoard(build));
        build.Throng(new Vector3(-120.5f, 0, -225), new Vector3(-116.5f, 0, 165), 1100);
        foreach (float z in (float[])[-192, -146, -100, -54, 34, 70, 106])
            build.At(new Vector3(-115, 0, z), 90, () => StandMaker.AddTerrace(build, z < 0 ? 38 : 30));
        foreach (float z in (float[])[-190, -168, -120, -98, -76, 36, 58, 80]) build.At(new Vector3(-84, 0, z), 0, () => AddMarquee(build));
        for (int bed = 0; bed < 18; bed++) AddRoundBed(build, PathPoint(bed * Lap / 18 + 30, -62), Blossoms[bed % Blossoms.Length]);
        AddTrees(build);
    }

    /// <summary>A white tent with a peaked roof, open at its sides.</summary>
    public static void AddMarquee(SceneryBuilder build)
    {
        const float half = 5.5f, eaves = 3.6f;
        build.With(White).Lathe(new Vector3(0, eaves, 0), 4, [new(half * 1.42f, 0), new(3.4f, 1.7f), new(1, 3.4f), new(0, 5)]);
        build.With(build.OneOf(Green, Red)).Box(new(-half, eaves - 0.55f, -half), new(half, eaves, half));
        build.With(Cream.Times(0.8f), Coating.Window).Box(new(half - 0.3f, 0, -half), new(half - 0.1f, eaves - 0.5f, half));
        foreach (float x in (float[])[-half, half])
            foreach (float z in (float[])[-half, 0, half]) build.With(White).Tube(0.12f, 4, new(x, 0, z), new(x, eaves, z));
        for (int i = 0; i < 9; i++) build.Person(new Vector3(build.Between(-9, 3), 0, build.Between(-half, half)), 0.85f);
    }

    private static void AddBorders(SceneryBuilder build)
    {
        const int stretches = 72;
        const float length = Lap / stretches;
        for (int i = 0; i < stretches; i++)
        {
            float from = i * length;
            // Low cameras look across the last turn, where even a hedge would hide the legs.
            if (from < Lap - Turn) Border(Shoots, from + 1, length - 2, -24, 1.9f, 1.25f);
            Border(Blossoms[i % Blossoms.Length], from + 4, length - 8, -21.8f, 1.7f, 0.45f);
            // The wire camera of the back straight rides inside those.
            if (from is > Lap / 2 and < Lap / 2 + Straight) Border(Blossoms[(i + 2) % Blossoms.Length], from + 5, length - 10, -3.5f, 0.7f, 0.3f);
        }

        void Border(Color tone, float from, float way, float outwards, float width, float height)
        {
            if (IsInGateWay(PathPoint(from + way / 2, outwards), margin: way / 2 + 1)) return;
            build.With(tone, Coating.Foliage).Hedge(t => PathPoint(from + t * way, outwards), way, width, height);
        }
    }

    private static void AddHoardings(SceneryBuilder build)
    {
        int board = 0;
        for (float z = -222; z < 172; z += 27)
        {
            Hoarding(new Vector3(-135, 0, z), 90);
            if (board % 3 == 0) Hoarding(new Vector3(173.5f, 0, z + 30), 90);
            board++;
        }

        void Hoarding(Vector3 place, float yaw)
        {
            if (IsInGateWay(place, margin: 5)) return;
            build.At(place, yaw, () =>
            {
                build.With(White).Box(new(-4.5f, 0, 0.03f), new(4.5f, 1.3f, 0.2f));
                var sign = board % 2 == 0 ? SignPicture.DarkName : SignPicture.LightName;
                build.With(Color.White, Coating.Sign)
                    .Panel(new(0, 0.68f, 0), Vector3.UnitX * 4.4f, Vector3.UnitY * 0.55f, sign)
                    .Panel(new(0, 0.68f, 0.23f), -Vector3.UnitX * 4.4f, Vector3.UnitY * 0.55f, sign);
            });
        }
    }

    private static void AddLake(SceneryBuilder build, Vector3 middle, Vector2 size)
    {
        const int around = 48;
        build.With(Color.White, Coating.Water)
            .Grid(around, 2, (i, j) => new(Shore(i, j == 1 ? 0.8f : j / 2f), Vector3.UnitY, Tone: Color.White.Times(j == 2 ? 0.35f : 1)));
        build.With(Gravel, Coating.Path).Grid(around, 1, (i, j) => new(Shore(i, 1 + j * 0.035f), Vector3.UnitY));
        for (int i = 0; i < 26; i++) build.Tree(TreeKind.Shrub, Shore(build.Between(0, around), 1.07f), build.Between(1.2f, 1.9f));

        Vector3 Shore(float step, float share)
        {
            float turn = MathF.Tau * step / around, reach = share * (1 + 0.1f * MathF.Sin(3 * turn + 1) + 0.06f * MathF.Sin(5 * turn));
            return middle + new Vector3(MathF.Cos(turn) * size.X, 0, MathF.Sin(turn) * size.Y) * reach;
        }
    }

    private static void AddBoard(SceneryBuilder build)
    {
        build.With(DarkGreen).Box(new(-14, 2.4f, 0.05f), new(14, 16.6f, 2)).Box(new(-11, 0, 0.5f), new(-9, 3, 1.5f)).Box(new(9, 0, 0.5f), new(11, 3, 1.5f));
        build.With(White).Box(new(-14.6f, 16.6f, -0.5f), new(14.6f, 17.3f, 2.5f));
        build.With(Color.White, Coating.Sign).Panel(new(0, 9.5f, 0), Vector3.UnitX * 13.2f, Vector3.UnitY * 6.6f, SignPicture.Board);
        build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(-16 + 32 * t, 0, -2), 32, 2.5f, 2.2f);
        build.With(Blossoms[0], Coating.Foliage).Hedge(t => new Vector3(-14 + 28 * t, 0, -5), 28, 3, 0.8f);
    }

    private static void AddRoundBed(SceneryBuilder build, Vector3 middle, Color blossom)
    {
        build.With(blossom, Coating.Foliage).Hedge(t => middle + new Vector3(MathF.Cos(t * MathF.Tau), 0, MathF.Sin(t * MathF.Tau)) * 4.5f, 28, 3.2f, 0.7f);
        build.Tree(TreeKind.Shrub, middle, 2.4f);
    }

    private static void AddTrees(SceneryBuilder build)
    {
        for (int i = 0; i < 90; i++)
        {
            var foot = new Vector3(build.Between(-62, 80), 0, build.Between(-190, 92));
            float fromLake = (new Vector2(foot.X - Lake.X, foot.Z - Lake.Z) / LakeSize).Length();
            if (fromLake < 1.2f || (foot.X < -20 && MathF.Abs(foot.Z + 20) < 45) || build.Between(0, 1) < 0.35f) continue;
            build.Tree(fromLake < 1.4f ? TreeKind.Willow : build.OneOf(TreeKind.Lime, TreeKind.Maple, TreeKind.Oak, TreeKind.Poplar), foot,
                build.Between(11, 17));
        }
    }
}
