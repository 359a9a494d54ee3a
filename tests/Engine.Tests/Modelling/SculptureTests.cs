/*
 * Makes one small animal and checks its levels of detail and its texture against the distance
 * field it was built from. Body is static, so the two tests that use it share one sculpture and
 * must not change it. The tests of mirrored charts and of skin weights build tiny data of their
 * own, where the right answer can be read off the numbers.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Tests;

public class SculptureTests
{
    /// <summary>A body with a limb on each side, like a small animal.</summary>
    private static readonly Sculpture Body = Sculpture.Make(Animal(), new SculptureSettings { Cell = 0.02f, Triangles = [1600, 500, 160], TextureSize = 256 });

    [Fact]
    public void EveryLevelLiesOnTheSurfaceAndIsClosed()
    {
        // The comparer takes the place of equality, so a level may fall short by less than a
        // tenth: 1600 allows 1441 to 1600 triangles.
        Assert.Equal([1600, 500, 160], Body.Levels.Select(level => level.TriangleCount), (wanted, made) => made <= wanted && made > wanted * 0.9);
        foreach (Hull level in Body.Levels)
        {
            Assert.All(level.Places, place => Assert.InRange(Body.Field.Distance(place), -0.002f, 0.002f));
            var edges = new Dictionary<(int, int), int>();
            for (int i = 0; i < level.Corners.Count; i++)
            {
                // The third corner of a triangle leads back to its first: i = 5 pairs with 3.
                int a = level.Corners[i], b = level.Corners[i % 3 == 2 ? i - 2 : i + 1];
                edges[(a, b)] = edges.GetValueOrDefault((a, b)) + 1;
            }
            // Edges are counted by direction. On a closed surface two triangles share an edge and
            // run along it in opposite ways, so each direction occurs once. A hole leaves the
            // reverse at 0, and a triangle turned over makes one direction count 2.
            Assert.All(edges, edge => Assert.Equal((1, 1), (edge.Value, edges.GetValueOrDefault((edge.Key.Item2, edge.Key.Item1)))));
        }
    }

    /// <summary>Catches charts that overlap, are turned the wrong way or are mixed up between the sides.</summary>
    [Fact]
    public void TheTextureKnowsThePlaceUnderEachTexel()
    {
        var painted = new Vector4[256 * 256];
        int next = 0;
        // Paints each texel with its own place as a colour: -1 to 1 becomes 0 to 1, so a Z of -0.4
        // is stored as 0.3. The loop below undoes this.
        Bitmap picture = Body.Map.Paint(texel => new Vector4(texel.Place * 0.5f + new Vector3(0.5f), 1));
        foreach (Color32 pixel in picture.Pixels)
            painted[next++] = new Vector4(pixel.R, pixel.G, pixel.B, pixel.A) / 255;
        foreach (Hull level in Body.Levels)
        {
            (MeshSketch mesh, _) = MeshSketch.Unfold(level, Body.Layout, Body.Field);
            for (int i = 0; i < mesh.Count; i++)
            {
                // A Uv of (0.5, 0.25) reads row 64, column 128. Uvs must stay below 1, as a Y of 1
                // would point past the array.
                Vector4 texel = painted[(int)(mesh.Uvs[i].Y * 256) * 256 + (int)(mesh.Uvs[i].X * 256)];
                Vector3 under = (new Vector3(texel.X, texel.Y, texel.Z) - new Vector3(0.5f)) * 2;
                Assert.InRange((under - mesh.Places[i]).Length(), 0, 0.05f);
            }
        }
    }

    /// <summary>Else a rider seen from afar wears his right boot's picture on the left thigh.</summary>
    [Fact]
    public void ChartsThatACoarseLevelLostStillCountOnTheLeft()
    {
        var right = new Hull();
        right.Places.AddRange([new(0, 0, 0), new(1, 0, 0), new(1, 1, 0)]);
        right.Corners.AddRange([0, 1, 2]);
        right.Charts.Add(0);
        // The hull has only chart 0 left of 3. Its left copy must become 0 + 3; counting the
        // charts still present would give 1, which is a chart of the right side.
        Assert.Equal([0, 3], right.Mirrored(charts: 3).Charts);
    }

    [Fact]
    public void WeightsComeFromTheNearestBonesOfTheOwnSide()
    {
        var skeleton = new Skeleton([new("Trunk", -1, Vector3.Zero, Vector3.UnitZ * 0.2f, 0.2f), Leg("Right", 1), Leg("Left", -1)]);
        // The first two places lie on the line of the right and the left leg, the third above the
        // middle of the trunk, so the nearest bones are 1, 2 and 0.
        Vector3[] places = [new(0.2f, -0.35f, 0), new(-0.2f, -0.35f, 0), new(0, 0.2f, 0)];
        var weights = new SkinWeights(places.Length, skeleton.Count);
        weights.BindByDistance(places, skeleton, [0, 1, 2], sharpness: 5);

        Assert.Equal([1, 2, 0], Enumerable.Range(0, 3).Select(i => (int)weights.Strongest(i).Indices[0]));
        // The left leg must have no pull at all on a place at the right, not merely a small one.
        Assert.Equal(0, weights[0][2]);
        Assert.All(Enumerable.Range(0, 3), i => Assert.Equal(1, Vector4.Dot(weights.Strongest(i).Weights, Vector4.One), 3));

        static Bone Leg(string name, int side) => new(name, 0, new(0.2f * side, -0.1f, 0), new(0.2f * side, -0.4f, 0), 0.1f, side);
    }

    private static DistanceField Animal()
    {
        var field = new DistanceField();
        field.Shapes.Add(new Ellipsoid(Vector3.Zero, new Vector3(0.2f, 0.22f, 0.4f)));
        // The limb starts inside the ellipsoid, as 0.75² + 0.25² = 0.625 is below 1, so it grows
        // out of the body and the surface stays in one piece.
        field.Shapes.Add(new Tube([new(0.15f, 0, 0.1f, 0.09f, 0.09f, 0.09f), new(0.22f, -0.25f, 0.12f, 0.07f, 0.07f, 0.07f),
            new(0.24f, -0.45f, 0.1f, 0.06f, 0.06f, 0.06f)])
        { Blend = 0.05f });
        return field;
    }
}
