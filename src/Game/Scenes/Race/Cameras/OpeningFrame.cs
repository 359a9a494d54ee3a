using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The frame of one picture in the making: it begins with what must be seen, and opens for others as long as the nearest keeps its size. All of it is
/// in slopes, as <see cref="PictureArea"/>.
/// </summary>
/// <param name="area">What must be seen.</param>
/// <param name="height">Of the runner there, as it is seen.</param>
internal sealed class OpeningFrame(PictureArea area, float height)
{
    private const float ShareOfWidth = 0.92f;

    private PictureArea _area = area;
    private float _tallest = height;

    /// <summary>The frame's width, as a multiple of its height.</summary>
    public required float Shape { get; init; }

    /// <summary>How much of the frame's height is filled, at most, and by how much the middle of what is seen stands below that of the frame.</summary>
    public required float ShareOfHeight { get; init; }
    public float BelowMiddle { get; init; }

    /// <summary>The share of the frame's height that the nearest runner takes at most.</summary>
    public float Largest { get; init; } = 1;

    public CameraFrame Now
    {
        get
        {
            float height = MathF.Max(HeightFor(_area), _tallest / Largest);
            return new CameraFrame(_area.Middle + new Vector2(0, BelowMiddle * height), new Vector2(height * Shape, height));
        }
    }

    /// <param name="smallest">The share of the frame's height that the nearest runner must keep.</param>
    public void OpenFor(PictureArea other, float height, float smallest)
    {
        var (both, taller) = (_area.With(other), MathF.Max(_tallest, height));
        if (taller / HeightFor(both) >= smallest) (_area, _tallest) = (both, taller);
    }

    private float HeightFor(PictureArea shown) => MathF.Max(shown.Size.Y / ShareOfHeight, shown.Size.X / Shape / ShareOfWidth);
}
