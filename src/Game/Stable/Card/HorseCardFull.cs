using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The horse card. Screens fill it with one call and hide the sections they do not need; a
/// layout holds as many of the parts as it has room for.
/// </summary>
public sealed class HorseCardFull : Component
{
    public Node? BasicInfo;
    public Node? PotentialAndAge;
    public Node? FormRestWeight;
    public Node? HorseSpecialties;
    public Node? HorseAttributes;
    /// <summary>What attributes and specialties share. It goes with the last of them, and stays away.</summary>
    public Node? AttributesAndSpecialtiesHolder;
    public GradeIcon GradeIcon = null!;
    public TierIcon? TierIcon;
    public Text HorseNameLabel = null!;
    public Text? HorseStyleAndSkill;
    public HorseIconComponent? HorseIcon;
    public HorseBust? Bust;
    /// <summary>The place for the stall's name, which the stable home adds.</summary>
    public Node? LocationMount;
    public Text? TourLabel;
    public DistanceMeter? MeterDistance;
    public Text? Generation;
    public Text? Coat;
    public AttributeDisplay AttribDisplay = null!;
    /// <summary>Says what a full bar earns.</summary>
    public Node? NextLetterNote;
    public HorseSpecialtyMeter? Left;
    public HorseSpecialtyMeter? Right;
    public HorseSpecialtyMeter? Mud;
    public HorseSpecialtyMeter? Dirt;
    public HorseSpecialtyMeter? Grass;
    /// <summary>A highlight that is laid over the meter of the skill that the player should look at.</summary>
    public Image? HighlightedSkill;
    public RaceReadinessComponent? Readiness;
    public bool IsOnlineHorseCard;

    private readonly List<HorseSpecialtyMeter> _specialtyMeters = [];

    /// <param name="isBreedingHorse">Whether it is a stud, who belongs to no stable's generations.</param>
    public void SetData(Horse horse, bool isBreedingHorse = false, bool animate = false)
    {
        var (aging, racing) = (horse.GetModule<AgingModule>(), horse.GetModule<RacingModule>());
        if (HighlightedSkill != null) BkUtils.SetAlpha(HighlightedSkill, 0);
        AttribDisplay.InitializeSingleBar(racing, aging, animate);
        // Nobody trains a stud or a retired horse any more.
        if (isBreedingHorse || racing.RaceStatus == RacingStatus.RETIRED) AttribDisplay.HideNextLetters();
        NextLetterNote?.SetActive(AttribDisplay.HasNextLetter);
        GradeIcon.SetGrade(horse.LetterGrade);
        TierIcon?.SetTier(racing.HorseTier);
        HorseNameLabel.Value = IsOnlineHorseCard ? $"{horse.Name} | {AgeOf(aging)}" : horse.Name;
        Show(HorseStyleAndSkill, BkLoc.T("STYLEIS", new BkLocHash("style", BkLoc.T(racing.RunStyle.ToString()))));
        Show(Generation, NameOfGeneration(horse));
        Generation?.Node.SetActive(!isBreedingHorse);
        Show(Coat, CoatNames.Of(horse.GetModule<GeneticsModule>().Phenotype));
        ShowSkills(racing);
        Show(TourLabel, BkLoc.T(racing.HorseTier.ToString()).ToUpper());
        MeterDistance?.SetData(racing.Distance);
        HorseIcon?.SetData(horse, isUserHorse: true);
        Bust?.SetData(horse);
        Readiness?.SetData(horse);
    }

    public void ShowBasicInfo(bool show) => BasicInfo?.SetActive(show);
    public void ShowPotentialAndAge(bool show) => PotentialAndAge?.SetActive(show);
    public void ShowFormRestWeight(bool show) => FormRestWeight?.SetActive(show);

    public void ShowHorseSpecialties(bool show)
    {
        HorseSpecialties?.SetActive(show);
        CheckBottomBackground();
    }

    public void ShowHorseAttributes(bool show)
    {
        HorseAttributes?.SetActive(show);
        CheckBottomBackground();
    }

    public void CheckBottomBackground()
    {
        if (HorseAttributes is not { Active: true } && HorseSpecialties is not { Active: true }) AttributesAndSpecialtiesHolder?.SetActive(false);
    }

    public void ShowOnlyDistanceSpecialty()
    {
        MeterDistance?.Node.SetActive(true);
        HorseSpecialties?.SetActive(false);
        HorseAttributes?.SetActive(false);
    }

    /// <summary>Lets the highlight blink over the meter of a skill until the card is gone.</summary>
    public void HighlightSkill(HorseSkill skill)
    {
        if (HighlightedSkill == null || _specialtyMeters.Find(meter => meter.MySkill?.Name == skill.Name) is not { } found) return;
        HighlightedSkill.Node.KillTweens();
        BkUtils.SetLocalPosX(HighlightedSkill.Node, found.Node.LocalPosition.X);
        BkUtils.SetAlpha(HighlightedSkill, 1);
        HighlightedSkill.AlphaTo(0, 1).Loop(kind: LoopKind.BackAndForth);
    }

    private void ShowSkills(RacingModule racing)
    {
        _specialtyMeters.Clear();
        var skills = racing.Skills;
        foreach (var (meter, name) in new (HorseSpecialtyMeter?, SkillName)[]
            { (Left, SkillName.LeftTurn), (Right, SkillName.RightTurn), (Mud, SkillName.Mudder), (Dirt, SkillName.Dirt), (Grass, SkillName.Grass) })
        {
            if (meter == null) continue;
            meter.SetData(skills[name]);
            _specialtyMeters.Add(meter);
        }
    }

    /// <summary>The generation in words. Horses from before generations were counted are of the first one.</summary>
    private static string NameOfGeneration(Horse horse)
    {
        if (horse.Generation == 0) horse.Generation = 1;
        return BkLoc.T("horse_generation", new BkLocHash("generation", horse.Generation.ToDigits()));
    }

    private static string AgeOf(AgingModule aging) => BkLoc.T("LEFTSIDEAGE", new BkLocHash("short-month", UIUtils.AgeToShortDate(aging.CurrentAge)));

    private static void Show(Text? label, string text)
    {
        if (label != null) label.Value = text;
    }
}
