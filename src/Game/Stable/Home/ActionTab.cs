using System.Globalization;
using Klavern.Engine;

namespace Klavern;

/// <summary>The counter of action points, with a countdown to the next one.</summary>
public sealed class ActionTab : UIComponentBase
{
    public Text Counter = null!;
    public Text Timer = null!;

    /// <summary>How many packs of points the player has in store.</summary>
    public Text? RefillCount;

    private uint _actionCap;
    private uint _currentActions;
    private bool _isTicking = true;

    protected override void OnCreate()
    {
        _actionCap = ActionHelper.ActionCap;
        _currentActions = User.Wallet.Actions;
        User.Wallet.OnVirtualCurrencyBalanceUpdate += UpdateActions;
        User.Wallet.OnActionsCapped += ShowCappedActions;
        _isTicking = _currentActions < _actionCap;
        ShowCount();
    }

    protected override void OnDestroyed()
    {
        User.Wallet.OnVirtualCurrencyBalanceUpdate -= UpdateActions;
        User.Wallet.OnActionsCapped -= ShowCappedActions;
    }

    protected override void OnEnabled()
    {
        if (RefillCount != null) RefillCount.Value = "x" + User.Inventory.GetActionPacks().Sum(bin => bin.Count).ToGrouped();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!_isTicking)
        {
            Timer.Value = BkLoc.T("MAXLABEL");
            return;
        }
        double seconds = ActionHelper.SecondsUntilDrip;
        if (seconds > 0) Timer.Value = Format(seconds);
        else ActionHelper.UpdateDripTime();
    }

    /// <summary>Minutes and seconds in two digits each; hours only when there are some.</summary>
    public static string Format(double seconds)
    {
        var time = TimeSpan.FromSeconds(Math.Truncate(seconds));
        return time.ToString(time.Hours >= 1 ? @"hh\:mm\:ss" : @"mm\:ss", CultureInfo.InvariantCulture);
    }

    private void UpdateActions(VirtualCurrencyBundle balance)
    {
        if (balance.Actions.Value == _currentActions) return;
        _isTicking = true;
        _currentActions = User.Wallet.Actions;
        ShowCount();
    }

    private void ShowCappedActions()
    {
        _isTicking = false;
        Timer.Value = BkLoc.T("MAXLABEL");
    }

    private void ShowCount() => Counter.Value = string.Create(CultureInfo.InvariantCulture, $"{_currentActions} / {_actionCap}");
}
