using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>One solid of a <see cref="DistanceField"/>.</summary>
public abstract class Shape
{
    /// <summary>How far, in metres, this shape melts into the ones before it.</summary>
    public float Blend { get; init; } = 0.03f;

    /// <summary>Takes material away instead of adding it.</summary>
    public bool Carves { get; init; }

    public Vector3 Low { get; protected set; }
    public Vector3 High { get; protected set; }

    /// <summary>Roughly the distance to the surface, negative inside; exact at the surface itself.</summary>
    public abstract float Distance(Vector3 place);
}
