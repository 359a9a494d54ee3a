using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The fine shape of a piece as a picture: it lets a coarse mesh shade like the finest one.</summary>
static class ReliefPicture
{
    public static Picture Draw(SurfaceMap map) => Picture.Paint(map.Size, map.Size, (x, y) =>
    {
        int at = y % map.Rows * map.Size + x;
        Vector3 normal = map.Normals[at] * new Vector3(y < map.Rows ? 1 : -1, 1, 1);
        return new Vector4(normal * 0.5f + new Vector3(0.5f), map.Covered[at] ? map.Openness[at] : 1);
    });
}
