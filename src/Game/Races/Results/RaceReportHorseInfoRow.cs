using Klavern.Engine;

namespace Klavern;

/// <summary>The row of one runner's grades and skills. The first child of a skill picture's parent is its highlight.</summary>
public sealed class RaceReportHorseInfoRow : Component
{
    public Node YouBackground = null!;
    public GradeIcon GradeIcon = null!;
    public Text HorseName = null!, Place = null!, Distance = null!;
    public GradeIcon Speed = null!, Stamina = null!, Start = null!, Burst = null!, Heart = null!, Temper = null!;
    public Image GrassIcon = null!, DirtIcon = null!, MudIcon = null!, LeftIcon = null!, RightIcon = null!;
    public Sprite QuestionMark = null!, StarOne = null!, StarTwo = null!, StarThree = null!;

    /// <param name="learned">The skills that the race has brought to light: the horse itself still hides them.</param>
    public void SetData(Horse horse, uint place, List<HorseSkill> learned)
    {
        var racing = horse.GetModule<RacingModule>();
        Place.Value = RaceTexts.PlaceWithPlace(place);
        GradeIcon.SetGrade(horse.LetterGrade);
        HorseName.Value = horse.Name;
        var (shortest, longest) = (racing.Distance.MinValue, racing.Distance.MaxValue);
        Distance.Value = shortest == longest ? longest.ToDigits() : $"{shortest.ToDigits()}–{longest.ToDigits()}";

        (GradeIcon, HorseAttributes)[] grades =
        [
            (Speed, HorseAttributes.SPEED), (Stamina, HorseAttributes.STAMINA), (Start, HorseAttributes.START),
            (Burst, HorseAttributes.BURST), (Heart, HorseAttributes.HEART), (Temper, HorseAttributes.TEMPER),
        ];
        foreach (var (icon, name) in grades) icon.SetGrade(racing.Attributes[name].LetterGrade, attribute: racing.Attributes[name]);

        (Image, SkillName)[] skills =
        [
            (GrassIcon, SkillName.Grass), (DirtIcon, SkillName.Dirt), (MudIcon, SkillName.Mudder),
            (LeftIcon, SkillName.LeftTurn), (RightIcon, SkillName.RightTurn),
        ];
        foreach (var (image, name) in skills) SetSkillValue(learned.Find(skill => skill.Name == name) ?? racing.Skills[name], image);
    }

    public void SetHighlights(bool left, bool dirt, bool mud)
    {
        CreateNewHighlight(left ? LeftIcon : RightIcon);
        CreateNewHighlight(dirt ? DirtIcon : GrassIcon);
        if (mud) CreateNewHighlight(MudIcon);
    }

    private void SetSkillValue(HorseSkill skill, Image image) => image.Sprite = skill switch
    {
        { IsKnown: false } => QuestionMark,
        { Level: SkillLevel.SKILL_BAD } => StarOne,
        { Level: SkillLevel.SKILL_OKAY } => StarTwo,
        { Level: SkillLevel.SKILL_GREAT } => StarThree,
        _ => image.Sprite,
    };

    private static void CreateNewHighlight(Image image) => image.Node.Parent!.Children[0].SetActive(true);
}
