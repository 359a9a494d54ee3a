using System.Numerics;

namespace Klavern.Engine.Synthesis;

/// <summary>The Fourier transform, between a wave and the pitches it is made of.</summary>
public static class Fourier
{
    /// <summary>In place; the length must be a power of two. Running it twice gives the wave back, reversed and multiplied by the length.</summary>
    public static void Transform(Span<Complex> values)
    {
        int length = values.Length;
        if (!BitOperations.IsPow2(length)) throw new ArgumentException("The length must be a power of two.");
        for (int i = 1, j = 0; i < length; i++)
        {
            int bit = length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (values[i], values[j]) = (values[j], values[i]);
        }
        var turns = new Complex[length / 2];
        for (int i = 0; i < turns.Length; i++) turns[i] = Complex.FromPolarCoordinates(1, -2 * Math.PI * i / length);
        for (int half = 1; half < length; half *= 2)
        {
            int stride = length / (half * 2);
            for (int start = 0; start < length; start += half * 2)
            {
                for (int i = 0; i < half; i++)
                {
                    var even = values[start + i];
                    var odd = values[start + half + i] * turns[i * stride];
                    values[start + i] = even + odd;
                    values[start + half + i] = even - odd;
                }
            }
        }
    }
}
