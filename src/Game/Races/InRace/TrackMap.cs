using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The animated track of a major race's title: an oval draws itself, side by side, again and again, while a marker runs around it.</summary>
public sealed class TrackMap : Component
{
    private const float LookAhead = 0.01f;
    private static readonly Vector2 Side = new(22, 127);

    public Node TestLine = null!;
    public UiRect RightSide = null!;
    public UiRect LeftSide = null!;
    public Image Top = null!;
    public Image Bottom = null!;
    public Node[] PathPointTransforms = [];
    public float TweenTime = 2;

    private Vector3[] _points = [];

    /// <summary>The length of the track from its first point to each of the others.</summary>
    private float[] _ways = [];

    public void ResetTrack()
    {
        Top.FillAmount = Bottom.FillAmount = 0;
        RightSide.Size = LeftSide.Size = Side with { Y = 0 };
        AnimateTrack();
    }

    public void AnimateTrack() => Then(RightSide.ResizeTo(Side, TweenTime / 4), AnimateTop);

    protected override void OnFirstFrame()
    {
        _points = [.. PathPointTransforms.Select(point => point.LocalPosition)];
        _ways = new float[_points.Length];
        for (int i = 1; i < _points.Length; i++) _ways[i] = _ways[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        PlaceMarker(0);
        Tweens.Start(TestLine, TweenTime, () => PlaceMarker).Ease(Ease.Linear).Loop();
        ResetTrack();
    }

    private void AnimateTop() => Then(Top.FillTo(1, TweenTime / 4), AnimateLeftSide);
    private void AnimateLeftSide() => Then(LeftSide.ResizeTo(Side, TweenTime / 4), AnimateBottom);
    private void AnimateBottom() => Then(Bottom.FillTo(1, TweenTime / 4), ResetTrack);

    private static void Then(Tween quarter, Action next) => quarter.Ease(Ease.Linear).OnEnd(next);

    private void PlaceMarker(float share)
    {
        TestLine.LocalPosition = PointAt(share);
        var ahead = PointAt((share + LookAhead) % 1) - TestLine.LocalPosition;
        BkUtils.SetLocalRotationZ(TestLine, float.RadiansToDegrees(MathF.Atan2(ahead.Y, ahead.X)));
    }

    private Vector3 PointAt(float share)
    {
        float way = share * _ways[^1];
        int next = Math.Max(1, Array.FindIndex(_ways, each => each >= way));
        return Vector3.Lerp(_points[next - 1], _points[next], (way - _ways[next - 1]) / (_ways[next] - _ways[next - 1]));
    }
}
