using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The little stage of one portrait, far from everything else and from other stages: the horse, lights and a camera.
/// It owns all of them but a borrowed camera, and the texture it draws into.
/// </summary>
public sealed class HorsePreviewer
{
    private const string DESTRUCTIBLE_CAMERA_NAME = "FrontEndCamera";
    private const int StageDistance = 1000;

    /// <summary>How much a galloping horse is lowered: it is in the air, and its rider's cap must stay inside the picture.</summary>
    private const float GallopDrop = 0.1f;

    /// <summary>How often a portrait is drawn. One in a still pose only changes when the coat has been painted.</summary>
    private const float LivePicturesPerSecond = 20, StillPicturesPerSecond = 2;

    /// <summary>The light of all portraits: the same by day and by night, and without wind.</summary>
    private static readonly Atmosphere Studio = new()
    {
        SunDirection = Vector3.Normalize(new Vector3(-0.55f, 0.75f, 0.75f)), SunLight = new Color(2.3f, 2.15f, 1.95f),
        SkyLight = new Color(0.62f, 0.68f, 0.80f), GroundLight = new Color(0.34f, 0.31f, 0.27f), HasSoftShadows = true,
        Breeze = Vector3.Zero,
    };

    /// <summary>The roots along x, in their order; a destroyed one leaves a gap.</summary>
    private static readonly List<Node> Stages = [];

    private Node? _cameraContainer, _lightContainer;

    public RenderTexture? AssignedRenderLocation { get; private set; }
    public Camera? Camera { get; private set; }
    public Node PreviewRoot { get; private set; } = null!;
    public HorseActor MyModel { get; private set; } = null!;

    public void AssignModel(HorseActor model)
    {
        MyModel = model;
        PreviewRoot = new Node("Preview Root for " + model.MyHorse.Name);
        PreviewRoot.KeepAcrossScenes();
        model.Node.SetParent(PreviewRoot);
        BkUtils.ResetToZero(model.Node);
        ContactShadow.AddTo(model.Node, ContactShadow.OnGround, width: 0.55f);
        PreviewRoot.Position = TakeNearestPlace(PreviewRoot);
    }

    /// <summary>Puts a stage into the first gap of the row: far from the origin a float is too coarse for a horse, and its outline breaks into steps.</summary>
    private static Vector3 TakeNearestPlace(Node root)
    {
        int gap = Stages.FindIndex(stage => !stage.IsAlive);
        if (gap < 0) Stages.Add(root);
        else Stages[gap] = root;
        return new Vector3((Stages.IndexOf(root) + 1) * StageDistance, 0, 0);
    }

    public void CreateCamera()
    {
        _cameraContainer?.Destroy();
        _cameraContainer = Layouts.Instantiate(DESTRUCTIBLE_CAMERA_NAME, PreviewRoot);
        _cameraContainer.Name = DESTRUCTIBLE_CAMERA_NAME;
        Camera = _cameraContainer.GetComponent<Camera>()!;
        Camera.Atmosphere = Studio;
        Camera.Enabled = true;
    }

    /// <summary>Uses a camera of the caller's own until the preview ends.</summary>
    public void BorrowCamera(Camera camera)
    {
        _cameraContainer = camera.Node;
        Camera = camera;
        Camera.Atmosphere = Studio;
    }

    public void ActivateHeroLighting()
    {
        _lightContainer ??= Layouts.Instantiate("HeroLights", PreviewRoot);
        _lightContainer.SetActive(true);
    }

    public void DeactivateHeroLighting()
    {
        if (_lightContainer == null) Logger.Warning("Cannot deactivate hero lighting, as none exists.");
        else _lightContainer.SetActive(false);
    }

    public void AssignPreviewTarget(RawImage image, string horseName)
    {
        int width = (int)BkUtils.GetAccurateWidth(image.Rect), height = (int)BkUtils.GetAccurateHeight(image.Rect);
        if (width < 1 || height < 1)
        {
            Logger.Error("FAILED TO GET ACCURATE HEIGHT / WIDTH OF RAW IMAGE");
            (width, height) = (640, 480);
        }
        AssignPreviewTarget(new RenderTexture(width, height, isPremultiplied: true, smoothing: 2));
        image.Texture = AssignedRenderLocation;
    }

    public void AssignPreviewTarget(RenderTexture target)
    {
        AssignedRenderLocation?.Dispose();
        AssignedRenderLocation = target;
        Camera!.Target = target;
        Camera.Layers = RenderLayer.BarnHorse;
    }

    public void ApplyPreviewParams(HorsePreviewParams framing)
    {
        _cameraContainer!.SetParent(PreviewRoot);
        Camera!.FieldOfView = framing.CameraFov;
        Camera.PicturesPerSecond = framing.IsHorseInFrozenGallop ? StillPicturesPerSecond : LivePicturesPerSecond;
        _cameraContainer.LocalPosition = framing.CameraPosition;
        _cameraContainer.LocalRotation = Angles.FromEuler(framing.CameraRotation);
        BkUtils.ChangeLayerOnObjectAndChildren(PreviewRoot, RenderLayer.BarnHorse);
        MyModel.Node.LocalRotation = Angles.FromEuler(framing.HorseRotation);
        MyModel.Node.GetComponentInChildren<HorseRig>()?.IsSeenFromLeft = framing.HorseRotation.Y > 0;
        MyModel.Node.LocalPosition = framing.IsHorseInFrozenGallop ? new Vector3(0, -GallopDrop, 0) : Vector3.Zero;
        if (framing.IsHorseInFrozenGallop) MyModel.DoFrozenGallop();
        else MyModel.DoIdle();
        MyModel.SetJockeyVisibility(framing.IsJockeyShown, showRacingMask: false);
    }

    /// <param name="manager">Where a borrowed camera goes back to.</param>
    public void EndPreview(Node manager)
    {
        if (Camera != null)
        {
            Camera.Target = null;
            Camera = null;
            ReturnCamera(manager);
        }
        AssignedRenderLocation?.Dispose();
        AssignedRenderLocation = null;
        PreviewRoot.Destroy();
    }

    private void ReturnCamera(Node manager)
    {
        switch (_cameraContainer!.Name)
        {
            case DESTRUCTIBLE_CAMERA_NAME: _cameraContainer.Destroy(); break;
            case PreviewManager.SnapshotCameraName: _cameraContainer.SetParent(manager); break;
            default:
                Logger.Error("Changing the names of preview cameras is dangerous!  Please don't change the name of camera " + _cameraContainer.Name);
                break;
        }
        _cameraContainer = null;
    }
}
