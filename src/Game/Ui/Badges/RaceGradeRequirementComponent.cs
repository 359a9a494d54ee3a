using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The grades that may start in a race: a range, a single one, or all. Each badge stands in a parent that goes with it.</summary>
public sealed class RaceGradeRequirementComponent : Component
{
    public GradeIcon MinGradeIcon = null!;
    public GradeIcon MaxGradeIcon = null!;
    public Node AllGradesIcon = null!;

    public void SetData(RaceRequirements requirements)
    {
        var (min, max) = requirements.GradeRange is { } range ? (new Grade(range.MinValue), new Grade(range.MaxValue)) : (Grade.MINIMUM, Grade.MAXIMUM);
        bool isOpen = min.Equals(Grade.MINIMUM) && max.Equals(Grade.MAXIMUM);
        MinGradeIcon.SetGrade(min);
        MaxGradeIcon.SetGrade(max);
        AllGradesIcon.SetActive(isOpen);
        MinGradeIcon.Node.Parent!.SetActive(!isOpen);
        MaxGradeIcon.Node.Parent!.SetActive(!isOpen && min.CompoundLetter != max.CompoundLetter);
    }
}
