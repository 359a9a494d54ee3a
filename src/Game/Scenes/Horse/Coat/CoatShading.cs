/*
 * Works out one grey for a place on the horse. At first adds up hair grain, raised or hollow
 * muscle and the lie of the surface, then multiplies, so that muzzle, nostrils and eye rims darken
 * whatever the body gave. Places lower than 0.095 take the grey of Hoof instead.
 */
using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>The light grey ground that every coat is tinted on: lie of the hair, muscles, muzzle and hooves.</summary>
internal static class CoatShading
{
    public static float At(CoatPlace at)
    {
        // Z is scaled least, so the noise changes slowest along it and gives streaks instead of
        // dots.
        float hair = Noise.Clouds(new Vector3(at.Place.X * 260, at.Place.Y * 130, at.Place.Z * 62), 2) - 0.5f;
        float shade = 0.86f + 0.10f * hair + 0.05f * at.Coarse;
        shade += 0.13f * Smooth(0.02f, 0.35f, at.Ridge) - 0.20f * Smooth(0, -0.35f, at.Ridge);
        shade += 0.05f * Smooth(0.3f, -0.7f, at.Normal.Y) * Smooth(0.75f, 0.95f, at.Height)
            - 0.08f * Smooth(1.35f, 1.58f, at.Height) * Smooth(0.2f, 0.9f, at.Normal.Y);
        shade *= 1 - 0.09f * at.Net * Smooth(0.95f, 1.15f, at.Height) * Smooth(0.70f, 0.35f, at.Place.Z);
        shade *= 0.90f + 0.10f * at.Openness;
        // Coarse shifts the edge of the muzzle, which keeps it ragged. At full effect 0.58 of the
        // shade is left.
        shade *= 1 - 0.42f * at.Head * Smooth(0.50f, 0.575f, at.AlongFace + 0.03f * at.Coarse);
        shade *= 1 - 0.80f * Nostril(at) - 0.55f * EyeRim(at);
        return at.Height < 0.095f ? Hoof(at) : shade;
    }

    private static float Nostril(CoatPlace at) => Smooth(0.024f, 0.012f, (at.Place with { X = at.Side } - HeadFrame.At(0.570f, -0.038f, 0.055f)).Length());

    private static float EyeRim(CoatPlace at) => Smooth(0.029f, 0.019f, (at.Place with { X = at.Side } - HeadFrame.At(0.187f, -0.048f, 0.085f)).Length());

    /// <summary>Growth rings run round the hoof; the hairline above it is dark.</summary>
    private static float Hoof(CoatPlace at)
    {
        float rings = Noise.Clouds(new Vector3(at.Place.X * 8, at.Height * 170, at.Place.Z * 8), 2) - 0.5f;
        return 0.50f + 0.16f * rings - 0.12f * Smooth(0.078f, 0.092f, at.Height);
    }
}
