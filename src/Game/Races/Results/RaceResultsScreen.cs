using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The results screen, offline or online: podium, field, splits and report. What the race brought reaches the stable here.</summary>
public sealed class RaceResultsScreen : RaceScreenBase
{
    private const string FromRaceKey = "loaded_from_race", FromOnlineKey = "loaded_from_online", ChatKey = "chat_pane";
    private const int PodiumPlaces = 3;

    private const float RowHeading = 38, ReportHeading = 52, RoomBelowPanel = 200, RoomAboveChat = 4, PanelRises = 1000;

    /// <summary>The line below a row, with which no list should end.</summary>
    private const float RowRule = 2;

    public Node ExitButton = null!;
    public Text RaceTitle = null!;
    public Text? RaceDetails;
    public Template OnlineRowTemplate = null!;
    public Template OfflineRowTemplate = null!;
    public Node GridParent = null!;
    public Node? UpperGrid;
    public UiRect LeaderboardPanel = null!;
    public ScrollView List = null!;
    public Text SpeechBubble = null!;
    public AdViewPanel AdPanel = null!;
    public Node? ChatMount;
    public RaceReportDetailedHorseInfo? RaceReport;
    public PostRaceSplitContainer SplitContainer = null!;

    private readonly List<RaceResultRowComponent> _upperRows = [], _lowerRows = [];
    private PhotonChatComponent? _chat;
    private bool _hasSeenSponsor;

    private bool LoadedFromRace => GetScreenParam(FromRaceKey, true);
    private bool LoadedFromOnline => GetScreenParam(FromOnlineKey, false);

    /// <param name="loadedFromRace">The race stands on the racecourse, and must be taken down afterwards.</param>
    /// <param name="chatPane">The lobby's chat, which the screen takes over.</param>
    public static void Open(RaceResult race, bool loadedFromRace, bool loadedFromOnline, Node? chatPane = null)
    {
        var parameters = new ScreenParams { [FromRaceKey] = loadedFromRace, [FromOnlineKey] = loadedFromOnline };
        if (chatPane != null) parameters[ChatKey] = chatPane;
        LoadOverRacecourse(Screens.Screen_RaceResults, race, parameters);
    }

    /// <summary>
    /// Splits the finishing order between podium and field, as indices into it. The podium shows the first three and the player, who keeps his place in the
    /// field, too; if he is among the three, it shows the fourth. As the fourth he would stand in two rows that follow each other, so the podium has him alone.
    /// </summary>
    /// <param name="player">-1 when he did not run.</param>
    public static (int[] Podium, int[] Field) Arrange(int runners, int player)
    {
        int[] order = [.. Enumerable.Range(0, runners)];
        int lifted = player is >= 0 and <= PodiumPlaces ? PodiumPlaces + 1 : PodiumPlaces;
        return ([.. order.Where(i => i < lifted || i == player)], [.. order.Skip(lifted)]);
    }

    public void ShowAnnouncerSpeech(string text) => SpeechBubble.Value = text;

    public void OnContinuePressed()
    {
        if (!_hasSeenSponsor && TutorialManager.IsMyTutorialDone() && IsSponsorsTurn())
        {
            ShowSponsor();
            return;
        }
        AudioManager.Instance?.PlayButtonSound();
        StartExiting(RaceConfig!);
    }

    public void EmailFullReport() => BkNativeUtils.Email("", RaceReportMail.Subject(RaceConfig!), RaceReportMail.Body(RaceConfig!));

    public void JoinDiscordButton() => BkUtils.OpenUrl(BuildSettings.Current.CommunityLink);

    protected override void ScreenStart()
    {
        if (RaceConfig is not { } race)
        {
            Logger.Error("NO race_config param for RaceResults");
            return;
        }
        if (LoadedFromOnline)
        {
            if (race.UserResult != null) FinishFanfare.Play(race.UserResult);
            Game.RefreshOnlineState();
        }
        if (!LoadedFromRace) Barn3DHelper.ShowBehind(this, race.UserHorse);
        _chat = GetScreenParam<Node>(ChatKey)?.GetComponent<PhotonChatComponent>();
        _chat?.Mount(ChatMount ?? Node, PhotonChatComponent.AboveButton);
        _chat?.OnFolded += FitPanel;

        FillRows(race);
        RaceTitle.Value = race.Race.Name;
        RaceDetails?.Value = RaceTexts.Details(race.Race.Conditions);
        if (race.UserResult is { } result) ShowAnnouncerSpeech(RemarkOn(result, race, LoadedFromOnline));
        SplitContainer.SetData(race.Race.Conditions.Distance!.Value, new SplitTimeAnalyzer(race).Splits);
        FitPanel();
        RaisePanel();
        ServerCache.PublishServerCache(forceNotifyAllHunks: false);
    }

