using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>
/// Every pattern that genes can lay over a coat, as the share of its own colour at a place on the body.
/// Names are those of the pattern textures.
/// </summary>
internal static class CoatPatterns
{
    public static IReadOnlyDictionary<string, Func<CoatPlace, float>> All { get; } = new Dictionary<string, Func<CoatPlace, float>>
    {
        ["SealBay"] = SealBay,
        ["Bay"] = Bay,
        ["WildBay"] = WildBay,
        ["DunDorsalStripe"] = DorsalStripe,
        ["DunLegBarring"] = LegBarring,
        ["Sooty"] = Sooty,
        ["Rabicano"] = Rabicano,
        ["Roan"] = Roan,
        ["Sabino"] = Sabino,
        ["DoubleSabino"] = DoubleSabino,
        ["Tobiano"] = Tobiano,
        ["Overo"] = Overo,
        ["Splashed"] = place => Splash(place, waterline: 0.80f, blaze: 0.034f),
        ["DoubleSplashed"] = place => Splash(place, waterline: 1.12f, blaze: 0.075f),
        ["VarnishRoan"] = place => VarnishRoan(place, 0.45f),
        ["DoubleVarnishRoan"] = place => VarnishRoan(place, 0.82f),
        ["BlanketAppaloosa"] = place => Blanket(place) * (1 - Spots(place, 12.5f, 0.20f, 0.46f)),
        ["DoubleLeopardAppaloosa"] = place => Leopard(place, 17, 0.14f, 0.34f),
        ["FewspotAppaloosa"] = place => Leopard(place, 7, 0.02f, 0.16f),
        ["LeopardAppaloosa"] = place => Leopard(place, 11, 0.18f, 0.44f),
        ["SnowcapAppaloosa"] = Blanket,
    };

    /// <summary>Brown over the whole body; legs, muzzle and the rims of the ears stay black.</summary>
    private static float Bay(CoatPlace at)
    {
        float leg = at.IsForehand ? at.Leg(0.70f, 0.16f) : at.Leg(0.72f, 0.13f);
        return (1 - leg) * (1 - 0.75f * at.Muzzle) * (1 - 0.9f * EarRim(at)) * (1 - 0.28f * TopLine(at)) * (1 - 0.6f * AroundEye(at));
    }

    private static float WildBay(CoatPlace at) =>
        (1 - at.Leg(0.30f, 0.08f)) * (1 - 0.45f * at.Muzzle) * (1 - 0.6f * EarRim(at)) * (1 - 0.12f * TopLine(at)) * (1 - 0.5f * AroundEye(at));

    /// <summary>Nearly black; brown shows at muzzle, eyes, flanks and inside the legs.</summary>
    private static float SealBay(CoatPlace at)
    {
        float flank = Smooth(0.30f, 0.05f, (at.Place - new Vector3(MathF.CopySign(0.2f, at.Place.X), 1.08f, -0.26f)).Length());
        float girth = Smooth(0.28f, 0.05f, (at.Place - new Vector3(MathF.CopySign(0.15f, at.Place.X), 0.98f, 0.38f)).Length());
        float below = Smooth(0.1f, -0.7f, at.Normal.Y) * Smooth(0.75f, 0.95f, at.Height);
        float nose = at.Head * Smooth(0.36f, 0.44f, at.AlongFace) * Smooth(0.60f, 0.50f, at.AlongFace);
        float soft = 0.20f * (1 - TopLine(at)) * (1 - at.Leg(0.75f));
        return MathF.Min(1, soft + 0.7f * MathF.Max(MathF.Max(flank, girth), MathF.Max(below, nose)) * (1 - at.Leg(0.72f)));
    }

    /// <summary>A dark line from the withers along the spine to the tail.</summary>
    private static float DorsalStripe(CoatPlace at) =>
        Smooth(0.024f, 0.014f, at.Side + at.HairyEdge * 0.4f) * Smooth(0.1f, 0.5f, at.Normal.Y + (at.Place.Z < -0.6f ? 0.8f : 0))
            * Smooth(1.25f, 1.35f, at.Height)
        * Smooth(0.75f, 0.55f, at.Place.Z);

    private static float LegBarring(CoatPlace at)
    {
        float joint = at.IsForehand ? 0.62f : 0.70f;
        float bars = Smooth(0.55f, 0.75f, Noise.Clouds(new Vector3(at.Place.X * 6, at.Height * 34 + at.Coarse * 2, at.Place.Z * 6), 2));
        return MathF.Min(1, 0.85f * bars * Smooth(0.24f, 0.10f, MathF.Abs(at.Height - joint)) + 0.55f * at.Leg(0.40f));
    }

