/*
 * Makes the mesh of both eyes and the picture that covers them. Make builds each eye as part of a
 * slightly stretched sphere round an axis pointing sideways, and takes texture places straight
 * from the normals. Draw paints for that flat projection, so the 0.48 there and the radii here
 * must be changed together.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Two dark, moist eyes with a level pupil.</summary>
internal static class EyeMaker
{
    private const float Radius = 0.0208f;

    public static MeshSketch Make(bool coarse)
    {
        var eyes = new MeshSketch();
        int rings = coarse ? 4 : 10, spokes = coarse ? 6 : 20;
        foreach (int side in (int[])[1, -1])
        {
            int firstCorner = eyes.Corners.Count, firstVertex = eyes.Count;
            var centre = HeadFrame.At(0.186f, -0.050f, 0.0730f * side);
            for (int ring = 0; ring <= rings; ring++)
            {
                // The last spoke repeats the first, so a ring has spokes + 1 vertices; the index
                // step below relies on it. Rings reach 0.62 of a half turn, about 112 degrees, a
                // little past the widest place.
                for (int spoke = 0; spoke <= spokes; spoke++)
                {
                    (float sin, float cos) = MathF.SinCos(ring * MathF.PI * 0.62f / rings);
                    (float up, float forward) = MathF.SinCos(spoke * MathF.Tau / spokes);
                    var normal = new Vector3(cos * side, sin * up, sin * forward);
                    eyes.Add(centre + normal * new Vector3(Radius, Radius, Radius * 1.1f), normal,
                        new Vector2(0.5f + normal.Z * 0.48f, 0.5f - normal.Y * 0.48f));
                }
            }
            for (int ring = 0; ring < rings; ring++)
            {
                for (int spoke = 0; spoke < spokes; spoke++)
                {
                    int a = firstVertex + ring * (spokes + 1) + spoke, b = a + spokes + 1;
                    eyes.Corners.AddRange([a, b, a + 1, a + 1, b, b + 1]);
                }
            }
            // Mirroring by side reverses the winding of one eye. Starting at firstCorner leaves
            // the other eye's triangles alone, as they need their own centre.
            eyes.FaceOutwards(firstCorner, place => place - centre);
        }
        return eyes;
    }

    public static Bitmap Draw() => Bitmap.Paint(128, 128, (x, y) =>
    {
        var place = new Vector2((x + 0.5f) / 64 - 1, (y + 0.5f) / 64 - 1);
        // The pupil is twice as wide as high. The eye's widest place falls at length 0.96, or iris
        // 1.55, just beyond where the rim colour is complete.
        float pupil = new Vector2(place.X / 0.40f, place.Y / 0.20f).Length(), iris = place.Length() / 0.62f;
        float fibres = Noise.Clouds(new Vector3(MathF.Atan2(place.Y, place.X) * 9, iris * 2, 0), 2);
        Vector3 brown = Vector3.Lerp(new(0.10f, 0.05f, 0.03f), new(0.23f, 0.125f, 0.06f), fibres * Curves.Smooth(0.4f, 1, iris));
        Vector3 color = Vector3.Lerp(new(0.02f, 0.016f, 0.022f), brown, Curves.Smooth(0.9f, 1.2f, pupil));
        color = Vector3.Lerp(color, new(0.05f, 0.035f, 0.03f), Curves.Smooth(0.92f, 1.05f, iris));
        return new Vector4(Vector3.Lerp(color, new(0.07f, 0.05f, 0.045f), Curves.Smooth(1.36f, 1.5f, iris)), 1);
    });
}
