using Klavern.Engine;

namespace Klavern;

/// <summary>For trying out a clip: plays it half transparent right in front of its camera, again and again, each time ten times slower.</summary>
public sealed class BkVideoPlayer : Component
{
    private const double FirstFrame = 100, FramesPerSecond = 30;
    private const float Alpha = 0.5f;

    /// <summary>The clip's layout.</summary>
    public string Movie = "";

    private Node? _nearPlane;

    public ClipPlayer? Player { get; private set; }

    protected override void OnFirstFrame()
    {
        if (Node.GetComponent<Camera>() == null) return;
        // Over the cameras' picture and under all of the interface.
        _nearPlane = Layouts.Instantiate("Prefabs/Components/Tv/VideoPlane", UIManager.Instance.LayerBackground);
        _nearPlane.GetComponent<CanvasGroup>()!.Alpha = Alpha;
        Player = _nearPlane.GetComponent<ClipPlayer>()!;
        Player.OnEnded += EndReached;
        Player.Load(Movie);
        Player.Play(from: FirstFrame / FramesPerSecond);
    }

    protected override void OnDestroyed() => _nearPlane?.Destroy();

    private void EndReached()
    {
        Player!.Speed /= 10;
        Player.Play();
    }
}
