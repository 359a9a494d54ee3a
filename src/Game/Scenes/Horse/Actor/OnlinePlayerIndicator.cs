using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Another player's picture over a horse, turned to the camera that shows the race.</summary>
[KeptAcrossTests]
public sealed class OnlinePlayerIndicator : Component
{
    private static Mesh? _card;

    private readonly Material _localMaterial = new(Shaders.Unlit) { IsTwoSided = true };
    private MeshRenderer? _imageRenderer;
    private CameraFacing? _backing;
    private bool _isVisibleAllowed;

    public void Initialize(bool isVisible, string picture, Camera camera)
    {
        _backing ??= Node.AddComponent<CameraFacing>();
        _backing.SetCamera(camera);
        _imageRenderer ??= (MeshRenderer)Node.AddComponent(new MeshRenderer { Mesh = _card ??= Card(), Materials = [_localMaterial], Shadows = ShadowCasting.Off });
        Node.SetLayer(RenderLayer.TrackHorse);
        Node.SetActive(isVisible);
        Show(null);
        if (TextureDownloader.IsAddress(picture)) TextureDownloader.Instance.QueueDownload(picture, Show, () => Show(null));
        else Show(SilkPictures.Load<Texture>(picture));
        OnlineInRaceScreen.OnOnlineRaceScreenTap -= OnToggleVisibility;
        OnlineInRaceScreen.OnOnlineRaceScreenTap += OnToggleVisibility;
    }

    /// <summary>Only a picture that was found can be shown.</summary>
    public void OnToggleVisibility()
    {
        if (_isVisibleAllowed) Node.SetActive(!Node.Active);
    }

    private void Show(Texture? texture)
    {
        if (!IsAlive) return;
        _localMaterial.MainTexture = texture;
        _imageRenderer!.Enabled = _isVisibleAllowed = texture is not null;
    }

    private static Mesh Card() =>
        new MeshBuilder().Quad(new Vector3(0.3f, 0, 0), new Vector3(-0.3f, 0, 0), new Vector3(-0.3f, 0.6f, 0), new Vector3(0.3f, 0.6f, 0)).Build("player picture");
}
