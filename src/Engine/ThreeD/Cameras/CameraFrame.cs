using System.Globalization;
using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// What of a camera's picture must be seen: a frame's middle, from the point that the camera looks at, and its size, in halves of the picture's
/// height at a magnification of 1, y up. In a layout: "x,y,width,height".
/// </summary>
public readonly record struct CameraFrame(Vector2 Middle, Vector2 Size)
{
    public CameraFrame(float x, float y, float width, float height) : this(new Vector2(x, y), new Vector2(width, height)) { }

    public static CameraFrame Parse(string text) => text.Split(',') is [var x, var y, var width, var height]
        ? new CameraFrame(Number(x), Number(y), Number(width), Number(height))
        : throw new FormatException($"'{text}' is no frame: \"x,y,width,height\"");

    public static CameraFrame Lerp(CameraFrame from, CameraFrame to, float share) =>
        new(Vector2.Lerp(from.Middle, to.Middle, share), Vector2.Lerp(from.Size, to.Size, share));

    /// <summary>The lens that fits the frame whole into a room of the picture, whose middle and width are given in halves of the picture's height.</summary>
    internal (float Magnification, Vector2 Shift) FitInto(float middle, float width)
    {
        float magnification = MathF.Min(width / Size.X, 2 / Size.Y);
        return (magnification, new Vector2(middle, 0) - Middle * magnification);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
