using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>One runner's marker on the track strip. A tap asks the camera to follow it.</summary>
public sealed class RaceHudHorseComponent : Component
{
    private const double PassSeconds = 0.3;

    /// <summary>How far a marker makes way for the one that it meets, and how much it shrinks for that: both fit into the strip, one above the other.</summary>
    private const float StepAside = 17, Shrinkage = 0.4f;

    public static BkEvent<RaceHudHorseComponent> OnTapped = new();

    public JockeySilkColorComponent Silks = null!;
    public Node YouMarkerMount = null!;
    public Node CameraMarkerMount = null!;

    private Tween? _passing;

    public Horse MyHorse { get; private set; } = null!;

    /// <summary>Where the marker stands on the strip: at first by post position, from the first sorting on by its place from the rear.</summary>
    public int Position { get; set; }

    public bool IsPassing => _passing is { IsRunning: true };

    public void SetData(Horse horse, int postPosition)
    {
        (MyHorse, Position) = (horse, postPosition);
        Silks.SetData(horse, postPosition);
    }

    /// <summary>Changes places with a neighbour, who goes by on the other side. A pause doesn't stop it half-way.</summary>
    public void PassInto(Node slot, bool isAbove)
    {
        Node.SetParent(slot, Placement.KeepWorld);
        float from = Node.LocalPosition.X, aside = isAbove ? StepAside : -StepAside;
        _passing = Tweens.Start(Node, PassSeconds, () => share =>
        {
            float bend = 2 * MathF.Sqrt(share * (1 - share));
            Node.LocalPosition = new Vector3(from * (1 - share), aside * bend, 0);
            Node.LocalScale = new Vector3(1 - Shrinkage * bend);
        }).Ease(Ease.InOutSine).On(TweenClock.Unscaled);
    }

    public void StandIn(Node slot)
    {
        _passing?.Kill();
        Node.SetParent(slot);
        (Node.LocalPosition, Node.LocalScale) = (Vector3.Zero, Vector3.One);
    }

    public void OnComponentTapped() => OnTapped.Raise(this);
}
