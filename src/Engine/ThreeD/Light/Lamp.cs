using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// A light besides the sun. It shines along its node's forward axis from afar, or with a
/// <see cref="Reach"/> all around its place. It lights the nodes on its layers and throws no shadow.
/// </summary>
public sealed class Lamp : Component
{
    public Color Color = Color.White;
    public float Strength = 1;

    /// <summary>How far the light carries; 0 is a light from afar.</summary>
    public float Reach;

    /// <summary>A light from afar shines only where the camera is this near: stages do not light each other.</summary>
    public float StageRadius = float.PositiveInfinity;

    public RenderLayer Layers = RenderLayer.All;

    internal Vector4 Place => Reach > 0 ? new Vector4(Node.Position, 1) : new Vector4(-Node.Forward, 0);
    internal Vector4 Light => new(Color.R * Strength, Color.G * Strength, Color.B * Strength, Reach);

    internal bool Lights(Camera camera) =>
        (Layers & camera.Layers) != 0 && Vector3.Distance(Node.Position, camera.Node.Position) < StageRadius;

    protected override void OnEnabled() => SceneRenderer.Lamps.Add(this);
    protected override void OnDisabled() => SceneRenderer.Lamps.Remove(this);
}
