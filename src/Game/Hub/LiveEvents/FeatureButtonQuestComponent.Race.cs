using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The task to win a race: the race's requirements, with a check mark on each that the player meets.</summary>
public sealed partial class FeatureButtonQuestComponent
{
    private const int LowestGrade = 1000, HighestGrade = 5999;

    public Node RaceDetailContainer = null!, AllRequirementsContainer = null!;
    public Text ShortRaceDetails = null!;
    public TrophyImage TrophyIcon = null!;
    public GradeIcon MinGrade = null!, MaxGrade = null!;
    public Node AgeReqsContainer = null!, ActionsContainer = null!, CashContainer = null!, HorseshoeContainer = null!;
    public Node CheckIconGrade = null!, CheckIconAge = null!, CheckIconActions = null!, CheckIconCash = null!, CheckIconHorseshoes = null!;
    public Text AgeRequirementsLabel = null!, ActionsLabel = null!, CashLabel = null!, HorseshoesLabel = null!;

    private void SetupRaceDetails()
    {
        if (ScheduleHelper.GetRaceByID(QuestsManager.GetMatchingQuestCriteriaParam(MyQuest, "race_id")) is not { } race)
        {
            Logger.Error("No Race event! Locking the pane...");
            LockedPane.SetActive(true);
            return;
        }
        RaceDetailContainer.SetActive(true);
        PopulateRequirementsFields(race);
        ShowAction("ENTER RACE", () => LiveEventEnterRaceScreen.Open(race));
        TrophyIcon.SetTrophy(race);
        var conditions = race.Conditions;
        string distance = BkLoc.T("furlongsShort", new BkLocHash("furlongs", conditions.Distance?.ToDigits() ?? ""));
        ShortRaceDetails.Value = $"{RaceTexts.NameOf(conditions.Direction)} | {RaceTexts.NameOf(conditions.Surface)} | {distance}";
    }

    private void PopulateRequirementsFields(RaceEvent race)
    {
        var horses = User.Stable.StableHorses;
        var grades = race.Requirements.GradeRange ?? new(LowestGrade, HighestGrade);
        MinGrade.SetGrade(new Grade(grades.MinValue));
        MaxGrade.SetGrade(new Grade(grades.MaxValue));
        CheckIconGrade.SetActive(horses.Any(horse => grades.IsInRange(horse.LetterGrade.Value)));

        AgeReqsContainer.SetActive(race.Requirements.AgeRange != null);
        if (race.Requirements.AgeRange is { } ages)
        {
            AgeRequirementsLabel.Value = UIUtils.GetAgeRange(ages);
            CheckIconAge.SetActive(horses.Any(horse => race.Requirements.CheckAge(horse.GetModule<AgingModule>().YearsOld)));
        }

        var (actions, cash, horseshoes) = (race.EntryFee.Actions.Value, race.EntryFee.Cash.Value, race.EntryFee.Horseshoes.Value);
        ActionsLabel.Value = actions.ToString("N0", BkLoc.Culture);
        CashLabel.Value = UIUtils.ToKMB(cash);
        HorseshoesLabel.Value = UIUtils.ToKMB(horseshoes);
        ShowFee(ActionsContainer, CheckIconActions, actions, new VirtualCurrencyBundle(actions: actions));
        ShowFee(CashContainer, CheckIconCash, cash, new VirtualCurrencyBundle(cash: cash));
        ShowFee(HorseshoeContainer, CheckIconHorseshoes, horseshoes, new VirtualCurrencyBundle(horseshoes: horseshoes));
        AllRequirementsContainer.SetActive(true);
    }

    private static void ShowFee(Node container, Node check, uint amount, VirtualCurrencyBundle fee)
    {
        container.SetActive(amount > 0);
        check.SetActive(User.Wallet.HasSufficientFunds(fee));
    }
}
