using Klavern.Engine;

namespace Klavern;

/// <summary>The screen of an offline race: the caller's commentary, and the buttons to pause, hurry or skip it.</summary>
public sealed class InRaceScreen : RaceScreenBase, IRaceSimulationTickListener
{
    private const double StartDelay = 0.3, SkipButtonFadeSeconds = 1.25, GrowSeconds = 0.3, FastSpeed = 3;
    private const float SkipFadeSeconds = 0.25f;

    public static BkEvent OnRaceStarted = new();

    /// <summary>Raised when the picture has faded to black: time to cut to the finish.</summary>
    public static BkEvent OnRaceSkipped = new();

    public static BkEvent<bool> OnRacePause = new();

    public AnimatedDialogue Dialoguer = null!;
    public CanvasGroup ControlButtonContainer = null!;
    public Node PauseButton = null!;
    public Node PlayButton = null!;
    public Node FastForwardButton = null!;

    /// <summary>What <see cref="PlayButton"/> does: it ends a pause, or leads back from fast playback.</summary>
    public Node PlayLabel = null!, NormalSpeedLabel = null!;

    public CanvasGroup SkipButton = null!;

    private RaceSimulator? _simulator;
    private HorseCoordinator _coordinator = null!;
    private Commentary _commentary = null!;
    private bool _isPaused, _isHurried;

    public static void Open(RaceResult race) => LoadOverRacecourse(Screens.Screen_InRace, race);

    public void RenderPlayback(double playbackTime)
    {
        if (IsAlive && _commentary.TakeLineDueAt(playbackTime, _isHurried) is { } line) Dialoguer.ReadOneLine(line);
    }

    /// <summary>In a hurried race the caller talks faster and says less, or nobody could read it.</summary>
    public void ChangePlaybackSpeed(double playbackSpeed)
    {
        _isHurried = playbackSpeed > 1;
        Dialoguer.Speed = Math.Max(1, playbackSpeed);
    }

    public void OnFastForwardButtonPressed() => PlayAt(FastSpeed);
    public void OnPlayButtonPressed() => PlayAt(1);
    public void OnPauseButtonPressed() => PlayAt(0);

    public void OnSkipButtonPressed()
    {
        SetPaused(false);
        // A pause during the fade would outlast the buttons that could end it.
        ControlButtonContainer.Usable = false;
        BkCameraFade.DoFadeOut(SkipFadeSeconds, () =>
        {
            BkCameraFade.DoFadeIn(SkipFadeSeconds);
            if (!IsAlive) return;
            AnalyticsCollector.SetRaceSkipped(true);
            OnRaceSkipped.Raise();
            ControlButtonContainer.Node.SetActive(false);
        });
    }

    protected override void ScreenStart()
    {
        ControlButtonContainer.Node.SetActive(false);
        if (RaceConfig is not { } race)
        {
            Logger.Warning("NO race_config param for InRaceScreen");
            return;
        }
        (_simulator, _coordinator) = (RacetrackManager.Instance.Simulator!, RacetrackManager.Instance.Coordinator!);
        _commentary = new Commentary(race);
        _simulator.SubscribeToPlayback(this);
        CallAfter(StartDelay, StartRace);
        PopupLoader.CloseAllPopups();
        Dialoguer.ReadOneLine(_commentary.OpeningLine);
        RacetrackManager.Instance.Director?.FrameInMiddle(StartDelay);
        _coordinator.OnEnterFinalFurlong += DisallowPause;
        RacetrackManager.OnRaceEnded += OnRaceEnded;
    }

    protected override void OnDestroyed()
    {
        _simulator?.UnsubscribeFromPlayback(this);
        SetPaused(false);
    }

    private void StartRace()
    {
        AnalyticsCollector.SetRaceSkipped(false);
        OnRaceStarted.Raise();
        ControlButtonContainer.Node.SetActive(true);
        RaceSounds.PlayStart(RaceConfig!.Race.Conditions);
    }

    private void PlayAt(double speed)
    {
        PauseButton.SetActive(speed != 0);
        PlayButton.SetActive(speed != 1);
        PlayLabel.SetActive(speed == 0);
        NormalSpeedLabel.SetActive(speed != 0);
        FastForwardButton.SetActive(speed != FastSpeed);
        _simulator!.SetPlaybackSpeed(speed);
        if (speed != 0) RacetrackManager.Instance.TuneCameraForPlaybackSpeed(isFast: speed == FastSpeed);
        SetPaused(speed == 0);
    }

    private void SetPaused(bool isPaused)
    {
        if (isPaused == _isPaused) return;
        _isPaused = isPaused;
        if (isPaused) AudioManager.Instance?.MuteAll();
        else AudioManager.Instance?.UnmuteAll();
        BkUtils.SetTimeScale(isPaused ? 0 : 1);
        OnRacePause.Raise(isPaused);
    }

    private void DisallowPause()
    {
        _coordinator.OnEnterFinalFurlong -= DisallowPause;
        PlayButton.SetActive(false);
        SkipButton.Usable = false;
        SkipButton.AlphaTo(0, SkipButtonFadeSeconds).OnEnd(GiveRoomToOthers);
    }

    private void GiveRoomToOthers()
    {
        var place = SkipButton.Node.GetComponent<LayoutElement>()!;
        float width = place.PreferredWidth;
        Tweens.Start(place, GrowSeconds, () => share => place.PreferredWidth = width * (1 - share)).Ease(Ease.InOutSine)
            .OnEnd(() => SkipButton.Node.SetActive(false));
    }

    private void OnRaceEnded()
    {
        _simulator!.SetPlaybackSpeed(1);
        SetPaused(false);
        RacetrackManager.OnRaceEnded -= OnRaceEnded;
        _coordinator.OnEnterFinalFurlong -= DisallowPause;
        var race = RaceConfig!;
        AnalyticsReporter.ReportRace(race.UserHorse!, race.Race, race.UserResult!, [.. race.LearnedSkills.Select(skill => skill.Name)]);
        RaceFinishBriefScreen.Open(race);
    }
}
