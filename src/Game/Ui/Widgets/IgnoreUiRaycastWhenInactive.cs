using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>What cannot be seen cannot be touched.</summary>
public sealed class IgnoreUiRaycastWhenInactive : Component, ITouchFilter
{
    public bool LetsTouch(Vector2 worldPoint) => Node.ActiveInHierarchy;
}
