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

    protected override void OnFirstFrame() => GetNextRace();

    protected override void OnOneSecondTick()
    {
        if (_nextLobby == null) return;
        double seconds = _nextLobby.TimeUntilRace.TotalSeconds;
        TimeRemainingLabel?.Value = UITimeFormatter.GetString(seconds);
        if (seconds <= 0) GetNextRace();
    }

    private void GetNextRace()
    {
        var now = BkDateTime.Now;
        _nextLobby = OnlineState.CurrentSeason?.Lobbies.Find(lobby => lobby.OpenTime <= now && now < lobby.RaceTime);
        HasOneSecondTickTimer = _nextLobby != null;
        Container.SetActive(_nextLobby != null);
        if (_nextLobby == null) return;
        MyTicker.NewTickerNotification(new LocalizationKey("raceBeginsTicker",
            new BkLocHash("race", _nextLobby.Race.Name, "time", SeasonTexts.TimeOfDay(_nextLobby.RaceTime))));
        QualifiedCheck?.SetActive(OnlineRaceRow.CountQualifiedHorses(_nextLobby) > 0);
        OnOneSecondTick();
    }
}
