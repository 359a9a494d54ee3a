using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The last screen of a race: what it has changed, row by row below the horse's card, and what presenter and jockey say to it.</summary>
public sealed partial class PostRaceHorseInfoScreen : RaceScreenBase
{
    private const double RowSeconds = 0.18, RowFollows = 0.3;
    private const float RowStart = 1000;

    public Template HorseCard = null!;
    public Node HorseCardParent = null!;
    public Text HorseNameLabel = null!;
    public Node ContinueButton = null!;
    public Node UnlocksRow = null!, PromotionRow = null!, AttributeRow = null!, CashEarnedRow = null!;
    public Node UnlockDataContainer = null!, PromotionDataContainer = null!, AttributeDataContainer = null!, CashDataContainer = null!;
    public Text UnlockLabel = null!, PromotionLabel = null!, PromotionOpens = null!, AttribUnlockLabel = null!, CashLabel = null!;
    public Image UnlockIcon = null!;
    public Image PromotionIcon = null!;
    public HorseSpecialtyMeter Specialty = null!;

    private HorseCardFull _horseCard = null!;
    private double _delayBetweenDisplays;
    private bool _continueButtonLocked;

    private RaceResult Race => RaceConfig!;
    private static Horse Horse => User.CurrentHorse!;

    public static void Open(RaceResult race) => UIManager.Instance.LoadScreen(
        Screens.Screen_PostRaceHorseInfo, new ScreenParams { [RaceKey] = race, [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.SCREEN_NONE });

    public void OnContinueButtonPressed()
    {
        if (_continueButtonLocked) return;
        _continueButtonLocked = true;
        RaceLoader.ReturnToStart();
    }

    public void UpdateAttributes(IReadOnlyDictionary<HorseAttributes, ClampedAttribute> before, IReadOnlyDictionary<HorseAttributes, ClampedAttribute> after)
    {
        ContinueButton.SetActive(true);
        BkUtils.PunchScale(ContinueButton);
        _horseCard.AttribDisplay.InitializeBeforeAfter(before, after);
        AudioManager.Instance?.PlayCameraFlash();
    }

    /// <summary>Nell on the place. She praises the first win in words that she promises never to repeat.</summary>
    public static LocalizedString RemarkOn(RaceResult race)
    {
        uint place = race.UserResult!.FinishPosition;
        LocalizationKey ofPlace = "finishResult" + place.ToDigits();
        if (race.IsFirstWin) return BkLoc.T(ofPlace);
        if (place == 1) return BkLoc.T(Wordings.Fresh("finishWon"));
        return BkLoc.T(place <= PurseShares.PaidPlaces ? Wordings.Fresh(ofPlace) : Wordings.Fresh(ofPlace, "finishLost"));
    }

    protected override void ScreenStart()
    {
        UIManager.Instance.SetHudVisibility(true);
        UIManager.Instance.LockHudButtons(true);
        _horseCard = HorseCard.Instantiate<HorseCardFull>(HorseCardParent);
        _horseCard.SetData(Horse);
        _horseCard.ShowHorseAttributes(false);
        _horseCard.ShowPotentialAndAge(false);
        HorseNameLabel.Value = Race.UserHorse!.Name;
        JockeyContainer.SetData(Race.UserHorse.CurrentJockey, User.Game.Colors);

        Say(HelperContainer, RemarkOn(Race));
        CheckForTrainingUnlocks(() =>
        {
            if (!IsAlive) return;
            CheckForPromotion();
            CheckForSkillUnlocks();
            CheckForCashReward();
        });
        OnScreenTapped();
    }

    protected override void OnDestroyed()
    {
        if (UIManager.Exists) UIManager.Instance.LockHudButtons(false);
    }

    private void CheckForTrainingUnlocks(Action onComplete)
    {
        if (Race.UnlockedTrainingSurfaces is not [var surface, ..])
        {
            onComplete();
            return;
        }
        string title = "unlocked_" + surface;
        UnlockLabel.Value = BkLoc.T(title);
        UnlockIcon.Sprite = IconManager.SpriteFromTrainingType(surface);
        AnimateRowIn(UnlocksRow, UnlockDataContainer, _delayBetweenDisplays);
        Say(HelperContainer, BkLoc.T(title));
        // The other rows wait for this button, so the popup has no other way out.
        CallAfter(0.5, () => PopupLoader.LoadImagePop(
            title, "about_" + surface, UnlockIcon.Sprite, new PopupButtonData("OKAY", onComplete), hideCloseButton: true));
    }

    private void CheckForPromotion()
    {
        if (Race.NewTier is not { } tier) return;
        PromotionLabel.Value = BkLoc.T("PROMOTION", new BkLocHash("newTier", BkLoc.T(tier.ToString())));
        PromotionOpens.Value = BkLoc.T("promotionOpens", new BkLocHash("class", BkLoc.T(tier.ToString())));
        PromotionIcon.Sprite = IconManager.SpriteFromHorseTier(tier);
        AnimateRowIn(PromotionRow, PromotionDataContainer, delay: 0);
        Say(HelperContainer, BkLoc.T("promotion" + tier));
        if (tier == HorseTiers.EXPERT) PopupRaceTierInfo.Open();
    }

    private void CheckForSkillUnlocks()
    {
        if (Race.LearnedSkills is not [var skill, ..]) return;
        _horseCard.AttribDisplay.InitializeSingleBar(Horse.GetModule<RacingModule>(), Horse.GetModule<AgingModule>(), animate: false);
        AttribUnlockLabel.Value = RaceTexts.SkillUnlocked(skill);
        Specialty.SetData(skill);
        AnimateRowIn(AttributeRow, AttributeDataContainer, _delayBetweenDisplays).OnEnd(() => _horseCard.HighlightSkill(skill));
        Say(JockeyContainer.Node, RaceTexts.Learned(skill, Race));
    }

    private void CheckForCashReward()
    {
        if (Race.UserResult!.Winnings?.Cash is not { Value: > 0 } cash) return;
        CashLabel.Value = BkLoc.T("RewardRowEarned", new BkLocHash("earnings", UIUtils.ToKmbOrNot(cash, useKmb: false)));
        AnimateRowIn(CashEarnedRow, CashDataContainer, _delayBetweenDisplays);
    }

    private Tween AnimateRowIn(Node row, Node data, double delay)
    {
        _delayBetweenDisplays += RowFollows;
        row.SetActive(true);
        BkUtils.SetLocalPosX(data, RowStart);
        return data.MoveXTo(0, RowSeconds).After(delay).OnEnd(() => AudioManager.Instance?.PlayTickSound());
    }
}
