using Klavern.Engine;

namespace Klavern;

/// <summary>Name, grade and class of a horse, which may be unknown. It is filled once and keeps what it shows.</summary>
public class HorsecardHeader : UIComponentBase
{
    public Text NameDisplay = null!;
    public Text? DescriptionDisplay;
    public TierIcon? TierDisplay;
    public GradeIcon? GradeIcon;

    private Horse? _myHorse;
    private bool _initialized;

    public virtual void SetData(Horse? horse, Action? onComplete = null)
    {
        if (!_initialized) Fill(horse);
        _initialized = true;
        onComplete?.Invoke();
    }

    protected virtual void Fill(Horse? horse)
    {
        _myHorse = horse;
        if (horse != null) PopulateData();
        else PopulateUnknown();
    }

    protected void PopulateData()
    {
        NameDisplay.Value = _myHorse!.Name;
        SetGrade();
        var racing = _myHorse.FindModule<RacingModule>();
        if (DescriptionDisplay != null)
        {
            DescriptionDisplay.Node.SetActive(racing != null);
            if (racing != null) DescriptionDisplay.Value = BkLoc.T("STYLEIS", new BkLocHash("style", BkLoc.T(racing.RunStyle.ToString())));
        }
        if (TierDisplay == null) return;
        TierDisplay.Node.SetActive(racing != null);
        if (racing != null) TierDisplay.SetTier(racing.HorseTier);
    }

    protected void PopulateUnknown()
    {
        NameDisplay.Value = BkLoc.T("Unknown");
        GradeIcon?.SetGrade(Grade.GRADE_UNKNOWN);
        if (DescriptionDisplay != null) DescriptionDisplay.Value = "";
        TierDisplay?.Node.SetActive(false);
    }

    protected void SetGrade()
    {
        if (GradeIcon == null) NameDisplay.Value = $"{_myHorse!.LetterGrade.CompoundLetter} | {_myHorse.Name}";
        else GradeIcon.SetGrade(_myHorse!.LetterGrade);
    }
}
