using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The lobby screen of an online race, at the gate. It asks for the field whenever the chat announces a newcomer, and for the result from the race
/// time on; with the result the race starts by itself.
/// </summary>
public sealed class OnlinePreRaceScreen : UIScreenBase
{
    private const string LobbyKey = "lobby", GateKey = "online_pre_race_helper";
    private const double FirstPollAfter = 5, PollEvery = 2, EarlyStartAfter = 3;
    private const int SpreadSeconds = 4;
    private const float FadeSeconds = 0.5f;

    public BkUserCameraControl CameraControl = null!;
    public OnlineEntrantsPane EntrantsPane = null!;
    public RaceCountdownPane CountdownPane = null!;
    public PhotonChatComponent PhotonChatPane = null!;
    public Node BackButton = null!;
    public OnlineRaceRow RaceRow = null!;

    private readonly OrderedDictionary<string, RegistrationData> _entrants = [];
    private readonly HashSet<string> _userSigsInChat = [];
    private Lobby _lobby = null!;

    /// <summary>The next request for the result, or the start of the race. It goes by the calendar, which also runs while the machine sleeps.</summary>
    private (BkDateTime At, Action Step)? _startRaceTimer;
    private bool _needToRefreshLobby, _isRefreshCallActive, _hasResults, _isWaitOver;

    private OnlinePreRacePresentationHelper Gate => GetScreenParam<OnlinePreRacePresentationHelper>(GateKey)!;
    private bool IsWaiting => IsAlive && !_isWaitOver;

    /// <summary>A random delay in seconds, so that not all players ask the server at the same moment.</summary>
    private static int Spread => SharedRandom.Range(0, SpreadSeconds + 1);

    public static void Open(Lobby lobby, OnlinePreRacePresentationHelper gate) => UIManager.Instance.LoadScreenWithoutWayBack(
        Screens.Screen_OnlinePreRace, new ScreenParams { [LobbyKey] = lobby, [GateKey] = gate, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    public void OnBackButtonPressed() =>
        PopupLoader.LoadImagePop("CONFIRMATION", "exit-online-race-in-progress", IconManager.SpriteForTutorialLady(), new PopupButtonData("YES", Leave));

    protected override void ScreenStart()
    {
        UIManager.OnAndroidBack += OnBackKey;
        if (GetScreenParam<Lobby>(LobbyKey) is not { } lobby)
        {
            Logger.Error("No lobby passed to OnlinePreRaceScreen");
            return;
        }
        CameraControl.Initialize(Gate.PreRaceCameraContainer, camera: null, shouldClamp: false, -1, -1, shouldActivate: true);
        EntrantsPane.Init(lobby);
        OnLobbyRefresh(lobby);
        CountdownPane.Init(lobby);
        PhotonChatPane.Initialize(User.Profile.UserName ?? "", lobby.SubscriptionID ?? "", lobby.Shard.ToDigits(), lobby.UserData?.Signature ?? "");
        RaceRow.SetData(lobby, forceOpen: false);
        _startRaceTimer = (lobby.RaceTime.AddSeconds(FirstPollAfter + Spread), WaitForResults);
        AudioManager.Instance?.StopZavOrMusic();
        AudioManager.Instance?.StopBackgroundMusic();
        AudioManager.Instance?.PlayHorseRaceCall();
        ChatChannel.OnNewUserJoined += OnNewUserJoined;
    }

    protected override void OnFrame()
    {
        if (_isWaitOver) return;
        if (_needToRefreshLobby && !_isRefreshCallActive) RefreshForNewcomer();
        if (_startRaceTimer is not var (at, step) || BkDateTime.Now < at) return;
        _startRaceTimer = null;
        step();
    }

    private void OnNewUserJoined(string signature) => _needToRefreshLobby |= _userSigsInChat.Add(signature);

    /// <summary>Brings new entrants to the gate. Horses that entered before the player stand in their stalls already.</summary>
    private void OnLobbyRefresh(Lobby lobby)
    {
        bool isFirst = _entrants.Count == 0;
        foreach (var (signature, entrant) in lobby.Entrants)
        {
            if (!_entrants.TryAdd(signature, entrant)) continue;
            Gate.SetRealUser(entrant, walkToGate: entrant.IsUser || !isFirst);
            CountdownPane.HideSelected(); // the camera has turned to the newcomer
        }
        if (isFirst && lobby.UserData is { } own) Gate.LookAtAHorse(own.Horse);
        EntrantsPane.UpdateEntrants(_entrants.Values);
        PhotonChatPane.UpdateSilks(_entrants.Values);
        _lobby = lobby;
    }

    private void RefreshForNewcomer()
    {
        (_needToRefreshLobby, _isRefreshCallActive) = (false, true);
        Refresh(lobby =>
        {
            _isRefreshCallActive = false;
            OnLobbyRefresh(lobby);
            if (lobby.Results.Count == 0 || _hasResults) return;
            CloseTheWayOut();
            _startRaceTimer = (BkDateTime.Now.AddSeconds(EarlyStartAfter + Spread), () => StartRace(lobby));
        }, () => _isRefreshCallActive = false);
    }

    private void WaitForResults()
    {
        Refresh(lobby =>
        {
            if (lobby.Results.Count > 0) StartRace(lobby);
            else AskAgain();
        }, AskAgain);

        void AskAgain() => _startRaceTimer ??= (BkDateTime.Now.AddSeconds(PollEvery), WaitForResults);
    }

    private void Refresh(Action<Lobby> onAnswer, Action onFailure) => Game.RefreshShard(_lobby.ID, () =>
    {
        if (IsWaiting) onAnswer(OnlineState.GetLobby(_lobby.ID, _lobby.SeasonNumber));
    }, () =>
    {
        Logger.Info("Lobby data refresh failed.");
        onFailure();
    });

    private void CloseTheWayOut()
    {
        _hasResults = CountdownPane.ImmediateStartMode = true;
        BackButton.SetActive(false);
        PopupLoader.CloseAllPopups();
    }

    private void StartRace(Lobby lobby)
    {
        _isWaitOver = true;
        CloseTheWayOut();
        var race = new RaceResult(lobby);
        // The race loads for seconds: meanwhile the field stands still at the gate, for this is no moment for a black window.
        Gate.HoldPicture();
        RacetrackManager.Instance.PrepareRace(race, () => BkCameraFade.DoFadeOut(FadeSeconds, () =>
        {
            BkCameraFade.DoFadeIn(FadeSeconds, aboveUI: true);
            var chatPane = PhotonChatPane.HandOver();
            Gate.OnRaceStart();
            OnlineInRaceScreen.Open(race, lobby, chatPane);
        }, aboveUI: true));
    }

    private void OnBackKey()
    {
        if (!_hasResults && !_isWaitOver && !PopupLoader.AnyPopupsShown && UIManager.Instance.TakeBackKey()) OnBackButtonPressed();
    }

    /// <summary>Leaves the lobby. The horse stays entered; its result is offered later.</summary>
    private void Leave()
    {
        if (_hasResults || !IsWaiting) return;
        _isWaitOver = true;
        Gate.Cleanup();
        PhotonChatPane.DisconnectChat();
        RacetrackManager.Instance.Cleanup();
        LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining: false, isOvercast: false);
        AudioManager.Instance?.StopAllSoundEffects();
        UIUtils.ReturnToOnlineHome();
    }
}
