using System.Numerics;

namespace Klavern;

/// <summary>
/// The game's shared random number generator, for the main thread. Everything that wants a source of its own takes it from here, so that one seed
/// repeats a whole run.
/// </summary>
public static class SharedRandom
{
    private static Random _random = new();

    public static void Seed(int seed) => _random = new Random(seed);

    /// <summary>From <paramref name="min"/> up to but not including <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => _random.Next(min, max);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>Uniform, 0 included and 1 excluded.</summary>
    public static float Value => _random.NextSingle();

    public static Vector3 InsideUnitSphere
    {
        get
        {
            while (true)
            {
                var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
                if (point.LengthSquared() <= 1) return point;
            }
        }
    }

    public static Random NewSource() => new(_random.Next());
}
