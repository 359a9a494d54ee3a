using System.Numerics;

namespace Klavern.Engine;

/// <summary>So many particles at once, so many seconds after the system began.</summary>
public readonly record struct ParticleBurst(float Time, int Count);

/// <summary>
/// A particle emitter: dust, rain, confetti. Settings are fields, so that a layout can make one. It stands still with the game's time and with
/// <see cref="SimulationSpeed"/> 0. Box, sizes and speeds grow with its node's scale.
/// </summary>
public sealed class ParticleSystem : Component
{
    /// <summary>An emitter that moves farther in one frame was put somewhere else, and leaves no trail on the way.</summary>
    private const float LongestStep = 8;

    /// <summary>In seconds. What a longer frame would have emitted, while the machine slept or halted, is not made up for in one cloud.</summary>
    private const float LongestFrame = 0.25f;

    private readonly List<Particle> _particles = [];
    private float _unborn, _age;
    private Vector3 _lastPlace;
    private ParticleRenderer _renderer = null!;

    public bool PlayOnCreate = true;
    public bool Loops = true;

    /// <summary>Seconds in which it makes particles, unless it loops.</summary>
    public float Duration = 5;

    /// <summary>Particles per second, and at once whenever it begins.</summary>
    public float Rate = 10;
    public int Burst;
    public int MostParticles = 500;

    public IReadOnlyList<ParticleBurst> Bursts { get; set; } = [];

    public Vector2 Lifetime = new(1, 2);
    public Vector2 Speed = new(1, 2);
    public Vector2 Size = new(0.1f, 0.2f);
    public Vector2 Spin;

    /// <summary>They start anywhere in this box and fly up its Y axis, up to so many degrees aside.</summary>
    public Vector3 Box;
    public float Spread = 20;

    public float Gravity;

    /// <summary>Pushes them as gravity does, in any direction.</summary>
    public Vector3 Wind;

    /// <summary>How fast the air brakes them, in shares of their speed per second.</summary>
    public float Drag;

    /// <summary>How many times its first size a particle has at its end.</summary>
    public float Growth = 1;

    /// <summary>A particle starts with a colour between these two and then takes on <see cref="EndColor"/>.</summary>
    public Color StartColor = Color.White, OtherStartColor = Color.White;
    public Color EndColor = new(1, 1, 1, 0);

    /// <summary>In place of the two start colours: each takes any colour along these evenly spaced keys.</summary>
    public Color[] StartGradient = [];

    /// <summary>The share of its life over which a particle appears.</summary>
    public float FadeIn;

    /// <summary>Particles stay where they are in the world when the emitter moves on.</summary>
    public bool StaysInWorld = true;

    /// <summary>How far below the emitter lies the ground that they rise from. Over it they keep clear of it; without it they fly anywhere.</summary>
    public float? GroundBelow;

    /// <summary>Above 0 they are streaks as long as they fly in so many seconds: rain.</summary>
    public float Streak;

    /// <summary>Plays wherever a particle ends.</summary>
    public ParticleSystem? AtEnd;

    public float SimulationSpeed = 1;
    public ParticleShape Shape;

    /// <summary>Takes the place of <see cref="Shape"/>.</summary>
    public Texture? Texture;

    /// <summary>Shines by itself instead of taking the light of the world.</summary>
    public bool Glows;

    public bool IsPlaying { get; private set; }
    public int Count => _particles.Count;

    internal List<Particle> Particles => _particles;

    /// <summary>Begins or goes on, the systems below its node as well.</summary>
    public void Play()
    {
        foreach (var system in Node.GetComponentsInChildren<ParticleSystem>(includeInactive: true))
        {
            if (!system.IsPlaying && system._age <= 0) system.Emit(system.Burst);
            system.IsPlaying = true;
        }
    }

    public void Emit(int count)
    {
        for (int i = 0; i < count; i++) Add(Node.Position);
    }

