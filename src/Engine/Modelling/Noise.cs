using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Repeatable 3D noise: the same place always gives the same value.</summary>
public static class Noise
{
    /// <summary>Smooth values from 0 to 1, one hill or valley per unit.</summary>
    public static float Value(Vector3 place)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y), z = (int)MathF.Floor(place.Z);
        float a = Ease(place.X - x), b = Ease(place.Y - y), c = Ease(place.Z - z);
        float near = Mix(Mix(Hash(x, y, z), Hash(x + 1, y, z), a), Mix(Hash(x, y + 1, z), Hash(x + 1, y + 1, z), a), b);
        float far = Mix(Mix(Hash(x, y, z + 1), Hash(x + 1, y, z + 1), a), Mix(Hash(x, y + 1, z + 1), Hash(x + 1, y + 1, z + 1), a), b);
        return Mix(near, far, c);
    }

    /// <summary>Hills with smaller hills on them, from 0 to 1.</summary>
    public static float Clouds(Vector3 place, int octaves = 3)
    {
        float sum = 0, weight = 0.5f, total = 0;
        for (int i = 0; i < octaves; i++)
        {
            sum += Value(place) * weight;
            total += weight;
            weight *= 0.5f;
            place = place * 2.03f + new Vector3(7.1f, 3.3f, 1.7f);
        }
        return sum / total;
    }

    /// <summary>
    /// Scattered spots, one per unit cell: 0 in the middle of the nearest, 1 at its rim.
    /// Their radii lie between the two given ones, in units.
    /// </summary>
    public static float Spots(Vector3 place, float smallest, float largest, out Vector3 cell)
    {
        int x = (int)MathF.Floor(place.X), y = (int)MathF.Floor(place.Y), z = (int)MathF.Floor(place.Z);
        float nearest = float.MaxValue;
        cell = default;
        for (int i = -1; i <= 1; i++)
        {
            for (int j = -1; j <= 1; j++)
            {
                for (int k = -1; k <= 1; k++)
                {
                    var corner = new Vector3(x + i, y + j, z + k);
                    var centre = corner + new Vector3(Hash(x + i, y + j, z + k), Hash(x + i + 71, y + j, z + k), Hash(x + i, y + j + 113, z + k));
                    float size = Mix(smallest, largest, Hash(x + i, y + j, z + k + 37));
                    float distance = (place - centre).Length() / size;
                    if (distance >= nearest)
                        continue;
                    nearest = distance;
                    cell = corner;
                }
            }
        }
        return nearest;
    }

    /// <summary>An even random value from 0 to 1 for three whole numbers.</summary>
    public static float Hash(int x, int y, int z)
    {
        uint h = unchecked((uint)(x * 374761393 + y * 668265263 + z * 1274126177));
        h = (h ^ h >> 13) * 1274126177u;
        h ^= h >> 16;
        return (h & 0xffffff) / 16777216f;
    }

    private static float Ease(float t) => t * t * (3 - 2 * t);

    private static float Mix(float a, float b, float t) => a + (b - a) * t;
}
