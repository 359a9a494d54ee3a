using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Rides ahead of a runner, wherever it gallops to, to show it from the front. While others are in the way it swings out to the side, as far as it must.
/// </summary>
public sealed class CameraBeforeRunner : Component
{
    /// <summary>How many places it tries between the one before the runner and the one beside it.</summary>
    private const int Places = 8;

    private const float SwingSeconds = 1.2f;

    /// <summary>How near to the line of sight another runner hides the one in view, and from what distance on.</summary>
    private const float HalfWidth = 1.9f, BesideIt = 2.5f;

    /// <summary>How near another runner may come to the camera: nearer it would fill the picture.</summary>
    private const float Clearance = 7;

    /// <summary>The distance of another runner, as a share of the portrayed one's, below which it takes the picture over.</summary>
    private const float NearerShare = 0.8f;

    private const float FromOuterRail = 2;

    private Node? _runner;
    private Node[] _others = [];
    private float _share, _speed;

    /// <summary>How far the camera rides ahead of the runner and outside of it: when nobody is in the way, and at most, when somebody is.</summary>
    public Vector2 BeforeFirst, BesideOthers;

    public float Height;

    public void Ride(Node runner, IEnumerable<Node> field)
    {
        (_runner, _others) = (runner, [.. field.Where(other => other != runner)]);
        (_share, _speed) = (FreeShare(), 0);
        Move();
    }

    protected override void OnFixedStep()
    {
        if (_runner is not { IsAlive: true }) return;
        _share = Damping.Follow(_share, FreeShare(), ref _speed, SwingSeconds, (float)Clock.FixedStep);
        Move();
    }

    private void Move()
    {
        var (s, outwards) = CoursePlan.Locate(_runner!.Position);
        var place = PlaceAt(_share, outwards);
        Node.Position = CoursePlan.PathPoint(s + place.X, outwards + place.Y) with { Y = Height };
    }

    private Vector2 PlaceAt(float share, float outwards)
    {
        var place = Vector2.Lerp(BeforeFirst, BesideOthers, share);
        return place with { Y = MathF.Min(place.Y, CoursePlan.OuterRail - FromOuterRail - outwards) };
    }

    /// <summary>
    /// The first place on the way to the side from which nobody hides the runner, and nobody is much nearer than it: that one would be the picture's subject.
    /// When somebody is everywhere, he may be in the picture, too.
    /// </summary>
    private float FreeShare()
    {
        var (s, outwards) = CoursePlan.Locate(_runner!.Position);
        return FirstShare(NearerShare) ?? FirstShare(nearer: 0) ?? 1;

        float? FirstShare(float nearer)
        {
            for (int i = 0; i <= Places; i++)
            {
                float share = i / (float)Places;
                var place = PlaceAt(share, outwards);
                if (!Array.Exists(_others, other => IsInTheWay(other, place, nearer))) return share;
            }
            return null;
        }

        bool IsInTheWay(Node other, Vector2 place, float nearer)
        {
            var its = CoursePlan.Locate(other.Position);
            var from = new Vector2(its.S - s, its.Outwards - outwards);
            if (Vector2.Distance(from, place) < MathF.Max(Clearance, nearer * place.Length())) return true;
            var sight = Vector2.Normalize(place);
            float along = Vector2.Dot(from, sight), aside = MathF.Abs(from.X * sight.Y - from.Y * sight.X);
            return along > BesideIt && along < place.Length() + BesideIt && aside < HalfWidth;
        }
    }
}
