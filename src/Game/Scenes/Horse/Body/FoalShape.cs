/*
 * Turns adult positions into foal positions with one mapping, Place, used for both skeleton and
 * meshes so that skin and joints stay together. Place scales the whole body, then corrects the
 * legs and blends in a separately scaled head. The tail is shortened afterwards, about the foal's
 * own dock.
 */
using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>
/// Bends the grown horse into a foal: nearly its full length of leg, a short narrow trunk, a small deep head with a short muzzle.
/// Meshes, coats and joints stay the same and only move.
/// </summary>
internal static class FoalShape
{
    private const float Belly = 0.9f;
    private const float LegLength = 0.74f;
    private const float TrunkHeight = 0.60f;
    private const float TrunkLength = 0.56f;
    private const float HeadSize = 0.68f;

    public static Skeleton Skeleton { get; } = HorseSkeleton.Adult.Warp(Place);

    public static SkinnedMeshData Shape(SkinnedMeshData piece)
    {
        var shaped = piece with { Positions = [.. piece.Positions.Select(Place)] };
        return piece.Name == HorseParts.Tail ? ShortenTail(shaped) : shaped;
    }

    public static Vector3 Place(Vector3 place)
    {
        var body = new Vector3(place.X * 0.62f, Height(place.Y), place.Z * TrunkLength);
        float middle = place.Z > 0 ? 0.495f : -0.72f, side = MathF.Sign(place.X) * 0.134f;
        // The belly between the legs belongs to the trunk.
        float besideBelly = Smooth(0.02f, 0.10f, MathF.Abs(place.X)) * Smooth(0.30f, 0.16f, MathF.Abs(place.Z - middle));
        // Full below 0.70 and zero above 1.02; between them only places beside the belly and near
        // a leg's middle count.
        float leg = Smooth(1.02f, 0.80f, place.Y) * MathF.Max(Smooth(0.80f, 0.70f, place.Y), besideBelly);
        if (leg > 0)
        {
            // The leg's middle moves with the trunk, but its thickness shrinks only to 0.80
            // instead of 0.56, or it would be squashed.
            body.Z += leg * (middle * TrunkLength + (place.Z - middle) * 0.80f - body.Z);
            body.X += leg * (side * 0.66f + (place.X - side) * 0.80f - body.X);
        }
        float head = Smooth(0.55f, 1.05f, place.Z) * Smooth(1.2f, 1.5f, place.Y + 0.3f * (place.Z - 0.8f)) * Smooth(0.95f, 1.10f, place.Z);
        return head > 0 ? Vector3.Lerp(body, HeadPlace(place), head) : body;
    }

    /// <summary>
    /// Both branches give 0.666 at the belly line, so the body doesn't tear there.
    /// </summary>
    private static float Height(float y) => y < Belly ? y * LegLength : Belly * LegLength + (y - Belly) * TrunkHeight;

    private static Vector3 HeadPlace(Vector3 place)
    {
        var onFace = HeadFrame.Locate(place);
        // Only the face beyond 0.19 is shortened, so the eyes, at 0.186, keep their place: 0.49
        // along becomes 0.406 before HeadSize applies.
        if (onFace.X > 0.19f) onFace.X = 0.19f + (onFace.X - 0.19f) * 0.72f;
        var fromPoll = HeadFrame.At(onFace.X, onFace.Y, place.X) - HeadFrame.Poll;
        // The poll lands where the body mapping also puts it, so head and neck meet.
        return new Vector3(0, Height(HeadFrame.Poll.Y), HeadFrame.Poll.Z * TrunkLength) + fromPoll * HeadSize;
    }

    private static SkinnedMeshData ShortenTail(SkinnedMeshData tail)
    {
        // The dock comes from the warped skeleton because the positions are warped already;
        // scaling about it keeps the tail's root in place.
        var dock = Skeleton[HorseBones.TailDock].Head;
        return tail with { Positions = [.. tail.Positions.Select(place => dock + (place - dock) * new Vector3(1, 0.62f, 0.9f))] };
    }
}
