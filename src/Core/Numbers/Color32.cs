/*
 * Stores a colour as bytes and converts from Color, clamping and rounding each part.
 */
namespace Klavern;

/// <summary>A colour packed into four bytes.</summary>
public readonly record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static implicit operator Color32(Color color) =>
        new(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    /// <summary>
    /// A part of 0.5 gives 127.5, a tie that rounds to the even 128; 1.7 is clamped first and gives
    /// 255.
    /// </summary>
    private static byte ToByte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