    /// <summary>Black hairs mixed in from above, dappled where they thin out.</summary>
    private static float Sooty(CoatPlace at)
    {
        float from = Smooth(1.02f, 1.50f, at.Height + 0.25f * at.Coarse + 0.10f * at.Normal.Y) * (1 - 0.5f * at.Head);
        return 0.58f * from * (0.80f + 0.20f * at.Net) + 0.25f * at.Leg(0.45f);
    }

    /// <summary>White hairs in streaks over the flanks and at the root of the tail.</summary>
    private static float Rabicano(CoatPlace at)
    {
        float flank = Smooth(0.42f, 0.10f, (at.Place - new Vector3(MathF.CopySign(0.22f, at.Place.X), 1.12f, -0.24f)).Length());
        float tail = Smooth(0.20f, 0.06f, (at.Place - new Vector3(0, 1.38f, -0.75f)).Length());
        float streaks = 0.55f + 0.9f * (Noise.Clouds(new Vector3(at.Place.X * 4, at.Height * 5, at.Place.Z * 30), 2) - 0.5f);
        return 0.9f * at.Hairs(0.62f * MathF.Max(flank, tail) * streaks);
    }

    /// <summary>White hairs everywhere but on head and legs; dapples show where they lie densest.</summary>
    private static float Roan(CoatPlace at)
    {
        float body = Smooth(0.62f, 0.98f, at.Height + 0.1f * at.Coarse) * (1 - 0.86f * at.Head);
        float bloom = Smooth(0.85f, 0.45f, at.Place.Z + 0.2f * at.Coarse);
        return body * (0.14f + 0.42f * (1 - float.Lerp(0.55f, at.Net, bloom)) + 0.07f * at.Hairs(0.45f));
    }

    /// <summary>High ragged stockings, a wide blaze, flecks on the belly.</summary>
    private static float Sabino(CoatPlace at)
    {
        float ragged = 0.55f * at.Coarse + 0.35f * at.Fine;
        float stocking = Smooth(0.02f, -0.02f, at.Height - (at.IsForehand ? 0.62f : 0.74f) + ragged * 0.9f);
        float belly = Smooth(0.55f, 0.62f, Noise.Clouds(at.Place * 6.5f)
            + 0.32f * Smooth(1.05f, 0.86f, at.Height) - 0.35f * Smooth(0.95f, 1.2f, at.Height) + 0.3f * at.Fine);
        return MathF.Max(MathF.Max(stocking, belly * Smooth(0.7f, 0.85f, at.Height) * (1 - at.Head)), Blaze(at, 0.045f));
    }

    /// <summary>White all over; a little colour may be left on the ears and along the back.</summary>
    private static float DoubleSabino(CoatPlace at) =>
        1 - 0.75f * Smooth(0.70f, 0.76f, Noise.Clouds(at.Place * 5) + 0.10f * EarRim(at) + 0.3f * at.Fine) * Smooth(1.45f, 1.55f, at.Height);

    /// <summary>Large, smooth-edged patches that cross the back, white legs, a dark head.</summary>
    private static float Tobiano(CoatPlace at)
    {
        var stretched = new Vector3(at.Place.X * 1.1f, at.Height * 1.25f, at.Place.Z * 1.75f) * 1.6f + new Vector3(5.3f, 0.9f, 2.2f);
        float patches = Noise.Clouds(stretched, 2) + 0.10f * Smooth(1.25f, 1.6f, at.Height) - 0.10f * Smooth(0.4f, -0.3f, at.Normal.Y) - 0.45f * at.Head;
        patches -= 0.25f * Smooth(0.16f, 0.02f, (at.Place - new Vector3(MathF.CopySign(0.22f, at.Place.X), 1.05f, -0.30f)).Length());
        float legs = Smooth(0.012f, -0.012f, at.Height - (at.IsForehand ? 0.80f : 0.84f) + 0.25f * at.Coarse + at.HairyEdge * 0.3f);
        return MathF.Max(legs, Smooth(0.505f, 0.519f, patches + 0.03f * at.Fine));
    }

