using Klavern.Engine;

namespace Klavern;

/// <summary>The channel's intro: its clip, which a tap ends, then the last seconds of the featured race and its champion.</summary>
public sealed class ZavOrIntro : Component
{
    private const string Clip = "KLVIntro", Winner = "Rozodora Revu";
    private const float JoinsRaceAt = 0.94f, OffScreen = 2000;

    /// <summary>Seconds from the clip's end until the champion shows and the intro closes, in time with the recorded commentary.</summary>
    private const double ChampionAt = 5.117, FinishAt = 11.5;

    public Graphic Backing = null!;
    public TvPicture RaceRawImage = null!;
    public CanvasGroup EntireCanvasGroup = null!;
    public CanvasGroup CommentatorGroup = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node ChampionContainer = null!;
    public Node Trophy = null!;
    public Node Burst = null!;
    public Node WinningContainer = null!;
    public Node ChampionLogo = null!;
    public CanvasGroup Confetti = null!;
    public ClipPlayer VidPlayer = null!;

    private Action? _onCompleteCallback;
    private Routine? _stinger;
    private bool _canSkip = true;

    public void StartPresentation(Action onComplete)
    {
        _onCompleteCallback = onComplete;
        Node.SetActive(true);
        (Confetti.Alpha, CommentatorGroup.Alpha, EntireCanvasGroup.Alpha) = (0, 0, 1);
        ChampionContainer.SetActive(false);
        BkUtils.SetAlpha(Backing, 1);
        RaceRawImage.Node.SetActive(false);
        AudioManager.Instance?.StopZavOrMusic();
        AudioManager.Instance?.StopAllSoundEffects();
        VidPlayer.OnEnded += VideoEndReached;
        VidPlayer.Load(Clip);
        VidPlayer.Play();
        UIManager.Instance.MovePanelAway(true, seconds: 0);
        _stinger = CallAfter(0.35, () => AudioManager.Instance?.PlayZavOrIntro());
    }

    public void OnScreenTapped()
    {
        if (!_canSkip) return;
        _stinger?.Stop();
        AudioManager.Instance?.StopAllSoundEffects();
        VidPlayer.Stop();
        VideoEndReached();
    }

    private void VideoEndReached()
    {
        VidPlayer.OnEnded -= VideoEndReached;
        UIManager.Instance.MovePanelAway(false, seconds: 0);
        ShowFakeRace();
        CallAfter(ChampionAt, ShowEndRaceStats);
        CallAfter(FinishAt, FinishPresentation);
    }

    private void ShowFakeRace()
    {
        _canSkip = false;
        AudioManager.Instance?.PlayZavOrIntroCommentary();
        CommentatorGroup.AlphaTo(1, 0.5);
        BkCameraFade.SetBlack(aboveUI: true);
        BkUtils.CallbackWithDelay(() => BkCameraFade.DoFadeIn(1, aboveUI: true), 1);

        var tv = FrontEndRaceSimInterface.Instance;
        tv.ShowGenericRace();
        tv.SetRaceCompletionPercentage(JoinsRaceAt);
        tv.SetCameraLocation(RaceCameraLocation.FINISH_LINE_TELE);
        tv.SetAndLockCameraTarget(Winner);
        RaceRawImage.Node.SetActive(true);
        Backing.AlphaTo(0, 0.5).After(0.25);
        Dialoguer.ReadOneLine(BkLoc.T("klv_intro_commentary"));
    }

    private void ShowEndRaceStats()
    {
        BkUtils.SetLocalScale(Burst, 0);
        BkUtils.SetLocalPosX(WinningContainer, -OffScreen);
        BkUtils.SetLocalPosX(ChampionLogo, OffScreen);
        ChampionContainer.SetActive(true);
        if (RacetrackManager.Instance.Director is { FollowedHorse: { } champion } director) director.Portray(champion);
        RaceRawImage.Magnification = 1;
        Burst.ScaleTo(1, 0.5);
        AudioManager.Instance?.PlayDingNeigh();
        BkUtils.PunchScale(Trophy);
        FlyIn(ChampionLogo, delay: 0.3);
        FlyIn(WinningContainer, delay: 0.8);
        Confetti.AlphaTo(1, 1).After(0.8);
    }

    private static void FlyIn(Node part, double delay) => part.MoveXTo(0, 0.7).After(delay).OnEnd(() =>
    {
        BkUtils.PunchScale(part);
        AudioManager.Instance?.PlayCameraFlash();
    });

    private void FinishPresentation()
    {
        AudioManager.Instance?.StopAllSoundEffects();
        AudioManager.Instance?.PlayZavOrMusic();
        CommentatorGroup.Alpha = 0;
        _onCompleteCallback?.Invoke();
    }
}
