using Klavern.Engine;

namespace Klavern;

/// <summary>Leads from a training that the server has accepted, over its film, to the feeding.</summary>
public sealed class TrainingSimulationManager : Component
{
    private const float OpeningFade = 0.25f, ClosingFade = 0.5f;
    private const double LoadingScreenFade = 0.15;

    public static TrainingSimulationManager Instance { get; private set; } = null!;

    /// <summary>The film that is running. Set, camera and horses are made for one showing, so nothing of it can outlast it.</summary>
    public TrainingFilm? Film { get; private set; }

    private static UIManager Ui => UIManager.Instance;

    protected override void OnCreate()
    {
        Instance = this;
        UIManager.OnScreenLoad += OnScreenLoad;
    }

    /// <param name="horse">As it was before the training.</param>
    public void Initialize(Horse horse, TrainingConfig config)
    {
        Ui.EnableInputLockScreenAndOverlay(true);
        if (PlayerSettings.IsOn(PlayerSettings.SkipTraining))
        {
            CameraFlash.PlayFlash();
            AudioManager.Instance?.PlayDingNeigh();
            FinishTraining(horse);
        }
        else StartRoutine(Prepare(horse, config));
    }

    /// <param name="uncheered">The horse before the training, if the player has not waited for the film to cheer its new grades.</param>
    public void FinishTraining(Horse? uncheered = null)
    {
        Ui.EnableInputLockScreenAndOverlay(true);
        BkCameraFade.DoFadeOut(ClosingFade, () =>
        {
            Cleanup();
            Ui.EnableInputLockScreenAndOverlay(false);
            BkCameraFade.DoFadeIn(ClosingFade, aboveUI: true);
            FeedingScreen.Open(news: uncheered == null ? "" : NewGrades.Since(uncheered));
        }, aboveUI: true);
    }

    /// <summary>Makes all that the film needs. Meanwhile the barn stays in the picture beside the loading screen.</summary>
    private IEnumerator<Wait?> Prepare(Horse horse, TrainingConfig config)
    {
        Ui.ShowLoadingScreen();
        var partner = config.Competition == TrainingType.COMP_HEAD_2_HEAD ? MakePartner() : null;
        var coats = TextureManager.Instance.PaintCoats(partner == null ? [horse] : [horse, partner]);
        // On the first start the grounds may still be in the making.
        var grounds = GameWindow.IsOpen ? Lockstep.Await(CourseModel.Ready) : Task.CompletedTask;
        yield return Wait.Seconds(LoadingScreenFade);
        yield return Wait.Until(() => coats.IsCompleted && grounds.IsCompleted);
        BkCameraFade.DoFadeOut(OpeningFade, () => Start(horse, partner, config));
    }

    private void Start(Horse horse, Horse? partner, TrainingConfig config)
    {
        Barn3DHelper.Instance?.SetCameraActive(false);
        Ui.SetHudVisibility(false);
        AudioManager.Instance?.StopZavOrMusic();
        AudioManager.Instance?.StopBackgroundMusic();
        Film = TrainingFilm.Play(config.Surface, horse, partner, Node);
        TrainingInProgressScreen.Open(horse, config);
        BkCameraFade.DoFadeIn(OpeningFade, () =>
        {
            Ui.HideLoadingScreen();
            Ui.EnableInputLockScreenAndOverlay(false);
        });
    }

    /// <summary>
    /// Makes the training partner: a horse of any colour, ridden in the player's silks. Its genes are stored, or each look at it would find another coat.
    /// </summary>
    private static Horse MakePartner()
    {
        var partner = new Horse { CurrentJockey = User.CurrentHorse?.CurrentJockey };
        partner.AddModule(new GeneticsModule());
        return partner;
    }

    private void Cleanup()
    {
        if (Film != null) AudioManager.Instance?.StopAllSoundEffects();
        Film?.Node.Destroy();
        Film = null;
        AudioManager.Instance?.PlayBackgroundMusic();
        Barn3DHelper.Instance?.SetCameraActive(true);
        Ui.SetHudVisibility(true);
    }

    /// <summary>Ends the film when another screen opens: a link from outside can lead away in the middle of it.</summary>
    private void OnScreenLoad(Screens screen, Screens previous)
    {
        if (Film != null && screen != Screens.Screen_TrainingInProgress) Cleanup();
    }
}
