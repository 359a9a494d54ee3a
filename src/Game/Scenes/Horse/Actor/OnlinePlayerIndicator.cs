using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>An owner's picture on a paper plate over his horse, turned to the camera that shows the race.</summary>
[KeptAcrossTests]
public sealed class OnlinePlayerIndicator : Component
{
    private const float Middle = 0.25f, PictureReach = 0.2f, PlateReach = 0.23f, PlateDepth = -0.05f;

    private static Mesh? _card, _plate;

    private readonly Material _localMaterial = new(Shaders.Unlit) { IsTwoSided = true, IsTransparent = true };
    private MeshRenderer[] _renderers = [];
    private CameraFacing? _backing;
    private bool _isVisibleAllowed;

    /// <param name="picture">An address, or the name of a silk pattern.</param>
    public void Initialize(bool isVisible, string picture, Camera camera)
    {
        if (_backing == null) Build();
        _backing!.SetCamera(camera);
        Node.SetLayer(RenderLayer.TrackHorse);
        Node.SetActive(isVisible);
        Show(null);
        if (TextureDownloader.IsAddress(picture)) TextureDownloader.Instance.QueueDownload(picture, Show, () => Show(null));
        else Show(SilkPictures.Load<Texture>(picture));
    }

    /// <summary>Only a picture that was found can be shown.</summary>
    public void OnToggleVisibility()
    {
        if (_isVisibleAllowed) Node.SetActive(!Node.Active);
    }

    private void Build()
    {
        _backing = Node.AddComponent<CameraFacing>();
        var paper = new Material(Shaders.Unlit) { IsTwoSided = true, Color = Theme.Current.Color("paper") };
        _renderers = [AddRenderer(_plate ??= Square(PlateReach, PlateDepth), paper), AddRenderer(_card ??= Square(PictureReach, 0), _localMaterial)];
        OnlineInRaceScreen.OnOnlineRaceScreenTap += OnToggleVisibility;
    }

    private MeshRenderer AddRenderer(Mesh mesh, Material material) =>
        (MeshRenderer)Node.AddComponent(new MeshRenderer { Mesh = mesh, Materials = [material], Shadows = ShadowCasting.Off });

    private void Show(Texture? texture)
    {
        if (!IsAlive) return;
        (_localMaterial.MainTexture, _isVisibleAllowed) = (texture, texture is not null);
        foreach (var renderer in _renderers) renderer.Enabled = _isVisibleAllowed;
    }

    private static Mesh Square(float reach, float z) => new MeshBuilder()
        .Quad(new Vector3(reach, Middle - reach, z), new Vector3(-reach, Middle - reach, z),
            new Vector3(-reach, Middle + reach, z), new Vector3(reach, Middle + reach, z))
        .Build("player picture");
}
