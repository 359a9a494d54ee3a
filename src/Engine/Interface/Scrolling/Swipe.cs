namespace Klavern.Engine;

/// <summary>A swipe gesture: follows a drag along one axis and tells how fast it was when it let go.</summary>
internal struct Swipe
{
    private const double Memory = 0.06;
    private double _weight, _way, _wayInFrame;

    public void Begin() => (_weight, _way, _wayInFrame) = (0, 0, 0);

    public void Move(float way) => _wayInFrame += way;

    /// <summary>Once for each frame of the drag, also while the finger rests.</summary>
    public void EndFrame()
    {
        double seconds = Clock.UnscaledDelta, keep = Math.Exp(-seconds / Memory);
        _way = _way * keep + _wayInFrame;
        _weight = _weight * keep + seconds;
        _wayInFrame = 0;
    }

    /// <summary>Its speed per second. What it did in this very frame counts: on a slow machine that may be all of it.</summary>
    public float LetGo()
    {
        if (_wayInFrame != 0) EndFrame();
        return _weight > 0 ? (float)(_way / _weight) : 0;
    }
}
