/*
 * Scatters 5200 small leaves over a dark ground in an array, later ones covering earlier ones, and
 * then copies the array into a bitmap.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Small leaves, close together, for hedges and beds. Alpha marks the blossoms, which take the colour of the mesh.</summary>
internal static class FoliagePicture
{
    private const int Size = 256;

    public static Bitmap Paint()
    {
        // The fixed seed gives the same picture each time. A blossom takes one draw more than a
        // leaf, so changing its condition moves all leaves after it.
        var random = new Random(4);
        var pixels = new Vector4[Size * Size];
        Array.Fill(pixels, new Vector4(0.08f, 0.12f, 0.08f, 0));
        for (int i = 0; i < 5200; i++)
        {
            int left = random.Next(Size), top = random.Next(Size);
            float light = Tiling.Clouds(left / (float)Size, top / (float)Size, 8, 8, 2) * 0.8f + 0.4f * random.NextSingle() - 0.1f;
            var leaf = new Vector4(Vector3.Lerp(new Vector3(0.10f, 0.15f, 0.10f), new Vector3(0.23f, 0.31f, 0.17f), light),
                i > 3000 && light > 0.42f ? 0.65f + 0.35f * random.NextSingle() : 0);
            // The product term leans the leaf: at i % 3 = 0 the pixel (2, 2) gives 4 and is in,
            // (2, -2) gives 12 and is out. The mask wraps leaves round the edges, which needs Size
            // to be a power of two.
            for (int y = -3; y <= 3; y++)
                for (int x = -3; x <= 3; x++)
                    if (x * x + y * y + x * y * (i % 3 - 1) < 8) pixels[((top + y) & (Size - 1)) * Size + ((left + x) & (Size - 1))] = leaf;
        }
        return Bitmap.Paint(Size, Size, (x, y) => pixels[y * Size + x]);
    }
}
