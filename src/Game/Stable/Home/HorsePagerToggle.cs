using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's tab, where the stable's pages have tabs instead of dots.</summary>
public sealed class HorsePagerToggle : GrowingTab
{
    public GradeIcon GradeIcon = null!;
    public Text ButtonLabel = null!;

    protected override void OnFirstFrame() => OnSelectionChanged();

    public void SetData(Horse horse)
    {
        GradeIcon.SetGrade(horse.LetterGrade);
        ButtonLabel.Value = horse.Name;
    }
}
