using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The split clock: the running time, and a line for every split that the leader has passed.</summary>
public sealed class SplitTimeComponent : Component, IRaceSimulationTickListener
{
    private const double GrowSeconds = 0.5;

    public Template SplitTimeTemplate = null!;
    public Text RaceTime = null!;

    private RaceSimulator? _simulator;
    private List<Split> _splits = [];
    private int _shownSplits;
    private double _playbackSpeed = 1;

    public void RenderPlayback(double playbackTime)
    {
        if (!IsAlive) return;
        RaceTime.Value = UIUtils.GetRaceTimeString((float)playbackTime);
        while (_shownSplits < _splits.Count && _splits[_shownSplits].TimePassed < playbackTime) Show(_splits[_shownSplits++]);
    }

    public void ChangePlaybackSpeed(double playbackSpeed) => _playbackSpeed = playbackSpeed;

    protected override void OnCreate()
    {
        _splits = RacetrackManager.Instance.SplitTimeAnalyzer?.Splits ?? [];
        _simulator = RacetrackManager.Instance.Simulator;
        _simulator?.SubscribeToPlayback(this);
    }

    protected override void OnDestroyed() => _simulator?.UnsubscribeFromPlayback(this);

    private void Show(Split split)
    {
        var row = SplitTimeTemplate.Instantiate<Text>(Node);
        row.Value = BkLoc.T("splitTime", new BkLocHash("split", split.Fraction, "time", UIUtils.GetRaceTimeString((float)split.TimePassed)));
        row.Node.LocalScale = new Vector3(0, 1, 1);
        // A skip out of a pause shows its splits while the speed is still 0.
        row.Node.ScaleTo(1, GrowSeconds / Math.Max(1, _playbackSpeed));
    }
}
