using Klavern.Engine;

namespace Klavern;

/// <summary>The countdown to the start of an online race.</summary>
public sealed class RaceCountdownPane : UIComponentBase
{
    public Text CountdownText = null!;

    private Lobby _myLobby = null!;

    /// <summary>Set when the result has arrived: the race begins at once, whatever the clock says.</summary>
    public bool ImmediateStartMode { get; set; }

    public void Init(Lobby lobby)
    {
        (_myLobby, HasOneSecondTickTimer) = (lobby, true);
        OnOneSecondTick();
    }

    protected override void OnOneSecondTick()
    {
        double seconds = _myLobby.TimeUntilRace.TotalSeconds;
        HasOneSecondTickTimer = seconds >= 0 && !ImmediateStartMode;
        CountdownText.Value = HasOneSecondTickTimer
            ? Countdown.Short("raceBeginsInTime", seconds)
            : BkLoc.T("raceBeginsSoon");
    }
}
