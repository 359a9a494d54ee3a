/*
 * Flies one image in rounds: Restart picks a random start and path, and the end of the movement
 * calls Restart again. The stop flag is read there, so a stop lets the present flight finish, and
 * StartSparkle begins a new round at once.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A spark that flies up and fades, again and again, until it is stopped.</summary>
public sealed class Sparkle : Component
{
    private bool _isStopped = true;

    private Image Picture => field ??= Node.GetComponent<Image>()!;

    public void StartSparkle()
    {
        _isStopped = false;
        Restart();
    }

    /// <summary>Ends the sparks after the present flight.</summary>
    public void StopSparkles() => _isStopped = true;

    public void SetColor(Color color) => Picture.Color = color.WithAlpha(0);

    protected override void OnCreate()
    {
        // A spark that was started before this runs keeps the alpha that Restart gave it.
        if (_isStopped) BkUtils.SetAlpha(Picture, 0);
    }

    private void Restart()
    {
        // StartSparkle can interrupt a flight, whose end would otherwise call Restart a second
        // time.
        Node.KillTweens();
        BkUtils.SetAlpha(Picture, _isStopped ? 0 : SharedRandom.Range(0.25f, 1));
        if (_isStopped) return;
        Node.LocalPosition = new Vector3(SharedRandom.Range(-150, 150), SharedRandom.Range(-30, 30), 0);
        Node.LocalRotation = Quaternion.Identity;
        Node.LocalScale = new Vector3(SharedRandom.Range(0.1f, 1));

        float seconds = SharedRandom.Range(0.75f, 1.5f);
        // Holds the alpha for the first half, then fades: in a flight of 1.2 seconds, during the
        // last 0.6.
        Picture.AlphaTo(0, seconds / 2).After(seconds / 2);
        Node.RotateBy(new Vector3(0, 0, SharedRandom.Range(-360, 360)), seconds);
        Node.MoveToWorld(Node.Position + new Vector3(SharedRandom.Range(-200f, 200f), SharedRandom.Range(200f, 400f), 0), seconds).OnEnd(Restart);
    }
}
