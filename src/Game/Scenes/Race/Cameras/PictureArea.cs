using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// What a runner with its rider takes of a camera's picture. It is measured in slopes from the way the camera looks, so it holds for any lens: what
/// lies 45 degrees to the right is at (1, 0).
/// </summary>
public readonly record struct PictureArea(Vector2 Min, Vector2 Max)
{
    /// <summary>The least distance from the camera's plane for which a slope is worked out; nearer it says nothing any more.</summary>
    private const float Nearest = 3;

    private const float HalfLength = 2.3f;

    public Vector2 Size => Max - Min;
    public Vector2 Middle => (Min + Max) / 2;

    /// <returns>Null when it is beside or behind the camera.</returns>
    public static PictureArea? Of(Node runner, Node camera, RunnerRoom room)
    {
        Vector3 at = runner.Position, forward = runner.Forward, side = runner.Right * room.ToSides;
        return Of([at - forward * HalfLength, at + forward * (HalfLength + room.Ahead), at + side, at - side, at + Vector3.UnitY * room.Height], camera);
    }

    /// <summary>The same of any things in the world.</summary>
    public static PictureArea? Of(ReadOnlySpan<Vector3> places, Node camera)
    {
        var area = new PictureArea(new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var each in places)
        {
            if (camera.ToLocal(each) is not { Z: >= Nearest } seen) return null;
            var place = new Vector2(seen.X, seen.Y) / seen.Z;
            area = area.With(new PictureArea(place, place));
        }
        return area;
    }

    /// <summary>Whether the frame's left or right side cuts the area in two.</summary>
    public bool IsCutBySidesOf(CameraFrame frame)
    {
        float left = frame.Middle.X - frame.Size.X / 2, right = frame.Middle.X + frame.Size.X / 2;
        return Min.X < left && Max.X > left || Min.X < right && Max.X > right;
    }

    /// <summary>Converts the area from slopes to halves of the picture's height.</summary>
    /// <param name="lens">What a slope of 1 is in its picture.</param>
    public PictureArea Through(float lens) => new(Min * lens, Max * lens);

    public PictureArea With(PictureArea other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));
}

/// <summary>What a runner needs around it to be well seen.</summary>
/// <param name="Height">From its hooves.</param>
/// <param name="ToSides">From its middle.</param>
/// <param name="Ahead">Of its nose.</param>
public readonly record struct RunnerRoom(float Height, float ToSides, float Ahead);
