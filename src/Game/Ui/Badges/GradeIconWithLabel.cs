using Klavern.Engine;

namespace Klavern;

/// <summary>A grade with the name of its attribute.</summary>
public sealed class GradeIconWithLabel : Component
{
    public GradeIcon Icon = null!;
    public Text Label = null!;

    public void SetData(HorseAttributes name, GradedAttribute attribute) => SetData(attribute.LetterGrade, name);

    public void SetData(Grade grade, HorseAttributes name)
    {
        Icon.SetGrade(grade);
        Label.Value = BkLoc.T(name.ToString());
    }
}
