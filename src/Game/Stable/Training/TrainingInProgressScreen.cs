using Klavern.Engine;

namespace Klavern;

/// <summary>The screen over a training film: what was chosen, then what it has brought. Ends by itself or by a tap.</summary>
public sealed class TrainingInProgressScreen : UIScreenBase
{
    private const string HorseKey = "orig_horse", ConfigKey = "training_config";
    private const double SecondsToResult = 3, SecondsToEnd = 7;

    public HorseCardFull HorseCard = null!;
    public LevelUpFlash LevelUpContainer = null!;
    public TrainingIconComponent SurfaceIcon = null!, CompetitionIcon = null!, ExertionIcon = null!, BoostIcon = null!;
    public Text SurfaceLabel = null!, CompetitionLabel = null!, ExertionLabel = null!, BoostLabel = null!;
    public Node BoostDivider = null!;
    public Node BoostObject = null!;

    private Horse? _origHorse;
    private bool _isExiting;

    /// <param name="origHorse">As it was before the training.</param>
    public static void Open(Horse origHorse, TrainingConfig config) => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_TrainingInProgress,
        new ScreenParams { [HorseKey] = origHorse, [ConfigKey] = config, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    protected override void OnCreate()
    {
        foreach (var bar in HorseCard.Node.GetComponentsInChildren<AttributeBar>()) bar.ShowGradeRollover = true;
        AttributeBar.OnBarAnimComplete += OnBarAnimationComplete;
    }

    protected override void ScreenStart()
    {
        _origHorse = GetScreenParam<object>(HorseKey) as Horse;
        if (_origHorse != null) HorseCard.SetData(_origHorse);
        else Logger.Error(HasScreenParam(HorseKey) ? "Error loading original attributes from screen params." : "ACK NO ORIGINAL HORSE");

        if (GetScreenParam<TrainingConfig>(ConfigKey) is { } config) ShowChoices(config);
        else Logger.Error("ACK NO TrainingConfig");
        CallAfter(SecondsToResult, RefreshAttributeBars);
        CallAfter(SecondsToEnd, OnTrainingComplete);
    }

    public void OnScreenTapped()
    {
        if (_isExiting) return;
        AudioManager.Instance?.PlayCameraFlash();
        OnTrainingComplete();
    }

    private void OnTrainingComplete()
    {
        if (_isExiting) return;
        _isExiting = true;
        TrainingSimulationManager.Instance.FinishTraining(LevelUpContainer.HasCheered ? null : _origHorse);
    }

    private void ShowChoices(TrainingConfig config)
    {
        Show(config.Surface, SurfaceIcon, SurfaceLabel);
        Show(config.Competition, CompetitionIcon, CompetitionLabel);
        Show(config.Exertion, ExertionIcon, ExertionLabel);
        var offer = config.AppliedTrainingBoostOffer;
        BoostDivider.SetActive(offer != null);
        BoostObject.SetActive(offer != null);
        if (offer == null) return;
        BoostLabel.Value = offer.Title;
        BoostIcon.SetOffer(offer);

        static void Show(TrainingType choice, TrainingIconComponent icon, Text label)
        {
            icon.SetIcon(choice);
            label.Value = BkLoc.T(LocKeyBuilder.GenerateTrainingToggleKey(choice));
        }
    }

    private void RefreshAttributeBars()
    {
        if (_origHorse == null || User.CurrentHorse is not { } trained) return;
        HorseCard.AttribDisplay.InitializeBeforeAfter(_origHorse.GetModule<RacingModule>().FullAttributes, trained.GetModule<RacingModule>().FullAttributes);
    }

    private void OnBarAnimationComplete(bool hasLevelledUp)
    {
        if (hasLevelledUp && _origHorse != null) LevelUpContainer.Cheer(NewGrades.Since(_origHorse));
    }
}
