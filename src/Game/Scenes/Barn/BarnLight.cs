using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The light on the horses, which changes with the spot that the player looks at. In the barn it comes over his left
/// shoulder, with the window's cool light along the horse's back; outside the sun shines.
/// </summary>
public sealed class BarnLight : Component
{
    private const float ChangePerSecond = 7;

    /// <summary>How near the barn's light reaches: portraits stand farther away, in a light of their own.</summary>
    private const float NearBarn = 300;

    private static readonly Light Inside = new(new Color(2.3f, 2.05f, 1.7f), new Color(0.68f, 0.68f, 0.72f), new Color(0.52f, 0.40f, 0.24f), Rim: 3.2f);
    private static readonly Light Outside = new(new Color(2.5f, 2.25f, 1.85f), new Color(0.72f, 0.80f, 0.92f), new Color(0.34f, 0.36f, 0.18f), Rim: 0);

    public required Sky Sky { get; init; }

    private readonly Atmosphere _air = new() { FogColor = new Color(0.82f, 0.88f, 0.91f), FogDensity = 0.0019f, HasSoftShadows = true, ShadowDistance = 60 };
    private Lamp _rim = null!;
    private ParticleSystem _dust = null!;
    private Light _light = Inside;
    private Vector3 _towardsSun = Vector3.UnitY;
    private BarnLocation? _spot;

    /// <summary>Changes the light at once, as after a cut.</summary>
    public void JumpTo(BarnLocation spot)
    {
        Follow(spot);
        Shine(1);
    }

    protected override void OnCreate()
    {
        _air.Sky = Sky;
        _rim = (Lamp)new Node("Rim", Node)
            .AddComponent(new Lamp { Color = new Color(0.62f, 0.80f, 1), StageRadius = NearBarn, Layers = RenderLayer.BarnHorse });
        _dust = (ParticleSystem)new Node("Dust", Node).AddComponent(new ParticleSystem
        {
            Box = new Vector3(9, 6, 9), Rate = 12, MostParticles = 100, Lifetime = new Vector2(6, 10), Speed = new Vector2(0.02f, 0.14f), Spread = 180,
            Size = new Vector2(0.035f, 0.085f), Glows = true,
            StartColor = new Color(1, 0.86f, 0.6f, 0.55f), OtherStartColor = new Color(1, 0.9f, 0.7f, 0.25f), EndColor = new Color(1, 0.86f, 0.6f, 0),
        });
    }

    protected override void OnEnabled()
    {
        Atmosphere.Current = _air;
        Barn3DHelper.OnLocationSelected += Follow;
        // What was selected while the barn was hidden, as behind the TV hub, is not announced again.
        if (Barn3DHelper.Instance?.SelectedLocation is { } spot) JumpTo(spot);
    }

    protected override void OnDisabled() => Barn3DHelper.OnLocationSelected -= Follow;

    protected override void OnFrame()
    {
        if (_spot != null) Shine(MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta));
    }

    private void Follow(BarnLocation spot)
    {
        _spot = spot;
        bool isInside = spot.LocationType != LocationType.PASTURE;
        _dust.Node.Position = spot.Transform.Position + new Vector3(0, 3.5f, 0);
        _dust.Node.SetActive(isInside);
    }

    /// <param name="share">How far towards the light of the spot.</param>
    private void Shine(float share)
    {
        bool isInside = _spot!.LocationType != LocationType.PASTURE;
        _light = Light.Lerp(_light, isInside ? Inside : Outside, share);
        _towardsSun = Vector3.Normalize(Vector3.Lerp(_towardsSun, isInside ? OverTheShoulder(_spot) : Outdoors.TowardsSun, share));
        (_air.SunDirection, _air.SunLight, _air.SkyLight, _air.GroundLight) = (_towardsSun, _light.Sun, _light.Sky, _light.Ground);
        _rim.Strength = _light.Rim;
        // From behind the horse wherever the player turns the view: seen from its own side, it would paint the coat blue.
        if (Barn3DHelper.Instance is { } barn) _rim.Node.EulerAngles = new Vector3(36, barn.BarnCamera.Node.EulerAngles.Y + 200, 0);
    }

    private static Vector3 OverTheShoulder(BarnLocation spot)
    {
        float heading = (spot.Transform.LocalEulerAngles.Y + (spot.LocationType == LocationType.HERO ? 10 : 52)) * MathF.PI / 180;
        return Vector3.Normalize(new Vector3(MathF.Sin(heading), 1.05f, MathF.Cos(heading)));
    }

    private readonly record struct Light(Color Sun, Color Sky, Color Ground, float Rim)
    {
        public static Light Lerp(Light a, Light b, float t) =>
            new(Color.Lerp(a.Sun, b.Sun, t), Color.Lerp(a.Sky, b.Sky, t), Color.Lerp(a.Ground, b.Ground, t), float.Lerp(a.Rim, b.Rim, t));
    }
}
