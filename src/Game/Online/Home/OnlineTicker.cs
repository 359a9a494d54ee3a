using Klavern.Engine;
using Klavern.Online;

namespace Klavern;

/// <summary>A ticker that announces the online race that is open for entries, and counts down to it.</summary>
public sealed class OnlineTicker : UIComponentBase
{
    public Ticker MyTicker = null!;
    public Node Container = null!;
    public Text? TimeRemainingLabel;
    public Node? QualifiedCheck;

    private Lobby? _nextLobby;

    protected override void OnFirstFrame()
    {
        HasOneSecondTickTimer = true;
        GetNextRace();
    }

    /// <summary>
    /// Updates the countdown, also while no race is open: after the computer has slept for days, the lobbies of the new season arrive later than the next tick.
    /// </summary>
    protected override void OnOneSecondTick()
    {
        if (_nextLobby is not { State: Model.Online.LobbyStates.Opened }) GetNextRace();
        else ShowTimeLeft(_nextLobby);
    }

    private void GetNextRace()
    {
        OnlineState.RenewProgramme();
        var now = BkDateTime.Now;
        _nextLobby = OnlineState.CurrentSeason?.Lobbies.Find(lobby => lobby.OpenTime <= now && now < lobby.RaceTime);
        Container.SetActive(_nextLobby != null);
        if (_nextLobby == null) return;
        MyTicker.NewTickerNotification(new LocalizationKey("raceBeginsTicker",
            new BkLocHash("race", _nextLobby.Race.Name, "time", SeasonTexts.TimeOfDay(_nextLobby.RaceTime))));
        QualifiedCheck?.SetActive(OnlineRaceRow.CountQualifiedHorses(_nextLobby) > 0);
        ShowTimeLeft(_nextLobby);
    }

    private void ShowTimeLeft(Lobby lobby) => TimeRemainingLabel?.Value = UITimeFormatter.GetString(lobby.TimeUntilRace.TotalSeconds);
}
