using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>A scheduled online race: when it opens, what it asks and pays, and once it is open how long is left.</summary>
public sealed class OnlineRaceRow : UIComponentBase
{
    /// <summary>Entries close a little before the off.</summary>
    private const int SecondsAhead = 2;

    public Text? TimeLabel;
    public Text RaceNameLabel = null!;
    public Text RaceDetails = null!;
    public Node? CountdownContainer;
    public Text? CountdownText;
    public Node? EnterRaceButtonCanvasGroup;
    public Node? RejoinButton;
    public TrophyImage? Trophy;
    public Node? TicketIcon;
    public Image PurseIcon = null!;
    public Text PurseLabel = null!;

    private Lobby? _lobby;

    /// <summary>On this device's clock.</summary>
    public static string OpeningTime(Lobby lobby) => lobby.OpenTime.ToLocalTime().ToString("t", BkLoc.Culture);

    public static string Describe(RaceConditions conditions) =>
        $"{RaceTexts.NameOf(conditions.Direction)} | {RaceTexts.NameOf(conditions.Surface)} | {RaceTexts.Distance(conditions)}";

    /// <param name="forceOpen">Counts down although the lobby has not opened yet.</param>
    public void SetData(Lobby lobby, bool forceOpen)
    {
        _lobby = OnlineState.GetLobby(lobby.ID, lobby.SeasonNumber);
        var race = _lobby.Race;
        TimeLabel?.Value = OpeningTime(_lobby);
        RaceNameLabel.Value = race.Name;
        RaceDetails.Value = Describe(race.Conditions) + " | " + BkLoc.T("entrants", new BkLocHash("number", race.Requirements.MaxEntrants.ToDigits()));
        TicketIcon?.SetActive(_lobby.RequiresTicket);
        OverrideRacePurse(race.Purse);
        Trophy?.SetTrophy(race);
        HasOneSecondTickTimer = forceOpen || _lobby.State == Model.Online.LobbyStates.Opened;
        CountdownContainer?.SetActive(HasOneSecondTickTimer);
        if (HasOneSecondTickTimer) OnOneSecondTick();
    }

    public void OverrideRacePurse(VirtualCurrencyBundle purse)
    {
        PurseIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(purse);
        PurseLabel.Value = UIUtils.VirtualCurrencyAmount(purse);
    }

    public void HideEnterButton()
    {
        EnterRaceButtonCanvasGroup?.SetActive(false);
        RejoinButton?.SetActive(false);
    }

    protected override void OnOneSecondTick()
    {
        if (_lobby == null) return;
        CountdownText?.Value = BkLoc.T("expiresintime", new BkLocHash("time", UITimeFormatter.GetString(_lobby.TimeUntilRace.TotalSeconds - SecondsAhead)));
    }
}