    protected override void OnCreate()
    {
        _renderer = new ParticleRenderer(this);
        Node.AddComponent(_renderer);
        _lastPlace = Node.Position;
        if (PlayOnCreate) Play();
    }

    protected override void OnEnabled() => _lastPlace = Node.Position;
    protected override void OnDestroyed() => _renderer.Destroy();

    protected override void OnFrame()
    {
        float seconds = (float)Clock.Delta * SimulationSpeed;
        if (!IsPlaying || seconds <= 0) return;
        Move(seconds);
        if (Vector3.Distance(_lastPlace, Node.Position) > LongestStep) _lastPlace = Node.Position;
        for (int i = 0; i < Bursts.Count; i++)
            if (Bursts[i].Time >= _age && Bursts[i].Time < _age + seconds) Emit(Bursts[i].Count);
        _age += seconds;
        if (Loops || _age < Duration) EmitTrail(seconds);
        _lastPlace = Node.Position;
    }

    /// <summary>Emits particles along the way since the last step: a fast emitter leaves an even trail, not one heap per frame.</summary>
    private void EmitTrail(float seconds)
    {
        _unborn += Rate * Math.Min(seconds, LongestFrame);
        int born = (int)_unborn;
        _unborn -= born;
        for (int i = 0; i < born; i++) Add(Vector3.Lerp(_lastPlace, Node.Position, (i + 1f) / born));
    }

    private void Add(Vector3 place)
    {
        if (_particles.Count >= MostParticles) return;
        var start = Box * new Vector3(SharedRandom.Value - 0.5f, SharedRandom.Value - 0.5f, SharedRandom.Value - 0.5f);
        float aside = Spread * MathF.Sqrt(SharedRandom.Value) * MathF.PI / 180, turn = SharedRandom.Value * MathF.Tau;
        var direction = new Vector3(MathF.Sin(aside) * MathF.Cos(turn), MathF.Cos(aside), MathF.Sin(aside) * MathF.Sin(turn));
        var velocity = direction * Between(Speed);
        if (StaysInWorld)
        {
            start = place + Vector3.Transform(start * Node.WorldScale, Node.Rotation);
            velocity = Vector3.Transform(velocity * Node.WorldScale, Node.Rotation);
        }
        _particles.Add(new Particle
        {
            Place = start, Velocity = velocity, Lifetime = Between(Lifetime), Size = Between(Size), Spin = Between(Spin),
            Rotation = Spin == default ? 0 : SharedRandom.Value * MathF.Tau, Color = AnyStartColor(),
        });
    }

    private Color AnyStartColor()
    {
        if (StartGradient.Length == 0) return Color.Lerp(StartColor, OtherStartColor, SharedRandom.Value);
        float at = SharedRandom.Value * (StartGradient.Length - 1);
        return Color.Lerp(StartGradient[(int)at], StartGradient[Math.Min((int)at + 1, StartGradient.Length - 1)], at % 1);
    }

    private void Move(float seconds)
    {
        for (int i = _particles.Count - 1; i >= 0; i--)
        {
            var particle = _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                _particles[i] = _particles[^1];
                _particles.RemoveAt(_particles.Count - 1);
                End(particle);
                continue;
            }
            particle.Velocity += (Wind - Vector3.UnitY * Gravity) * seconds;
            particle.Velocity *= MathF.Exp(-Drag * seconds);
            particle.Place += particle.Velocity * seconds;
            particle.Rotation += particle.Spin * seconds * MathF.PI / 180;
            _particles[i] = particle;
        }
    }

    private void End(Particle particle)
    {
        if (AtEnd is not { IsAlive: true } next) return;
        next.Node.Position = StaysInWorld ? particle.Place : Node.ToWorld(particle.Place);
        next.Emit(next.Burst);
        next.IsPlaying = true;
    }

    private static float Between(Vector2 range) => SharedRandom.Range(range.X, range.Y);

    internal struct Particle
    {
        public Vector3 Place, Velocity;
        public float Age, Lifetime, Size, Rotation, Spin;
        public Color Color;
    }
}
