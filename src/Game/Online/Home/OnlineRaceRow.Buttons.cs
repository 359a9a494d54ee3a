using Klavern.Engine;
using Klavern.Model.Online;
using Klavern.Online;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>An open race has a countdown and a way in; a later one has a bell.</summary>
public sealed partial class OnlineRaceRow
{
    /// <summary>Entries close so long before the race, which leaves the request time to arrive.</summary>
    private const double ClosingSeconds = 2;

    public static BkEvent<Lobby, RaceEvent> OnNewRaceChosen = new();
    public static BkEvent<Lobby> OnRejoinChosen = new();
    /// <summary>Raised every second once the race time has passed.</summary>
    public static BkEvent<Lobby, RaceEvent> OnRaceRowExpiration = new();

    public Node? CountdownContainer;
    /// <summary>Whether <see cref="CountdownText"/> tells when the entries open or how long they are open.</summary>
    public Text? EntryLabel;
    public Text? CountdownText;
    public Node? ButtonWrapper;
    public Node? EnterRaceButton;
    public Node? RejoinButton;
    public Node? AlreadyRacedButton;
    public Node? ScheduleNotifButton;
    public Node? SubscribeIcon;
    public Node? SubscribedIcon;

    public void EnableEnterRaceButton() => ShowOnly(EnterRaceButton);
    public void EnableRejoinButton() => ShowOnly(RejoinButton);
    public void EnableAlreadyRacedButton() => ShowOnly(AlreadyRacedButton);

    public void HideEnterButton()
    {
        EnterRaceButton?.SetActive(false);
        RejoinButton?.SetActive(false);
    }

    public void OnRaceRowChosen()
    {
        if (_lobby == null) return;
        if (_lobby.IsUserRegistered) OnRejoinChosen.RaiseFrom(this, _lobby);
        else if (_qualificationStatus == QualificationStatus.MissingTicket) PopupTicketRequired.Open();
        else if (_qualificationStatus == QualificationStatus.TooLowLevel) PopupLevelTooLow.Open(_lobby.Race.Requirements.LevelRequirement!.Value);
        else OnNewRaceChosen.RaiseFrom(this, _lobby, _lobby.Race);
    }

    public void OnNotifyButtonPressed() => RaceReminder.Ask(_lobby, ShowReminder, showsSubscribed: SubscribedIcon?.Active ?? false);

    protected override void OnOneSecondTick()
    {
        if (_lobby == null) return;
        double seconds = _lobby.TimeUntilRace.TotalSeconds;
        bool opensLater = _lobby.State == LobbyStates.Locked;
        EntryLabel?.Value = BkLoc.T(opensLater ? "online-opens" : "online-entry");
        CountdownText?.Value = opensLater ? OpeningTime(_lobby) : Countdown.Short("expiresintime", seconds - ClosingSeconds);
        if (seconds < ClosingSeconds) EnterRaceButton?.SetActive(false);
        if (seconds < 0) OnRaceRowExpiration.RaiseFrom(this, _lobby, _lobby.Race);
    }

    private void ShowState(Lobby lobby, bool isOpen)
    {
        HasOneSecondTickTimer = isOpen;
        CountdownContainer?.SetActive(isOpen);
        ButtonWrapper?.SetActive(isOpen);
        ScheduleNotifButton?.SetActive(!isOpen);
        if (!isOpen)
        {
            ShowOnly(null);
            ShowReminder(NotificationManager.HasNotifsPending(lobby.ID));
            return;
        }
        if (!lobby.IsUserRegistered) EnableEnterRaceButton();
        else if (LastRaceWatchedTracker.GetLastRaceWatched() == lobby.ID) EnableAlreadyRacedButton();
        else EnableRejoinButton();
        OnOneSecondTick();
    }

    private void ShowOnly(Node? shown)
    {
        foreach (var button in (Node?[])[EnterRaceButton, RejoinButton, AlreadyRacedButton]) button?.SetActive(button == shown);
    }

    private void ShowReminder(bool isSubscribed)
    {
        if (!IsAlive) return;
        SubscribeIcon?.SetActive(!isSubscribed);
        SubscribedIcon?.SetActive(isSubscribed);
    }
}
