using System.Numerics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>Draws all particles of a system at once.</summary>
internal sealed class ParticleRenderer(ParticleSystem system) : Renderer
{
    /// <summary>How high the middle of a particle stays above the ground, in its sizes: what reached into the ground would end there at a hard line.</summary>
    private const float Lowest = 0.45f;

    private readonly CardBuffer _buffer = new();
    private readonly List<Card> _cards = [];

    public override Ball Bounds
    {
        get
        {
            if (system.Count == 0) return new Ball(Node.Position, 0);
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var particle in system.Particles)
            {
                min = Vector3.Min(min, particle.Place);
                max = Vector3.Max(max, particle.Place);
            }
            var ball = new Ball((min + max) / 2, Vector3.Distance(min, max) / 2 + system.Size.Y * system.Growth + system.Streak * system.Speed.Y);
            return system.StaysInWorld ? ball : ball.At(Node);
        }
    }

    internal override ShaderForm Form => ShaderForm.Cards;
    internal override Mesh? DrawnMesh => system.Count == 0 ? null : CardBuffer.Mesh;

    protected override void OnCreate()
    {
        Shadows = ShadowCasting.Off;
        TakesShadows = false;
        Material = new Material(system.Glows ? Shaders.Unlit : Shaders.Matt)
        {
            MainTexture = system.Texture ?? ParticleShapes.PictureOf(system.Shape), IsTransparent = true, IsTwoSided = true,
        };
    }

    internal override void Place(ShaderProgram program) { }

    internal override void DrawPart(Mesh mesh, int part)
    {
        _cards.Clear();
        float scale = MathF.Abs(Node.WorldScale.Y);
        foreach (var particle in system.Particles) _cards.Add(CardOf(particle, scale));
        _buffer.Draw(CollectionsMarshal.AsSpan(_cards));
    }

    private Card CardOf(in ParticleSystem.Particle particle, float scale)
    {
        float share = particle.Age / particle.Lifetime;
        var (place, velocity) = (particle.Place, particle.Velocity);
        if (!system.StaysInWorld) (place, velocity) = (Node.ToWorld(place), Vector3.Transform(velocity * scale, Node.Rotation));
        var color = Color.Lerp(particle.Color, system.EndColor, share);
        if (share < system.FadeIn) color = color.WithAlpha(color.A * share / system.FadeIn);
        float size = particle.Size * scale * float.Lerp(1, system.Growth, share);
        if (system.GroundBelow is { } below) place.Y = MathF.Max(place.Y, Node.Position.Y - below * scale + size * Lowest);
        return new Card(place, size, velocity * system.Streak, particle.Rotation, color);
    }

    protected override void OnDestroyed() => _buffer.Free();
}
