using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Puts one runner on the track for a time of the replay, and leans it into the turns. The horse hangs below its node.</summary>
public sealed class HorseController : Component
{
    private const float TurnLean = 12, LeanSeconds = 3;

    private RacePath _path = null!;
    private Node? _horseModelTransform;
    private Tween? _leaning;

    public RunnerMotion Motion { get; private set; } = null!;
    public float Distance { get; private set; }

    /// <summary>How much of the race the runner has behind it, from 0 to 1, where it stays.</summary>
    public float PercentComplete { get; private set; }

    /// <summary>The furlong in which the runner is, counted from 0.</summary>
    public int CurrentFurlong { get; private set; }
    public double CurrentFurlongTime { get; private set; }
    public bool IsFinished { get; private set; }

    /// <summary>Whether the runner is between two furlongs and one from the post, where the run for home begins.</summary>
    public bool IsInFinalFurlong { get; private set; }

    /// <summary>How far the runner leans into the turn, in degrees to the left.</summary>
    public float Lean { get; private set; }

    public void Initialize(RacePath path, double[] furlongTimes)
    {
        _path = path;
        Motion = new RunnerMotion(furlongTimes);
        _horseModelTransform = BkUtils.FindRecursive(Node, HorseFigure.ModelNode);
        TrackCameraTripwire.OnLeanStartTripwireTriggered += OnLeanStart;
        TrackCameraTripwire.OnLeanEndTripwireTriggered += OnLeanEnd;
    }

    public void SetToTime(double time)
    {
        var place = Motion.PlaceAt(time, _path);
        Node.Position = place.Position;
        Node.Rotation = Angles.Look(place.Forward, Vector3.UnitY);
        Distance = Motion.DistanceAt(time);
        PercentComplete = _path.GetPercentComplete(Distance);
        CurrentFurlong = _path.GetFurlongForDistance(Distance);
        CurrentFurlongTime = Motion.GetFurlongTime(CurrentFurlong);
        IsFinished = Motion.FinishTime < time;
        IsInFinalFurlong = CurrentFurlong == Motion.Furlongs - 2;
        if (_horseModelTransform != null) BkUtils.SetLocalRotationZ(_horseModelTransform, Lean);
    }

    /// <summary>Sets the runner upright at once.</summary>
    public void EndLean()
    {
        _leaning?.Kill();
        Lean = 0;
    }

    protected override void OnDestroyed()
    {
        _leaning?.Kill();
        TrackCameraTripwire.OnLeanStartTripwireTriggered -= OnLeanStart;
        TrackCameraTripwire.OnLeanEndTripwireTriggered -= OnLeanEnd;
    }

    private void OnLeanStart(Node runner) => LeanTo(TurnLean, runner);
    private void OnLeanEnd(Node runner) => LeanTo(0, runner);

    /// <summary>Leans the runner from its present angle: after a skip it meets the end of a turn whose beginning it never passed.</summary>
    private void LeanTo(float degrees, Node runner)
    {
        if (runner != Node) return;
        _leaning?.Kill();
        _leaning = BkUtils.TweenNumber(Lean, degrees, LeanSeconds, lean => Lean = (float)lean);
    }
}
