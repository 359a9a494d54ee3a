using Klavern.Engine;

namespace Klavern;

/// <summary>Makes the camera on its node draw into the picture that the interface shows behind the screens.</summary>
public sealed class BkRenderTextureHelper : Component
{
    private RenderTexture? _texture;
    private bool _isWaitingForTexture;

    protected override void OnCreate()
    {
        Assign();
        UIManager.ScreenResChanged += OnScreenResChanged;
    }

    protected override void OnFrame()
    {
        if (_isWaitingForTexture || _texture is { IsAlive: false }) Assign();
    }

    protected override void OnDestroyed() => UIManager.ScreenResChanged -= OnScreenResChanged;

    private void OnScreenResChanged(RenderTexture texture) => Assign();

    private void Assign()
    {
        if (Node.GetComponent<Camera>() is not { } camera)
        {
            Logger.Error("Tried to set a render texture on a camera with no camera object " + Node.Name);
            return;
        }
        var texture = UIManager.Exists ? UIManager.Instance.GetEngineTexture() : null;
        _isWaitingForTexture = texture == null;
        if (texture != null) camera.Target = _texture = texture;
    }
}