    protected override void OnDestroyed() => Barn3DHelper.ShowBehind(this, null);

    private static LocalizedString RemarkOn(HorseResult result, RaceResult race, bool isOnline)
    {
        LocalizationKey[] texts = result.FinishPosition switch
        {
            1 => [race.IsFirstWin ? "announcerFirstWin" : "announcerWinner"],
            2 => ["announcerSecond"],
            3 => ["announcerThird"],
            _ when FinishFanfare.IsGood(result) => ["tut_race_result_good", "announcerFourth"],
            // The first lost race tells what to look at; later ones what it was.
            _ when !TutorialManager.IsMyTutorialDone() => ["tut_race_result_bad"],
            _ => ConsolationsFor(CauseOf(race), RaceTexts.ShownSkill(race), isOnline),
        };
        return BkLoc.T(Wordings.Fresh(texts), new BkLocHash("place", RaceTexts.SpokenPlace(result.FinishPosition)));
    }

    /// <summary>The strongest effect, of which a live race has none. The card's match can be weak for the distance alone; then that is it.</summary>
    private static string CauseOf(RaceResult race)
    {
        string effect = race.StrongestEffect ?? "";
        bool suits = race.UserHorse!.GetModule<RacingModule>().Distance.IsInRange(race.Race.Conditions.Distance!.Value);
        return !suits && (effect == "" || effect.StartsWith("weakMatch", StringComparison.Ordinal)) ? "wrongDistance" : effect;
    }

    /// <summary>The announcer's remarks on a lost race. None contradicts what the jockey has just blamed or praised.</summary>
    /// <param name="shown">What the race has shown of the horse: then the jockey has spoken of that, and not of the effect.</param>
    internal static LocalizationKey[] ConsolationsFor(string strongestEffect, HorseSkill? shown, bool isOnline = false) =>
        strongestEffect.Split('|')[0].TrimEnd('1', '2', '3', '4') switch
        {
            _ when shown is { Level: SkillLevel.SKILL_BAD } => ["lostByMatch3"],
            "weakMatch" or "dislikedTerrain" when shown != null => ["lostByMatch1"],
            "weakMatch" => ["lostByMatch1", "lostByMatch3"],
            "wrongDistance" => ["lostByMatch2"],
            "dislikedTerrain" => ["lostByMatch3"],
            "tired" => ["lostByFitness1", "lostByFitness3"],
            "weakFitness" or "outOfForm" or "overweight" or "underweight" => ["lostByFitness2"],
            "noProblems" => ["lostByLuck"],
            _ when isOnline => ["lostByField1", "lostByField2", "lostByField3"], // The fourth speaks of the monthly races.
            _ => ["lostByField1", "lostByField2", "lostByField3", "lostByField4"],
        };

    /// <summary>Whether the sponsor's film is offered now: nobody wants one between a race and what it has brought.</summary>
    private bool IsSponsorsTurn()
    {
        var ads = BkAdManager.Instance;
        return !RaceConfig!.HasNews && ads.AdsAvailable(ads.GetPlacementIdForLocation(BkAdManager.LocationAfterRace(LoadedFromOnline)));
    }

    private void FillRows(RaceResult race)
    {
        int player = race.Results.ToList().FindIndex(entry => entry.Entrant.IsUser);
        var (podium, field) = UpperGrid == null ? ([], [.. Enumerable.Range(0, race.Results.Count)]) : Arrange(race.Results.Count, player);
        _upperRows.AddRange(podium.Select(i => MakeRow(race.Results[i], UpperGrid!)));
        _lowerRows.AddRange(field.Select(i => MakeRow(race.Results[i], GridParent)));
        RaceReport?.SetRaceDetails(race);
        foreach (var (entrant, _) in race.Results) RaceReport?.AddRow(entrant);
    }

