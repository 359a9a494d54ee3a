using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A touch filter: its node is hit only while it is active.</summary>
public sealed class IgnoreUiRaycastWhenInactive : Component, ITouchFilter
{
    public bool LetsTouch(Vector2 worldPoint) => Node.ActiveInHierarchy;
}
