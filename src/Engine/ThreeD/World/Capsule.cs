using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// A capsule, a cylinder with round ends, that moves with its node. The height is that from end to end, along the node's own axis: 0 for x, 1 for y,
/// 2 for z.
/// </summary>
public readonly record struct Capsule(Node Node, Vector3 Center, float Radius, float Height, int Direction = 1);
