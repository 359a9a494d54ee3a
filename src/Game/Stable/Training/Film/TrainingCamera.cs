using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The camera that travels with the trained horse and slowly swings round it. The followers beside it do the aiming and the framing.</summary>
public sealed class TrainingCamera : Component
{
    private const float SwingSeconds = 8, CompanyMagnification = 0.88f;

    /// <summary>Where the training partner is, seen from the horse: at its left, half a length ahead at most.</summary>
    private static readonly Vector3 TowardsCompany = new(-0.8f, 0, 0.1f);

    /// <summary>The light of all training films: a fine morning, whatever the barn and the racecourse have.</summary>
    private static readonly Atmosphere Morning = new()
    {
        SunDirection = Vector3.Normalize(new Vector3(-0.62f, 0.6f, -0.42f)), SunLight = new Color(2.9f, 2.5f, 1.95f),
        SkyLight = new Color(0.58f, 0.68f, 0.88f), GroundLight = new Color(0.62f, 0.56f, 0.42f), FogDensity = 0.001f, FogStart = 120, WidestShadows = 12,
    };

    /// <summary>The camera's places at the beginning and at the end, from the horse's feet along the axes of the set.</summary>
    public Vector3 From, To;

    /// <summary>The camera's frame when there are two horses.</summary>
    public CameraFrame CompanyFrame;

    private Node? _horse;
    private float _seconds;

    public void Follow(Node horse, bool hasCompany)
    {
        _horse = horse;
        if (GameWindow.IsOpen) Morning.Sky ??= Assets.Load<Sky>(Skies.Folder + "Sunny");
        var camera = Node.GetComponent<Camera>()!;
        (camera.Atmosphere, camera.Layers) = (Morning, RenderLayer.TrackHorse | RenderLayer.TrackStatic);
        Travel();

        var (aim, framing) = (Node.GetComponent<LookAtFollower>()!, Node.GetComponent<FieldOfViewTargeter>()!);
        if (hasCompany)
        {
            camera.Magnification *= CompanyMagnification;
            camera.Frame = CompanyFrame;
            aim.Aim += TowardsCompany;
        }
        aim.Target = framing.Target = horse;
        aim.Snap();
        framing.Snap();
    }

    /// <summary>Moves the camera after the horse, and before the followers aim and frame: it comes first on its node.</summary>
    protected override void OnLateFrame()
    {
        _seconds += (float)Clock.Delta;
        Travel();
    }

    private void Travel()
    {
        if (_horse != null) Node.Position = _horse.Position + Vector3.Lerp(From, To, Ease.InOutSine.At(Math.Min(1, _seconds / SwingSeconds)));
    }
}
