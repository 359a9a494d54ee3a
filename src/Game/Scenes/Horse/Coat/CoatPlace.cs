using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>A place on the horse's skin with everything that coat patterns ask about it. Shares run from 0 to 1.</summary>
internal readonly struct CoatPlace
{
    public CoatPlace(SurfaceTexel texel)
    {
        Place = texel.Place;
        Normal = texel.Normal;
        Openness = texel.Openness;
        Ridge = texel.Ridge;
        Side = MathF.Abs(Place.X);
        Head = Smooth(1.02f, 1.10f, Place.Z) * Smooth(1.40f, 1.46f, Place.Y + 0.2f * (Place.Z - 1));
        var onFace = HeadFrame.Locate(Place);
        AlongFace = onFace.X;
        OverFace = onFace.Y;
        Coarse = Noise.Clouds(Place * 9) - 0.5f;
        Fine = Noise.Clouds(Place * 45) - 0.5f;
    }

    public Vector3 Place { get; }
    public Vector3 Normal { get; }
    public float Openness { get; }
    public float Ridge { get; }

    /// <summary>How far the place lies to the side of the horse's middle.</summary>
    public float Side { get; }

    /// <summary>1 on the head, 0 from the upper neck on.</summary>
    public float Head { get; }

    /// <summary>Metres from the poll towards the muzzle, and height over the line of the forehead.</summary>
    public float AlongFace { get; }

    public float OverFace { get; }

    /// <summary>Coarse and fine noise, about -0.3 to 0.3, by which the edges of patterns wander.</summary>
    public float Coarse { get; }

    public float Fine { get; }

    public float Height => Place.Y;

    public bool IsForehand => Place.Z > 0;

    /// <summary>A ragged edge as hairs make it, in metres.</summary>
    public float HairyEdge => Fine * 0.022f + Coarse * 0.02f;

    /// <summary>1 below the given height on the legs, with a soft, wandering edge.</summary>
    public float Leg(float height, float softness = 0.12f) => Smooth(height + softness, height - softness, Height + 0.10f * Coarse);

    public float Muzzle => Head * Smooth(0.46f, 0.56f, AlongFace + 0.04f * Coarse);

    /// <summary>Single hairs: most places are near 0 or 1, and the given share of them is 1.</summary>
    public float Hairs(float share)
    {
        var alongCoat = new Vector3(Place.X * 330, Place.Y * 190, Place.Z * 95);
        return Smooth(0.55f, 0.35f, Noise.Value(alongCoat) + 0.62f - share * 1.12f);
    }

    /// <summary>The dark net between the round dapples of a horse in bloom: 0 within a dapple.</summary>
    public float Net => Smooth(0.40f, 1.05f, Noise.Spots(Place * new Vector3(17, 19, 16) + new Vector3(Coarse * 0.6f), 0.58f, 0.70f, out _));
}
