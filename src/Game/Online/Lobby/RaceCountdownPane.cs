using Klavern.Engine;

namespace Klavern;

/// <summary>The countdown to the start of an online race, and beside it the runner whom the player looks at, once he has picked one.</summary>
public sealed class RaceCountdownPane : UIComponentBase
{
    private const double FadeSeconds = 0.3;

    public Text CountdownText = null!;
    public CanvasGroup SelectedHorseContainer = null!;
    public JockeyPortrait SelectedJockey = null!;
    public Text SelectedHorseName = null!, SelectedStableName = null!;

    private Lobby _myLobby = null!;

    /// <summary>Set when the result has arrived: the race begins at once, whatever the clock says.</summary>
    public bool ImmediateStartMode { get; set; }

    public void Init(Lobby lobby)
    {
        (_myLobby, HasOneSecondTickTimer) = (lobby, true);
        SelectedHorseContainer.Alpha = 0;
        OnOneSecondTick();
    }

    public void HideSelected() => SelectedHorseContainer.AlphaTo(0, FadeSeconds);

    protected override void OnCreate()
    {
        OnlineHorseRow.OnHorseRowSelected += HandleHorseRowSelected;
        WagerHorseSelectorRow.OnWagerHorseSelected += HandleWagerRowSelected;
    }

    protected override void OnOneSecondTick()
    {
        double seconds = _myLobby.TimeUntilRace.TotalSeconds;
        HasOneSecondTickTimer = seconds >= 0 && !ImmediateStartMode;
        CountdownText.Value = HasOneSecondTickTimer
            ? Countdown.Short("raceBeginsInTime", seconds)
            : BkLoc.T("raceBeginsSoon");
    }

    private void HandleHorseRowSelected(OnlineHorseRow row) => ShowSelected(row.MyHorse!);

    private void HandleWagerRowSelected(WagerHorseSelectorRow row) => ShowSelected(row.MyHorse!);

    private void ShowSelected(Horse horse)
    {
        var field = OnlineState.GetLobby(_myLobby.ID, _myLobby.SeasonNumber).Entrants.Values;
        if (field.FirstOrDefault(each => each.Horse.ID == horse.ID) is not { } entrant) return;
        SelectedJockey.SetData(entrant.Horse.CurrentJockey, entrant.Colors);
        (SelectedHorseName.Value, SelectedStableName.Value) = (entrant.Horse.Name, entrant.UserName);
        SelectedHorseContainer.AlphaTo(1, FadeSeconds);
    }
}
