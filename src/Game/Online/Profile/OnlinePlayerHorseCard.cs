using Klavern.Engine;

namespace Klavern;

/// <summary>The card of another player's horse: to look at, and nothing else.</summary>
public sealed class OnlinePlayerHorseCard : Component
{
    private const int PortraitPixels = 512;

    public RawImage HorseRawImage = null!;
    public GradeIcon Icon = null!;
    public Text HorseName = null!;
    public Text HorseStyle = null!;
    public Text GenerationText = null!;
    public GradeIconWithLabel[] GradedAttributes = [];
    public Text NumStarsLeft = null!;
    public Text NumStarsRight = null!;
    public Text NumStarsMud = null!;
    public Text NumStarsDirt = null!;
    public Text NumStarsGrass = null!;

    public Horse? MyHorse { get; private set; }

    public void SetData(Horse horse)
    {
        MyHorse = horse;
        var racing = horse.GetModule<RacingModule>();
        Icon.SetGrade(horse.LetterGrade);
        HorseName.Value = horse.Name;
        HorseStyle.Value = BkLoc.T(racing.RunStyle.ToString());
        GenerationText.Value = BkLoc.T("horse_generation", new BkLocHash("generation", horse.Generation.ToDigits()));
        foreach (var (display, (name, attribute)) in GradedAttributes.Zip(racing.Attributes)) display.SetData(name, attribute);
        SetStars(racing.Skills[SkillName.LeftTurn], NumStarsLeft);
        SetStars(racing.Skills[SkillName.RightTurn], NumStarsRight);
        SetStars(racing.Skills[SkillName.Mudder], NumStarsMud);
        SetStars(racing.Skills[SkillName.Dirt], NumStarsDirt);
        SetStars(racing.Skills[SkillName.Grass], NumStarsGrass);
        HorseRawImage.Texture = PreviewManager.Instance.GenerateSnapshotOfHorse(horse, PortraitPixels, PortraitPixels, HorsePreviewParams.AngledFacingRight);
    }

    public void OnHorseInfoButtonPressed() => PopupHorseInformation.OpenForRival(MyHorse!);

    protected override void OnDestroyed() => HorseRawImage.Texture?.Dispose();

    private static void SetStars(HorseSkill skill, Text label) => label.Value = skill.IsKnown ? skill.Stars.ToDigits() : "?";
}
