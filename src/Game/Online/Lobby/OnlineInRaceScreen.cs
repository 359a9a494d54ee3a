using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The screen of an online race. All watch it together, so there is no pause and no skip.</summary>
public sealed class OnlineInRaceScreen : RaceScreenBase
{
    private const string LobbyKey = "lobby", ChatKey = "chat_pane";
    private const double StartDelay = 0.3, HudDelay = 2, HudFadeSeconds = 1;

    public static BkEvent OnRaceStarted = new();
    public static BkEvent OnOnlineRaceScreenTap = new();

    public CanvasGroup TrackHud = null!;
    public Node OnlineChatHolder = null!;
    public OnlineEntrantsPane EntrantsPane = null!;
    public OnlineFinishRaceBrief FinishRaceBrief = null!;

    /// <summary>Where the cameras put the field, from the middle of the screen: above the panes.</summary>
    public Vector2 FieldAt;

    private PhotonChatComponent? _photonChat;

    public static void Open(RaceResult race, Lobby lobby, Node chatPane) =>
        LoadOverRacecourse(Screens.Screen_OnlineInRace, race, new ScreenParams { [LobbyKey] = lobby, [ChatKey] = chatPane });

    public void OnScreenTap() => OnOnlineRaceScreenTap.Raise();

    public void LoadRaceResultsScreen()
    {
        OnlineState.ClearPendingRacePreferences();
        RaceResultsScreen.Open(RaceConfig!, loadedFromRace: true, loadedFromOnline: true, _photonChat?.HandOver());
    }

    protected override void ScreenStart()
    {
        if (RaceConfig is not { } race)
        {
            Logger.Warning("NO race_config param for OnlineInRaceScreen");
            return;
        }
        _photonChat = GetScreenParam<Node>(ChatKey)?.GetComponent<PhotonChatComponent>();
        _photonChat?.Mount(OnlineChatHolder, PhotonChatComponent.AboveEntrants);
        if (GetScreenParam<Lobby>(LobbyKey) is { } lobby)
        {
            EntrantsPane.Init(lobby);
            EntrantsPane.UpdateEntrants(lobby.Entrants.Values);
            // The runners' markers lead the camera; a tap on a row would do nothing.
            foreach (var row in EntrantsPane.Node.GetComponentsInChildren<OnlineHorseRow>(includeInactive: true)) row.MyButton?.Usable = false;
            LastRaceWatchedTracker.SetLastRaceWatched(lobby.ID);
        }
        RaceCommentator.Initialize(race);
        FinishRaceBrief.Init();
        CallAfterUnscaled(StartDelay, StartRace);
        PopupLoader.CloseAllPopups();
        RacetrackManager.OnRaceEnded += OnRaceEnded;
    }

    protected override void OnLateFrame() => RacetrackManager.Instance.Director?.FrameAt(FieldAt);

    private void StartRace()
    {
        OnRaceStarted.Raise();
        RaceSounds.PlayStart(RaceConfig!.Race.Conditions);
        TrackHud.AlphaTo(1, HudFadeSeconds).After(HudDelay);
    }

    private void OnRaceEnded()
    {
        var race = RaceConfig!;
        RacetrackManager.OnRaceEnded -= OnRaceEnded;
        RacetrackManager.Instance.Simulator!.SetPlaybackSpeed(1);
        BkUtils.SetTimeScale(1);
        TrackHud.AlphaTo(0, HudFadeSeconds);
        AnalyticsReporter.ReportRace(race.UserHorse!, race.Race, race.UserResult!, []);
        if (race.Results.FirstOrDefault(entry => entry.Result.WonRace) is not ({ } winner, var result))
        {
            LoadRaceResultsScreen();
            return;
        }
        RacetrackManager.Instance.Director?.PortrayAfterFinish(winner.Horse);
        FinishRaceBrief.Show(winner, race, UIUtils.VirtualCurrencyAmount(result.Winnings), IconManager.SpriteFromVirtualCurrencyBundle(race.Race.Purse));
    }
}
