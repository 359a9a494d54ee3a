using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Tileable noise: places run from 0 to 1, and it goes on without a seam at every edge.</summary>
internal static class Tiling
{
    /// <summary>Clouds of noise from 0 to 1, with so many hills and valleys across and down, and smaller ones on them.</summary>
    public static float Clouds(float u, float v, int across, int down, int octaves = 1)
    {
        float sum = 0, total = 0;
        for (float weight = 1; octaves-- > 0; weight *= 0.6f, across *= 2, down *= 2)
        {
            float x = u * across, y = v * down, a = Curves.Smooth(0, 1, x % 1), b = Curves.Smooth(0, 1, y % 1);
            sum += weight * float.Lerp(float.Lerp(At(x, y), At(x + 1, y), a), float.Lerp(At(x, y + 1), At(x + 1, y + 1), a), b);
            total += weight;
        }
        return sum / total;

        float At(float x, float y) => Noise.Hash((int)x % across, (int)y % down, across * 31 + down);
    }
}
