using Klavern.Engine;

namespace Klavern;

/// <summary>A compact horse card: head, grade, name and age.</summary>
public sealed class HorseCardComponent : Component
{
    public HorseIconComponent HorseImage = null!;
    public GradeIcon GradeIcon = null!;
    public Text HorseName = null!;
    public Text HorseAge = null!;

    public void Initialize(Horse horse)
    {
        HorseName.Value = horse.Name;
        HorseAge.Value = UIUtils.AgeToShortDate(horse.GetModule<AgingModule>().CurrentAge);
        GradeIcon.SetGrade(horse.LetterGrade);
        HorseImage.SetData(horse, isUserHorse: true);
    }
}
