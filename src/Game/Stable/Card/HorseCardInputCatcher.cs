using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The layer of a horse card that takes taps: each part explains itself. Where several cards stand side by side it also
/// tells which one was tapped.
/// </summary>
public sealed class HorseCardInputCatcher : Component
{
    public static BkEvent<HorseCardInputCatcher> OnInputCatchEvent = new();

    public Node? InputBlocker;

    public Horse? AttachedHorse { get; private set; }

    private static bool IsStableHomeOpen => UIManager.Instance.CurrentScreen == Screens.Screen_RaceHorses;

    protected override void OnCreate() => InputBlocker?.SetActive(false);

    public void AttachToHorse(Horse horse) => AttachedHorse = horse;
    public void OnInputCaught() => OnInputCatchEvent.RaiseFrom(this);

    /// <summary>Explains the form of the selected horse; on the stable home it offers the way to training.</summary>
    public void OnFormTapped()
    {
        var racing = User.CurrentHorse!.GetModule<RacingModule>();
        string form = (racing.Form.Current / 100.0).ToPercent();
        if (IsStableHomeOpen) ClearTutorial();
        // As long as the race comes first, a new stable shows no way to the training.
        bool isTrainingShown = World.FindAll<TutorialTarget>().Exists(target => target.MyType == TutorialTarget.TargetType.HORSE_TRAIN_BUTTON);
        bool canTrain = IsStableHomeOpen && isTrainingShown && racing.RaceStatus == RacingStatus.RACING
            && User.CurrentHorse is { TrainedToday: false, IsResting: false };
        var body = new LocalizationKey(canTrain ? "horseCardInfoFormCanTrain" : "horseCardInfoFormCannotTrain", new BkLocHash("form", form));
        Explain("FORM", body, canTrain
            ? new PopupButtonData("YES", static () => TrainingScreen.Open())
            : new PopupButtonData("OKAY"));
    }

    public void OnRestTapped()
    {
        ClearTutorial();
        Explain("REST", "horseCardRestInfoNoRaceHorsesScreen");
    }

    public void OnWeightTapped()
    {
        ClearTutorial();
        Explain("WEIGHT", "horseCardWeightInformation");
    }

    public void OnLeftTurnTapped() => Explain("SKILLS", "horseCardLeftTurnInformation");
    public void OnRightTurnTapped() => Explain("SKILLS", "horseCardRightTurnInformation");
    public void OnMudTapped() => Explain("SKILLS", "horseCardMudInformation");
    public void OnGrassTapped() => Explain("SKILLS", "horseCardGrassInformation");
    public void OnDirtTapped() => Explain("SKILLS", "horseCardDirtInformation");
    public void OnDistanceTapped() => Explain("SKILLS", "horseCardDistanceInformation");
    public void OnTierTapped() => Explain("RACING TIERS", "horseCardTierInformation");
    public void OnGradeTapped() => Explain("live_event_grade", "horseCardGradeInformation");
    public void OnSpeedTapped() => ShowGenericAttributeInfoPopup("SPEED");
    public void OnStaminaTapped() => ShowGenericAttributeInfoPopup("STAMINA");
    public void OnStartTapped() => ShowGenericAttributeInfoPopup("START");
    public void OnBurstTapped() => ShowGenericAttributeInfoPopup("BURST");
    public void OnHeartTapped() => ShowGenericAttributeInfoPopup("HEART");
    public void OnTemperTapped() => ShowGenericAttributeInfoPopup("TEMPER");

    public void OnNameTapped()
    {
        if (IsStableHomeOpen) PopupChangeHorseName.Open();
    }

    private static void ShowGenericAttributeInfoPopup(string attribute) => Explain(attribute, $"horseCard{attribute}information");

    private static void Explain(LocalizationKey title, LocalizationKey body, PopupButtonData? button = null) =>
        PopupLoader.LoadGenericPop(title, body, button ?? new PopupButtonData("OKAY"));

    private static void ClearTutorial()
    {
        UIManager.Instance.ClearTutorialLocks();
        PopupLoader.KillTutorialPopup();
    }
}
