using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// What a bright light far away does to a lens: a glow around it, and pale discs across the picture when the camera
/// looks near it. The light comes along the node's forward axis.
/// </summary>
public sealed class LensFlare : Renderer
{
    private const float Distance = 60;
    private readonly CardBuffer _buffer = new();

    public Color Color = new(1, 0.92f, 0.75f, 0.6f);

    /// <summary>Of the glow, as a share of the distance it is drawn at.</summary>
    public float Size = 0.45f;

    /// <summary>How strongly the discs show.</summary>
    public float Discs = 0.10f;

    /// <summary>Always in view: what is drawn depends on the camera alone.</summary>
    public override Ball Bounds => SceneRenderer.Drawing is { } camera ? new Ball(camera.Node.Position + camera.Node.Forward * Distance, Distance) : default;

    internal override ShaderForm Form => ShaderForm.Cards;
    internal override Mesh? DrawnMesh => CardBuffer.Mesh;

    protected override void OnCreate()
    {
        Shadows = ShadowCasting.Off;
        TakesShadows = false;
        Material = new Material("Flare") { MainTexture = ParticleShapes.PictureOf(ParticleShape.Dot), IsTransparent = true, IsTwoSided = true };
    }

    internal override void Place(ShaderProgram program) { }

    internal override void DrawPart(Mesh mesh, int part)
    {
        var (camera, towardsLight) = (SceneRenderer.Drawing!.Node, -Node.Forward);
        float inView = Vector3.Dot(towardsLight, camera.Forward);
        if (inView < 0.3f) return;

        float strength = Color.A * MathF.Min(1, (inView - 0.3f) * 3);
        Span<Card> cards = stackalloc Card[5];
        cards[0] = At(0, Size, strength * 0.5f);
        cards[1] = At(0, Size * 0.2f, strength);
        cards[2] = At(0.55f, 0.05f, strength * Discs);
        cards[3] = At(1.35f, 0.11f, strength * Discs);
        cards[4] = At(1.75f, 0.20f, strength * Discs * 0.7f);
        _buffer.Draw(cards);

        // 0 is at the light, 1 in the middle of the picture, 2 as far on the other side.
        Card At(float across, float size, float alpha) => new(
            camera.Position + Vector3.Lerp(towardsLight, camera.Forward, across) * Distance,
            size * Distance, Vector3.Zero, 0, Color.WithAlpha(alpha));
    }

    protected override void OnDestroyed() => _buffer.Free();
}
