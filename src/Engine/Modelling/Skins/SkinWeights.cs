/*
 * Keeps a table with one row per vertex and one share per bone, which the binding methods fill,
 * smoothing evens out and the final step cuts down to four bones. Binding overwrites a vertex's
 * whole row, while smoothing mixes what is already there, so smoothing belongs after binding. The
 * parallel loops need no locks because each vertex writes only its own row; smoothing reads its
 * neighbours from a copy.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Skinning weights: how strongly each bone moves each vertex, kept for all bones while being worked on.</summary>
public sealed class SkinWeights(int vertices, int bones)
{
    private readonly float[] _shares = new float[vertices * bones];

    public int Vertices { get; } = vertices;
    public int Bones { get; } = bones;

    /// <summary>
    /// A live view into the table, not a copy: writing to it changes the weights.
    /// </summary>
    public Span<float> this[int vertex] => _shares.AsSpan(vertex * Bones, Bones);

    /// <summary>Binds a vertex firmly to one bone.</summary>
    public void Fix(int vertex, int bone)
    {
        this[vertex].Clear();
        this[vertex][bone] = 1;
    }

    /// <summary>Binds a vertex between two bones.</summary>
    public void Fix(int vertex, int from, int to, float share)
    {
        this[vertex].Clear();
        // Adding instead of assigning keeps the sum at 1 even when both bones are the same.
        this[vertex][from] += 1 - share;
        this[vertex][to] += share;
    }

    /// <summary>
    /// Weights that fall off with the distance to each bone, measured in the bone's reach. Bones of the other side never take part.
    /// </summary>
    public void BindByDistance(IReadOnlyList<Vector3> places, Skeleton skeleton, IReadOnlyList<int> candidates,
        float sharpness, Func<Vector3, Bone, float>? extraDistance = null) =>
        Parallel.For(0, Vertices, i =>
        {
            Vector3 place = places[i];
            // Within 4 mm of the middle a vertex counts as neither side, so bones of both sides
            // may pull on it.
            int side = place.X > 0.004f ? 1 : place.X < -0.004f ? -1 : 0;
            Span<float> distances = stackalloc float[candidates.Count];
            float nearest = float.MaxValue;
            for (int k = 0; k < candidates.Count; k++)
            {
                Bone bone = skeleton[candidates[k]];
                distances[k] = bone.Side * side < 0 ? float.MaxValue : ToBone(place, bone) / bone.Reach + (extraDistance?.Invoke(place, bone) ?? 0);
                nearest = MathF.Min(nearest, distances[k]);
            }
            Span<float> mine = this[i];
            mine.Clear();
            // Measuring from the nearest bone gives that one exactly 1, so the sum cannot vanish
            // far from the skeleton. With sharpness 4, distances 1 and 1.5 give 1 and 0.135, or
            // 0.88 and 0.12 once normalised.
            for (int k = 0; k < candidates.Count; k++)
                mine[candidates[k]] = distances[k] == float.MaxValue ? 0 : MathF.Exp(-sharpness * (distances[k] - nearest));
            Normalise(mine);
        });

    /// <summary>Takes over the weights of the nearest places of another piece, so that cloth and straps move with the skin below.</summary>
    public void CopyNearest(IReadOnlyList<Vector3> places, IReadOnlyList<Vector3> from, SkinWeights weights) => Parallel.For(0, Vertices, i =>
    {
        // The five nearest so far, sorted by squared distance with the farthest last. Both pieces
        // must number their bones alike.
        Span<int> nearest = stackalloc int[5];
        Span<float> distances = stackalloc float[5];
        distances.Fill(float.MaxValue);
        for (int j = 0; j < from.Count; j++)
        {
            float distance = (from[j] - places[i]).LengthSquared();
            int k = 4;
            if (distance >= distances[k])
                continue;
            // Moves farther entries one slot back until the new one fits; the old fifth drops out.
            for (; k > 0 && distances[k - 1] > distance; k--)
                (distances[k], nearest[k]) = (distances[k - 1], nearest[k - 1]);
            (distances[k], nearest[k]) = (distance, j);
        }
        Span<float> mine = this[i];
        mine.Clear();
        for (int k = 0; k < 5; k++)
        {
            // The added 0.0004, which is 2 cm squared, prevents a division by zero where places
            // coincide: such a place weighs 2500, one 2 cm off 1250.
            for (int bone = 0; bone < Bones; bone++)
                mine[bone] += weights[nearest[k]][bone] / (distances[k] + 0.0004f);
        }
        Normalise(mine);
    });

    /// <summary>Spreads weights over the surface, which takes the creases out of joints.</summary>
    /// <param name="spreadOf">How far, in metres, weights may flow at a place.</param>
    public void Smooth(Hull surface, int rounds, Func<Vector3, float> spreadOf)
    {
        // Sets count a neighbour once, although two triangles usually share an edge. The surface
        // must list its places in this table's vertex order.
        HashSet<int>[] neighbours = [.. surface.Places.Select(_ => new HashSet<int>())];
        for (int i = 0; i < surface.Corners.Count; i++)
        {
            // The third corner of a triangle wraps round to its first, so corners 3, 4, 5 give the
            // edges 3-4, 4-5 and 5-3.
            int a = surface.Corners[i], b = surface.Corners[i % 3 == 2 ? i - 2 : i + 1];
            neighbours[a].Add(b);
            neighbours[b].Add(a);
        }
        for (int round = 0; round < rounds; round++)
        {
            // Each round reads from this copy, so the result does not depend on which vertex is
            // finished first.
            var before = (float[])_shares.Clone();
            Parallel.For(0, Vertices, i => Blend(i, before, surface.Places, neighbours[i], spreadOf(surface.Places[i])));
        }
    }

    private void Blend(int vertex, float[] before, List<Vector3> places, HashSet<int> neighbours, float spread)
    {
        Span<float> mine = this[vertex];
        Span<float> around = stackalloc float[Bones];
        around.Clear();
        float total = 0;
        foreach (int other in neighbours)
        {
            float distance = (places[vertex] - places[other]).Length();
            // Near neighbours count for more: with a spread of 0.02, one 0.01 away weighs about 39
            // and one 0.02 away about 12.
            float weight = MathF.Exp(-distance * distance / (spread * spread)) / (distance + 0.01f);
            total += weight;
            for (int bone = 0; bone < Bones; bone++)
                around[bone] += before[other * Bones + bone] * weight;
        }
        // Half the old share stays and half comes from the neighbours' average, which keeps a sum
        // of 1. Without neighbours the row is left as it was.
        for (int bone = 0; bone < Bones && total > 0; bone++)
            mine[bone] = (mine[bone] + around[bone] / total) / 2;
    }

    /// <summary>The four strongest bones of a vertex.</summary>
    public (byte[] Indices, Vector4 Weights) Strongest(int vertex)
    {
        // A copy, because each bone found is set to zero here to reveal the next strongest.
        Span<float> left = stackalloc float[Bones];
        this[vertex].CopyTo(left);
        var indices = new byte[4];
        Vector4 weights = default;
        for (int k = 0; k < 4; k++)
        {
            int best = 0;
            for (int bone = 1; bone < Bones; bone++)
                best = left[bone] > left[best] ? bone : best;
            // Shares under 1.5 % are dropped; slots left over keep index 0 and weight 0.
            if (left[best] < 0.015f)
                break;
            // Bone numbers must stay below 256 to fit a byte.
            indices[k] = (byte)best;
            weights[k] = left[best];
            left[best] = 0;
        }
        // Scales the kept weights back to a sum of 1, making up for the dropped bones.
        return (indices, weights / (weights.X + weights.Y + weights.Z + weights.W));
    }

    private static float ToBone(Vector3 place, Bone bone)
    {
        Vector3 line = bone.Tail - bone.Head;
        // The clamp keeps the closest point between head and tail; the tiny minimum lets a bone
        // without length act as a point.
        float t = Math.Clamp(Vector3.Dot(place - bone.Head, line) / MathF.Max(1e-9f, line.LengthSquared()), 0, 1);
        return (place - bone.Head - line * t).Length();
    }

    /// <summary>
    /// The row must already hold some weight, since its sum is the divisor.
    /// </summary>
    private static void Normalise(Span<float> weights)
    {
        float total = 0;
        foreach (float weight in weights)
            total += weight;
        for (int i = 0; i < weights.Length; i++)
            weights[i] /= total;
    }
}
