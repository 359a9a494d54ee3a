using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Paints thousands of stalks lying on each other: straw on the stable's floor, or the blades of a meadow. What is
/// painted later lies on top and is lighter. The picture goes on without a seam at all its edges.
/// </summary>
internal sealed record StalkPicture
{
    private const int Size = 1024;

    public required Vector3 Ground { get; init; }
    public required Vector3 Dark { get; init; }
    public required Vector3 Light { get; init; }

    /// <summary>The shortest and the longest stalk, in pixels, as is the width.</summary>
    public Vector2 Length { get; init; } = new(50, 150);
    public Vector2 Width { get; init; } = new(2.2f, 4.6f);
    public int Count { get; init; } = 15000;
    public int Seed { get; init; } = 5;

    public Bitmap Paint()
    {
        var random = new Random(Seed);
        var picture = new Vector3[Size * Size];
        Array.Fill(picture, Ground);
        for (int i = 0; i < Count; i++)
        {
            float height = i / (float)Count, turn = random.NextSingle() * MathF.Tau;
            var from = new Vector2(random.NextSingle(), random.NextSingle()) * Size;
            float length = float.Lerp(Length.X, Length.Y, random.NextSingle()), width = float.Lerp(Width.X, Width.Y, random.NextSingle());
            var color = Vector3.Lerp(Dark, Light, Math.Clamp(height * 0.75f + 0.45f * random.NextSingle() - 0.1f, 0, 1));
            color *= 0.9f + 0.2f * random.NextSingle();
            Draw(picture, from, new Vector2(MathF.Cos(turn), MathF.Sin(turn)), length, width, color, bend: (random.NextSingle() - 0.5f) * 0.5f);
        }
        return Bitmap.Paint(Size, Size, (x, y) => new Vector4(picture[y * Size + x], 1));
    }

    private static void Draw(Vector3[] picture, Vector2 at, Vector2 direction, float length, float width, Vector3 color, float bend)
    {
        for (float way = 0; way < length; way++)
        {
            var ahead = Vector2.Normalize(direction + new Vector2(-direction.Y, direction.X) * (bend * way / length));
            var aside = new Vector2(-ahead.Y, ahead.X);
            float half = width / 2 * MathF.Min(1, (length - way) / 12);
            for (float step = -half - 1; step <= half + 1; step += 0.7f)
            {
                // Round stalks: bright on one side, with a shadow under the other.
                float across = step / (half + 0.01f);
                var pixel = at + aside * step;
                int index = ((int)pixel.Y & (Size - 1)) * Size + ((int)pixel.X & (Size - 1));
                if (across > 1) picture[index] *= 0.93f;
                else if (across >= -1) picture[index] = Vector3.Lerp(picture[index], color * (1.05f - 0.28f * (across + 0.3f) * (across + 0.3f)), 0.85f);
            }
            at += ahead;
        }
    }
}
