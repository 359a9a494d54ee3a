using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>An error quadric: the summed squared distance to a set of planes, as a function of the place.</summary>
internal readonly record struct Quadric(double XX, double XY, double XZ, double XW, double YY, double YZ, double YW, double ZZ, double ZW, double WW)
{
    /// <summary>The plane of all places p with dot(normal, p) + offset = 0.</summary>
    public static Quadric Plane(Vector3 normal, double offset, double weight)
    {
        double x = normal.X, y = normal.Y, z = normal.Z;
        return new Quadric(x * x * weight, x * y * weight, x * z * weight, x * offset * weight, y * y * weight, y * z * weight, y * offset * weight,
            z * z * weight, z * offset * weight, offset * offset * weight);
    }

    public static Quadric operator +(in Quadric a, in Quadric b) => new(a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.XW + b.XW, a.YY + b.YY,
        a.YZ + b.YZ, a.YW + b.YW, a.ZZ + b.ZZ, a.ZW + b.ZW, a.WW + b.WW);

    public double Error(Vector3 place)
    {
        double x = place.X, y = place.Y, z = place.Z;
        return XX * x * x + 2 * XY * x * y + 2 * XZ * x * z + 2 * XW * x + YY * y * y + 2 * YZ * y * z + 2 * YW * y + ZZ * z * z + 2 * ZW * z + WW;
    }

    /// <summary>The place with the least error, or null where the planes do not pin one down.</summary>
    public Vector3? Best()
    {
        double a = YY * ZZ - YZ * YZ, b = XZ * YZ - XY * ZZ, c = XY * YZ - XZ * YY, determinant = XX * a + XY * b + XZ * c;
        if (Math.Abs(determinant) < 1e-14)
            return null;
        double e = XX * ZZ - XZ * XZ, f = XY * XZ - XX * YZ, g = XX * YY - XY * XY;
        return new Vector3((float)(-(a * XW + b * YW + c * ZW) / determinant), (float)(-(b * XW + e * YW + f * ZW) / determinant),
            (float)(-(c * XW + f * YW + g * ZW) / determinant));
    }
}
