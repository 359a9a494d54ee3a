namespace Klavern;

/// <summary>The screen that chooses the horse for an online race, while its clock runs down.</summary>
public sealed class OnlineEnterRaceScreen : UIScreenBase
{
    private const string LobbyKey = "lobby", RaceKey = "race_event";

    public HorsePicker Picker = null!;

    private Lobby Lobby => GetScreenParam<Lobby>(LobbyKey)!;

    public static void Open(Lobby lobby) =>
        UIManager.Instance.LoadScreen(Screens.Screen_OnlineEnterRace, new ScreenParams { [LobbyKey] = lobby, [RaceKey] = lobby.Race });

    protected override void ScreenStart()
    {
        Picker.SetData(Lobby.Race, OnlineHorseCardComponent.RaceType.Online);
        Picker.OnEnter += Enter;
        HasOneSecondTickTimer = true;
        OnOneSecondTick();
    }

    protected override void OnOneSecondTick()
    {
        double seconds = Lobby.TimeUntilRace.TotalSeconds;
        Picker.CountdownLabel.Value = Countdown.Short("raceBeginsInTime", seconds);
        if (seconds >= 0) return;
        Picker.EnterRaceButton.Usable = false;
        // The popup that stands may be the server's word that it is too late.
        if (PopupLoader.AnyPopupsShown) return;
        HasOneSecondTickTimer = false;
        OnlineRaceLoader.ShowRefusal("popupOnlineRaceExpired");
    }

    private void Enter(Horse horse)
    {
        HasOneSecondTickTimer = false;
        OnlineRaceLoader.TryRaceLoad(Lobby, horse, OnRaceEnterFail);
    }

    private void OnRaceEnterFail() => HasOneSecondTickTimer = true;
}
