using System.Numerics;

namespace Klavern.Engine;

/// <summary>A vertex of a quad: its place in the window and its texture coordinates.</summary>
internal readonly record struct Corner(Vector2 Place, Vector2 Uv);
