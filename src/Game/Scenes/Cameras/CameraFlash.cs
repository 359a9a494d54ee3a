using Klavern.Engine;

namespace Klavern;

/// <summary>A white flash over everything, as of a photo being taken. Its course stands in the layout.</summary>
public sealed class CameraFlash : Component
{
    private const float CallbackDelay = 0.1f;

    private static CameraFlash? _instance;
    private Timeline? _animator;

    /// <param name="onComplete">Called while the picture is still white, so that what changes now is not seen changing.</param>
    public static void PlayFlash(Action? onComplete = null)
    {
        if (_instance is not { IsAlive: true } flash) return;
        flash._animator?.SetTrigger("shouldFlash");
        if (onComplete != null) BkUtils.CallbackWithDelay(onComplete, CallbackDelay);
    }

    protected override void OnCreate()
    {
        _instance = this;
        _animator = Node.GetComponent<Timeline>();
    }
}
