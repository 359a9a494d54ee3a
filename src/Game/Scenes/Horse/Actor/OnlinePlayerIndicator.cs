using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// An owner's picture over his horse, turned to the camera that shows the race: a shirt with a thin outline, which leaves the field in view. The player's
/// own, and photographs, stand on a paper plate.
/// </summary>
[KeptAcrossTests]
public sealed class OnlinePlayerIndicator : Component
{
    private const float Middle = 0.25f, PictureReach = 0.2f, PlateReach = 0.23f, OutlineReach = 0.215f, PlateDepth = -0.05f, AboveOthers = 0.45f;

    private static Mesh? _card, _plate, _outline;

    private readonly Material _localMaterial = new(Shaders.Unlit) { IsTwoSided = true, IsTransparent = true };
    private readonly Material _outlineMaterial = new(Shaders.Unlit) { IsTwoSided = true, IsTransparent = true, Color = Theme.Current.Color("ink-sunk") };
    private MeshRenderer _picture = null!, _paper = null!, _line = null!;
    private bool _hasPlate;
    private CameraFacing? _backing;
    private bool _isVisibleAllowed;

    /// <param name="picture">An address, or the name of a silk pattern.</param>
    /// <param name="isRacing">The player's own then floats above the others: in a close field they would hide it.</param>
    public void Initialize(bool isVisible, string picture, Camera camera, bool isOwn, bool isRacing)
    {
        _hasPlate = isOwn || TextureDownloader.IsAddress(picture);
        if (_backing == null) Build();
        _backing!.SetCamera(camera);
        Node.LocalPosition = Node.LocalPosition with { Y = HorseFigure.MarkerHeight + (isOwn && isRacing ? AboveOthers : 0) };
        Node.SetLayer(RenderLayer.TrackHorse);
        Node.SetActive(isVisible);
        Show(null);
        if (TextureDownloader.IsAddress(picture)) TextureDownloader.Instance.QueueDownload(picture, Show, () => Show(null));
        else Show(SilkPictures.Load<Texture>(picture));
    }

    /// <summary>Shows or hides the owner's picture, if there is one.</summary>
    public void OnToggleVisibility()
    {
        if (_isVisibleAllowed) Node.SetActive(!Node.Active);
    }

    private void Build()
    {
        _backing = Node.AddComponent<CameraFacing>();
        var paper = new Material(Shaders.Unlit) { IsTwoSided = true, Color = Theme.Current.Color("paper") };
        _paper = AddRenderer(_plate ??= Square(PlateReach, PlateDepth), paper);
        _line = AddRenderer(_outline ??= Square(OutlineReach, PlateDepth), _outlineMaterial);
        _picture = AddRenderer(_card ??= Square(PictureReach, 0), _localMaterial);
        OnlineInRaceScreen.OnOnlineRaceScreenTap += OnToggleVisibility;
    }

    private MeshRenderer AddRenderer(Mesh mesh, Material material) =>
        (MeshRenderer)Node.AddComponent(new MeshRenderer { Mesh = mesh, Materials = [material], Shadows = ShadowCasting.Off });

    private void Show(Texture? texture)
    {
        if (!IsAlive) return;
        _localMaterial.MainTexture = _outlineMaterial.MainTexture = texture;
        _picture.Enabled = _isVisibleAllowed = texture is not null;
        (_paper.Enabled, _line.Enabled) = (_isVisibleAllowed && _hasPlate, _isVisibleAllowed && !_hasPlate);
    }

    private static Mesh Square(float reach, float z) => new MeshBuilder()
        .Quad(new Vector3(reach, Middle - reach, z), new Vector3(-reach, Middle - reach, z),
            new Vector3(-reach, Middle + reach, z), new Vector3(reach, Middle + reach, z))
        .Build("player picture");
}