    private RaceResultRowComponent MakeRow((RegistrationData Entrant, HorseResult Result) entry, Node grid)
    {
        var row = (LoadedFromOnline ? OnlineRowTemplate : OfflineRowTemplate).Instantiate<RaceResultRowComponent>(grid);
        row.Init(entry.Entrant, entry.Result);
        row.Content.SetActive(false);
        return row;
    }

    /// <summary>Lets the list reach down to what stands below it: the race caller, or the chat above him, which the player can fold.</summary>
    private void FitPanel()
    {
        float chatRoom = _chat == null ? 0 : _chat.ChatPanel.Height + RoomAboveChat;
        LeaderboardPanel.Height = UIManager.Instance.GetCanvasHeight() - RoomBelowPanel - chatRoom;
        if (List.Offset <= 0) EndBelowAHeading();
    }

    /// <summary>
    /// Shortens the panel so that the list ends below a heading: one sees that it goes on. A live race's rows have two lines and end whole.
    /// </summary>
    private void EndBelowAHeading()
    {
        var window = List.Node.Rect!;
        UiRect[] runners = [.. _upperRows.Concat(_lowerRows).Select(row => row.Node.Rect!)];
        UiRect[] reported = [.. (RaceReport?.Mount.Children ?? []).Select(row => row.Rect!)];
        if (runners.Concat(reported).All(row => AboveEnd(row, row.LocalMin) >= 0)) return;
        var ends = runners.Select(row => LoadedFromOnline ? AboveEnd(row, row.LocalMin) + RowRule : BelowTop(row, RowHeading))
            .Concat(reported.Select(row => BelowTop(row, RowHeading)));
        if (RaceReport != null) ends = ends.Append(BelowTop(RaceReport.Node.Rect!, ReportHeading));
        LeaderboardPanel.Height -= ends.Where(rest => rest >= 0).Min();

        float BelowTop(UiRect row, float heading) => AboveEnd(row, row.LocalMax) - heading;
        float AboveEnd(UiRect row, Vector2 corner) => window.ToLocal(row.ToWorld(corner))!.Value.Y - window.LocalMin.Y;
    }

    private void RaisePanel()
    {
        var panel = LeaderboardPanel.Node;
        float home = panel.LocalPosition.Y;
        BkUtils.SetLocalPosY(panel, home - PanelRises);
        panel.LocalScale = new Vector3(0.5f);
        panel.ScaleTo(1, 0.5).Ease(Ease.OutSine);
        panel.MoveYTo(home, 0.5).Ease(Ease.OutSine).OnEnd(RevealRows);
        AudioManager.Instance?.PlayPopUpOpen();
    }

    private void RevealRows()
    {
        foreach (var (i, row) in _upperRows.Concat(_lowerRows).Index()) CallAfter(0.4 + 0.05 * i, row.Reveal);
    }

    private void ShowSponsor()
    {
        _hasSeenSponsor = true;
        ChatMount?.SetActive(false);
        LeaderboardPanel.Node.SetActive(false);
        ExitButton.SetActive(false);
        ShowAnnouncerSpeech(BkLoc.T("wordFromOurSponsor"));
        AudioManager.Instance?.PlayDingNeigh();
        BkAdManager.OnRewardedVideoDone += OnAdViewAttemptDone;
        AdPanel.Init(LoadedFromOnline);
    }

    private void OnAdViewAttemptDone(bool success, LocalizationKey error) => ExitButton.SetActive(!BkAdManager.StaysOnOffer(error));

    private void StartExiting(RaceResult race)
    {
        AdPanel.Node.SetActive(false);
        ExitButton.SetActive(false);
        if (LoadedFromRace) RaceLoader.ExitRaceFromRaceResultsScreen(race, LoadedFromOnline);
        else if (LoadedFromOnline)
        {
            UIUtils.ReturnToOnlineHome(() =>
            {
                RaceLoader.ShowEarningsPopup(race);
                BkCameraFade.DoFadeIn(1, aboveUI: true);
            });
        }
        else RaceLoader.ReturnToStart();
    }
}
