using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Makes the camera on its node draw into the picture that the interface shows behind the screens. Drawing pauses while a screen covers the picture. Beside the
/// panel of a wide window it goes on, but without a graphics card only until the camera has come to rest.
/// </summary>
public sealed class BkRenderTextureHelper : Component
{
    private const double SecondsUntilRest = 1;

    private RenderTexture? _texture;
    private bool _isWaitingForTexture;
    private double _coveredSince;
    private (Vector3, Quaternion, float, CameraFrame?) _lastView;

    /// <summary>Whether the camera moves all the time: the picture then pauses without waiting for it to come to rest.</summary>
    public bool IsAlwaysOnItsWay;

    protected override void OnCreate()
    {
        Assign();
        UIManager.ScreenResChanged += OnScreenResChanged;
    }

    protected override void OnFrame()
    {
        if (_isWaitingForTexture || _texture is { IsAlive: false }) Assign();
    }

    protected override void OnLateFrame()
    {
        if (!UIManager.Exists || Node.GetComponent<Camera>() is not { } camera) return;
        var view = (Node.Position, Node.Rotation, camera.FieldOfView, camera.Frame);
        if (!UIManager.Instance.IsWorldCovered || !IsAlwaysOnItsWay && view != _lastView) _coveredSince = Clock.UnscaledTime;
        _lastView = view;
        camera.IsResting = UIManager.Instance.IsWorldAtRest && (Canvas.PanelShare <= 0 || Clock.UnscaledTime > _coveredSince + SecondsUntilRest);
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
        if (texture == null) return;
        camera.Target = _texture = texture;
        (camera.IsResting, _coveredSince) = (false, Clock.UnscaledTime);
    }
}
