using System.Numerics;

namespace Klavern.Engine;

/// <summary>A corner of something drawn: where in the window, and which point of the texture.</summary>
internal readonly record struct Corner(Vector2 Place, Vector2 Uv);
