using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>
/// Where every texel lies for white markings: along the face, off its middle and up the leg, each with the unevenness
/// that hair gives an edge. The coat's shader draws each horse's own markings from it.
/// </summary>
internal static class MarkingsPicture
{
    /// <summary>The metres that a full channel of the picture stands for; the shader multiplies by the same numbers.</summary>
    private const float FaceLength = 0.65f;

    private const float FaceHalfWidth = 0.12f;
    private const float LegHeight = 0.8f;

    public static Bitmap Draw(SurfaceMap body) => body.Paint(texel =>
    {
        var at = new CoatPlace(texel);
        float front = at.Head * Smooth(-0.105f, -0.080f, at.OverFace);
        float offMiddle = front > 0.5f ? at.Side + at.HairyEdge * 0.7f : FaceHalfWidth;
        return new Vector4(at.AlongFace / FaceLength, offMiddle / FaceHalfWidth, (at.Height + at.HairyEdge * 1.2f) / LegHeight, at.IsForehand ? 1 : 0);
    }, every: 2);
}