    /// <summary>Ragged patches on neck and sides that never cross the back, dark legs, a white face.</summary>
    private static float Overo(CoatPlace at)
    {
        float sides = Smooth(0.06f, 0.16f, at.Side) * Smooth(1.52f, 1.36f, at.Height - 0.62f * MathF.Max(0, at.Place.Z - 0.6f))
            * Smooth(0.80f, 0.95f, at.Height);
        float patches = Noise.Clouds(at.Place * new Vector3(1, 2.6f, 2.2f) + new Vector3(at.Place.X > 0 ? 3 : 17, 1, 4), 3)
            + 0.26f * at.Fine + 0.18f * at.Coarse;
        float body = Smooth(0.535f, 0.555f, patches) * Smooth(0.45f, 0.55f, sides + 0.5f * at.Coarse) * (1 - at.Head);
        return MathF.Max(body, Blaze(at, 0.085f));
    }

    /// <summary>White as if the horse had walked through paint: crisp edges, the more white the lower.</summary>
    private static float Splash(CoatPlace at, float waterline, float blaze)
    {
        float level = waterline + 0.05f * MathF.Sin(at.Place.Z * 5) + 0.16f * at.Coarse;
        float body = Smooth(0.008f, -0.008f, at.Height - level + at.HairyEdge * 0.25f) * (1 - at.Head);
        return MathF.Max(body, Blaze(at, blaze));
    }

    /// <summary>White hairs all over; bony places keep their colour.</summary>
    private static float VarnishRoan(CoatPlace at, float amount)
    {
        float bones = Smooth(0.05f, 0.5f, at.Ridge + 0.2f * at.Coarse);
        float face = at.Head * Smooth(0.10f, 0.04f, MathF.Abs(at.OverFace + 0.05f)) * Smooth(0.15f, 0.28f, at.AlongFace);
        float kept = MathF.Max(MathF.Max(bones * 0.8f, face * 0.6f), at.Leg(0.55f) * 0.9f);
        return amount * (1 - kept) * (0.66f + 0.26f * at.Hairs(0.35f + 0.5f * amount)) * (0.8f + 0.8f * (Noise.Clouds(at.Place * 7) - 0.2f));
    }

    /// <summary>White over croup and loins, fading forwards into single hairs.</summary>
    private static float Blanket(CoatPlace at)
    {
        float reach = 0.02f - at.Place.Z + 0.34f * (at.Height - 1.25f) + 0.35f * at.Coarse;
        float low = Smooth(0.80f, 0.98f, at.Height + 0.3f * at.Coarse);
        return MathF.Max(Smooth(0, 0.05f, reach + 0.2f * at.Fine), at.Hairs(0.5f * Smooth(-0.16f, 0.05f, reach))) * low;
    }

    private static float Leopard(CoatPlace at, float density, float smallest, float largest)
    {
        float dark = MathF.Max(Spots(at, density, smallest, largest), 0.85f * at.Muzzle);
        return (1 - dark) * (1 - 0.55f * at.Leg(0.22f, 0.10f));
    }

    /// <summary>1 in dark spots, which grow on the legs together and thin out on the head.</summary>
    private static float Spots(CoatPlace at, float density, float smallest, float largest)
    {
        float stretch = 1 - 0.35f * at.Head;
        float spot = Noise.Spots(at.Place * new Vector3(1, 0.86f, 1.08f) * density / stretch, smallest, largest, out _);
        return Smooth(1.08f, 0.92f, spot + 0.55f * at.Fine);
    }

    /// <summary>White down the front of the face, half as wide as given and wider at the muzzle.</summary>
    private static float Blaze(CoatPlace at, float halfWidth)
    {
        float width = halfWidth * (0.85f + 0.5f * Smooth(0.42f, 0.56f, at.AlongFace)) + at.HairyEdge;
        return at.Head * Smooth(0.005f, -0.005f, at.Side - width) * Smooth(0.06f, 0.10f, at.AlongFace + at.HairyEdge) * Smooth(-0.115f, -0.085f, at.OverFace);
    }

    private static float EarRim(CoatPlace at) => Smooth(2.06f, 2.13f, at.Height + 0.02f * MathF.Max(0, at.Ridge));

    private static float TopLine(CoatPlace at) => Smooth(1.30f, 1.56f, at.Height + 0.12f * at.Coarse) * Smooth(0.1f, 0.8f, at.Normal.Y + 0.3f) * (1 - at.Head);

    private static float AroundEye(CoatPlace at) =>
        Smooth(0.036f, 0.020f, (at.Place with { X = at.Side } - HeadFrame.At(0.187f, -0.048f, 0.085f)).Length());
}
