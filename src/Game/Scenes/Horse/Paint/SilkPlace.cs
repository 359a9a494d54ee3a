using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>A place on the rider's shirt, in the terms a tailor would use.</summary>
internal readonly struct SilkPlace
{
    private static readonly Vector3 Waist = new(0, 1.81f, 0.03f);
    private static readonly Vector3 Collar = new(0, 1.985f, 0.415f);

    public SilkPlace(SurfaceTexel texel)
    {
        var place = texel.Place;
        X = place.X;
        Side = MathF.Abs(X);
        var spine = Collar - Waist;
        Up = Vector3.Dot(place - Waist, spine) / spine.LengthSquared();
        Vector3 shoulder = RiderJoints.Shoulder, elbow = RiderJoints.Elbow, wrist = RiderJoints.Wrist, right = place with { X = Side };
        float upper = Vector3.Dot(right - shoulder, elbow - shoulder) / (elbow - shoulder).LengthSquared();
        float lower = Vector3.Dot(right - elbow, wrist - elbow) / (wrist - elbow).LengthSquared();
        float toUpper = ToLine(right, shoulder, elbow), toLower = ToLine(right, elbow, wrist);
        Sleeve = toLower < toUpper ? 0.5f + 0.5f * MathF.Max(0, lower) : Math.Clamp(upper, 0, 1) * 0.5f;
        var seam = shoulder + (elbow - shoulder) * -0.04f;
        bool isAlongArm = Vector3.Dot(right - seam, Vector3.Normalize(elbow - shoulder + new Vector3(0.10f, 0.05f, 0))) > 0;
        IsSleeve = isAlongArm && MathF.Min(toUpper, toLower) < 0.082f;
        IsBack = texel.Normal.Y > -0.1f;
        IsCollar = !IsSleeve && Up > 0.955f && Side < 0.075f;
        IsCuff = IsSleeve && Sleeve > 0.875f;
    }

    /// <summary>A place on a shirt that lies flat, its back up.</summary>
    public SilkPlace(float x, float up, float? sleeve, bool isCollar)
    {
        (X, Side, Up, Sleeve) = (x, MathF.Abs(x), up, sleeve ?? 0);
        (IsSleeve, IsCollar, IsBack) = (sleeve != null, isCollar, true);
        IsCuff = Sleeve > 0.82f;
    }

    private static float ToLine(Vector3 place, Vector3 from, Vector3 to)
    {
        float t = Math.Clamp(Vector3.Dot(place - from, to - from) / (to - from).LengthSquared(), 0, 1);
        return (place - Vector3.Lerp(from, to, t)).Length();
    }

    /// <summary>Metres from the middle, positive on the rider's right.</summary>
    public float X { get; }

    public float Side { get; }

    /// <summary>0 at the waist, 1 at the collar.</summary>
    public float Up { get; }

    /// <summary>0 at the shoulder, 1 at the wrist.</summary>
    public float Sleeve { get; }

    public bool IsSleeve { get; }
    public bool IsBack { get; }
    public bool IsCollar { get; }
    public bool IsCuff { get; }
}
