using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one horse in the horse list.</summary>
public sealed class HorseSelectorRow : Component
{
    private const uint OldestNamedAge = 300;

    public static BkEvent<HorseSelectorRow> OnSelected = new();

    public GradeIcon HorseGradeIcon = null!;
    public HorseBust Bust = null!;
    public Text HorseName = null!;
    public Text HorseAge = null!;

    /// <summary>The sign of the button that leads to the horse's next work in this month, while it has any.</summary>
    public Image NextWork = null!;

    public Horse MyHorse { get; private set; } = null!;

    public void SetData(Horse? horse)
    {
        if (horse == null)
        {
            HorseName.Value = HorseAge.Value = "---";
            return;
        }
        MyHorse = horse;
        var aging = horse.GetModule<AgingModule>();
        string age = aging.CurrentAge > OldestNamedAge ? "25+" : UIUtils.AgeToShortDate(aging.CurrentAge);
        HorseName.Value = horse.Name;
        HorseAge.Value = BkLoc.T("ageAndPeak", new BkLocHash("age", age, "peak", UIUtils.AgeToShortDate(aging.PeakAge)));
        HorseGradeIcon.SetGrade(horse.LetterGrade);
        var work = MonthlyWork.Next(horse);
        NextWork.Node.SetActive(work != null);
        NextWork.Sprite = Assets.Load<Sprite>(work == TutorialTarget.TargetType.HORSE_RACE_BUTTON ? "race" : "train");
    }

    public void ShowPortrait() => Bust.SetData(MyHorse);
    public void OnManageButtonSelected() => OnSelected.Raise(this);
}
