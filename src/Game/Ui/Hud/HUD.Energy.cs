using Klavern.Engine;

namespace Klavern;

/// <summary>The ring around the action points: it fills while the next point is on its way, and pulses above the cap.</summary>
public sealed partial class HUD
{
    /// <summary>The steps in which the ring fills. Finer ones cannot be seen, and each draws the canvas again.</summary>
    private const float FillSteps = 500;

    public Node Energy = null!;
    public Image EnergyFill = null!;
    public Image EnergyPulse = null!;

    private readonly List<Tween> _overflowTweens = [];
    private double _actionTimeMax;
    private bool _isTicking = true;

    internal bool IsOverflowing => _overflowTweens.Count > 0;

    private void StartEnergy()
    {
        _actionTimeMax = ActionHelper.SecondsBetweenDrips;
        EnergyFillUpdate();
    }

    private void StopEnergy() => _isTicking = false;

    /// <summary>Starts or stops the ring: it fills while points come back, and pulses when there are more than it holds.</summary>
    public void EnergyFillUpdate()
    {
        uint actions = _balance.Actions, cap = User.Wallet.ActionsCap;
        _isTicking = actions < cap;
        if (actions <= cap) StopOverflow();
        else if (!IsOverflowing) StartOverflow();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_isTicking)
        {
            EnergyFill.FillAmount = 1;
            return;
        }
        double seconds = ActionHelper.SecondsUntilDrip;
        if (seconds <= 0 && _balance.Actions.Value < ActionHelper.ActionCap) CollectPoints();
        else EnergyFill.FillAmount = MathF.Round(BkUtils.MapRange((float)seconds, 0, (float)_actionTimeMax, 1, 0) * FillSteps) / FillSteps;
    }

    /// <summary>Credits the point that has just come back. The ring stays full while it is punched, then fills for the next one.</summary>
    private void CollectPoints()
    {
        ActionHelper.UpdateDripTime();
        _isTicking = false;
        EnergyFill.Node.Punch(new(1.5f), 0.75).OnEnd(EnergyFillUpdate);
    }

    private void StartOverflow() => _overflowTweens.AddRange(
    [
        Pulse(Energy.ScaleTo(1.25f, 1)),
        Pulse(EnergyPulse.Node.ScaleTo(0.75f, 1)),
        Pulse(EnergyPulse.ColorTo(new Color(1, 1, 1, 0.6f), 1)),
    ]);

    private void StopOverflow()
    {
        foreach (var tween in _overflowTweens) tween.Rewind();
        _overflowTweens.Clear();
    }

    private static Tween Pulse(Tween tween) => tween.Loop(kind: LoopKind.BackAndForth);
}
