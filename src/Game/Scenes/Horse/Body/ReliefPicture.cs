using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The normal map of a piece: it lets a coarse mesh shade like the finest one.</summary>
internal static class ReliefPicture
{
    public static Bitmap Draw(SurfaceMap map) =>
        map.Paint(texel => new Vector4(texel.Normal * 0.5f + new Vector3(0.5f), texel.IsCovered ? texel.Openness : 1));
}
