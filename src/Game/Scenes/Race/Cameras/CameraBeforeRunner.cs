using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Rides ahead of a runner, wherever it gallops to, to show it from the front. When others come into the way it swings around the runner, as far as it must.
/// </summary>
public sealed class CameraBeforeRunner : Component
{
    private const float SwingSeconds = 1.2f, ChoiceSeconds = 0.5f;

    /// <summary>What a runner takes of the track: from its middle to its nose or tail, and to its rider's knee.</summary>
    private const float HalfLength = 2.2f, HalfWidth = 0.5f;

    /// <summary>How near another runner may come to the camera: nearer it would fill the picture.</summary>
    private const float Clearance = 5;

    /// <summary>The distance of another runner, as a share of the portrayed one's, below which it takes the picture over.</summary>
    private const float NearerShare = 0.8f;

    /// <summary>
    /// What speaks against a place, next to 1 for a runner that is wholly hidden there: another one too near to the camera; one that takes the picture over;
    /// each unit of the way from the best place; and each from where the camera is, so that it does not waver.
    /// </summary>
    private const float TooNear = 2, TakenOver = 0.25f, FromBest = 0.006f, FromHere = 0.01f;

    private const float FromRails = 2;

    /// <summary>The places that it can take, by their angle from straight ahead and their distance from the runner.</summary>
    private static readonly Vector2[] Places =
    [
        .. from step in Enumerable.Range(-2, 17) from distance in (float[])[10, 13, 16.5f] select new Vector2(step * MathF.PI / 24, distance),
    ];

    /// <summary>The points between the runner's saddle cloth and its nose that must be seen.</summary>
    private static readonly float[] Seen = [-0.8f, -0.3f, 0.2f, 0.7f, 1.2f, 1.7f, 2.2f];

    /// <summary>The field's places at these seconds from now count, too: a place that is good for long spares a swing.</summary>
    private static readonly double[] Moments = [0, 1.5, 4, 8];

    /// <summary>Where a swing to another place is looked at, too, as shares of it.</summary>
    private static readonly float[] OnTheWay = [0.2f, 0.4f, 0.6f, 0.8f];

    private HorseController? _runner;
    private HorseController[] _others = [];
    private Vector2 _place, _goal, _speed;
    private float _untilChoice;

    /// <summary>How far the camera rides ahead of the runner and outside of it when nobody is in the way.</summary>
    public Vector2 Best;

    public float Height;

    public void Ride(HorseController runner, IEnumerable<HorseController> field)
    {
        (_runner, _others) = (runner, [.. field.Where(other => other != runner)]);
        _place = _goal = Choose(here: null);
        (_speed, _untilChoice) = (default, ChoiceSeconds);
        Move();
    }

    protected override void OnFixedStep()
    {
        if (_runner is not { IsAlive: true }) return;
        float seconds = (float)Clock.FixedStep;
        if ((_untilChoice -= seconds) <= 0) (_goal, _untilChoice) = (Choose(_place), ChoiceSeconds);
        _place.X = Damping.Follow(_place.X, _goal.X, ref _speed.X, SwingSeconds, seconds);
        _place.Y = Damping.Follow(_place.Y, _goal.Y, ref _speed.Y, SwingSeconds, seconds);
        Move();
    }

    private void Move()
    {
        var (s, outwards) = CoursePlan.Locate(_runner!.Node.Position);
        var place = OnTrack(_place, outwards);
        Node.Position = CoursePlan.PathPoint(s + place.X, outwards + place.Y) with { Y = Height };
    }

    /// <returns>How far ahead of the runner and outside of it the place is, between the rails.</returns>
    private static Vector2 OnTrack(Vector2 place, float outwards)
    {
        var (sin, cos) = MathF.SinCos(place.X);
        float aside = Math.Clamp(sin * place.Y, CoursePlan.InnerRail + FromRails - outwards, CoursePlan.OuterRail - FromRails - outwards);
        return new Vector2(cos * place.Y, aside);
    }

    /// <summary>The place from which most of the runner is seen, and nobody else is the picture's subject.</summary>
    private Vector2 Choose(Vector2? here)
    {
        float outwards = CoursePlan.Locate(_runner!.Node.Position).Outwards;
        Vector2[][] fields = [.. Moments.Select(OthersIn)];
        return Places.MinBy(each =>
        {
            var place = OnTrack(each, outwards);
            float fault = fields.Average(others => Fault(others, place)) + FromBest * Vector2.Distance(place, Best);
            if (here is not { } from) return fault;
            float onTheWay = OnTheWay.Max(share => fields.Take(2).Max(others => Fault(others, OnTrack(Vector2.Lerp(from, each, share), outwards))));
            return fault + onTheWay + FromHere * Vector2.Distance(place, OnTrack(from, outwards));
        });
    }

    /// <summary>How far the others will be ahead of the runner and outside of it.</summary>
    private Vector2[] OthersIn(double seconds)
    {
        var track = RacetrackManager.Instance;
        double time = track.Simulator!.PlaybackTime + seconds;
        var own = PlaceOf(_runner!);
        return [.. _others.Select(other => PlaceOf(other) - own)];

        Vector2 PlaceOf(HorseController runner) =>
            new(runner.Motion.DistanceAt(time), CoursePlan.Locate(runner.Motion.PlaceAt(time, track.RacePath).Position).Outwards);
    }

    private static float Fault(Vector2[] others, Vector2 place)
    {
        float nearest = others.Length == 0 ? float.PositiveInfinity : others.Min(other => Vector2.Distance(other, place));
        int hidden = Seen.Count(point => Array.Exists(others, other => Hides(other, new Vector2(point, 0), place)));
        return hidden / (float)Seen.Length + (nearest < Clearance ? TooNear : nearest < NearerShare * place.Length() ? TakenOver : 0);
    }

    /// <summary>Whether the line of sight from a point of the runner to the camera crosses another one, all of them heading the same way.</summary>
    private static bool Hides(Vector2 other, Vector2 point, Vector2 camera)
    {
        var (size, sight) = (new Vector2(HalfLength, HalfWidth), camera - point);
        Vector2 a = (other - size - point) / sight, b = (other + size - point) / sight, entry = Vector2.Min(a, b), exit = Vector2.Max(a, b);
        return MathF.Max(0, MathF.Max(entry.X, entry.Y)) < MathF.Min(1, MathF.Min(exit.X, exit.Y));
    }
}
