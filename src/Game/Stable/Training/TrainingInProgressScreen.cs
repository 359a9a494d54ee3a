using Klavern.Engine;

namespace Klavern;

/// <summary>The screen over a training film: what was chosen, then what it has brought. Ends by itself or by a tap.</summary>
public sealed class TrainingInProgressScreen : UIScreenBase
{
    private const string HorseKey = "orig_horse", ConfigKey = "training_config";
    private const double SecondsToResult = 3, SecondsToEnd = 7, SecondsToRead = 0.8, LevelUpSeconds = 2;

    public HorseCardFull HorseCard = null!;
    public CanvasGroup LevelUpContainer = null!;
    public Text LevelUpLabel = null!;
    public TrainingIconComponent SurfaceIcon = null!, CompetitionIcon = null!, ExertionIcon = null!, BoostIcon = null!;
    public Text SurfaceLabel = null!, CompetitionLabel = null!, ExertionLabel = null!, BoostLabel = null!;
    public Node BoostDivider = null!;
    public Node BoostObject = null!;

    private Horse? _origHorse;
    private float _levelUpStart;
    private bool _isExiting, _hasCheered;

    /// <param name="origHorse">As it was before the training.</param>
    public static void Open(Horse origHorse, TrainingConfig config) => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_TrainingInProgress,
        new ScreenParams { [HorseKey] = origHorse, [ConfigKey] = config, [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true });

    protected override void OnCreate()
    {
        LevelUpContainer.Alpha = 0;
        foreach (var bar in HorseCard.Node.GetComponentsInChildren<AttributeBar>()) bar.ShowGradeRollover = true;
        AttributeBar.OnBarAnimComplete += OnBarAnimationComplete;
    }

    protected override void ScreenStart()
    {
        _levelUpStart = LevelUpContainer.Node.LocalPosition.Y;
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
        TrainingSimulationManager.Instance.FinishTraining();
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
        var (before, after) = (_origHorse.GetModule<RacingModule>().FullAttributes, trained.GetModule<RacingModule>().FullAttributes);
        var risen = after.Keys.Where(name => after[name] is GradedAttribute now && AttributeBar.HasRisen((GradedAttribute)before[name], now));
        LevelUpLabel.Value = BkLoc.T("training_level_up", new BkLocHash("abilities", UIUtils.Listed(risen.Select(name => BkLoc.T(name.ToString()).Text))));
        HorseCard.AttribDisplay.InitializeBeforeAfter(before, after);
    }

    private void OnBarAnimationComplete(bool hasLevelledUp)
    {
        if (!hasLevelledUp) return;
        var flash = LevelUpContainer.Node;
        flash.KillTweens();
        BkUtils.SetLocalPosY(flash, _levelUpStart);
        LevelUpContainer.Alpha = 1;
        flash.MoveYTo(0, LevelUpSeconds).After(SecondsToRead);
        LevelUpContainer.AlphaTo(0, LevelUpSeconds).Ease(Ease.InSine).After(SecondsToRead);
        BkUtils.PunchScale(flash);
        if (_hasCheered) return;
        _hasCheered = true;
        AudioManager.Instance?.PlayKlvToasterStinger();
    }
}
