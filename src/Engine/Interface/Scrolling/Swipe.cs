namespace Klavern.Engine;

/// <summary>Follows a finger along one axis and tells how fast it was when it let go.</summary>
internal struct Swipe
{
    private const double Memory = 0.06;
    private double _weight, _way;

    public void Begin() => (_weight, _way) = (0, 0);

    /// <summary>Once for each frame of the drag, also while the finger rests.</summary>
    public void Add(float way, double seconds)
    {
        double keep = Math.Exp(-seconds / Memory);
        _way = _way * keep + way;
        _weight = _weight * keep + seconds;
    }

    /// <summary>Canvas units a second.</summary>
    public readonly float Speed => _weight > 0 ? (float)(_way / _weight) : 0;
}
