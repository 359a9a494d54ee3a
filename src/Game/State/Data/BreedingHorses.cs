using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Genes;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The studs whose breeding rights can be bought.</summary>
public static class BreedingHorses
{
    private static Dictionary<string, Horse> _horses = [];

    public static void Init() => OnBreedingConfigurationUpdate(ConfigurationManager.BreedingConfiguration);

    /// <summary>A stud that cannot be built is left out.</summary>
    public static void OnBreedingConfigurationUpdate(BreedingConfiguration configuration) =>
        _horses = configuration.BreedersByID.Values.BuildEach("stud", Build).ToDictionary(horse => horse.ID);

    public static bool Contains(string id) => _horses.ContainsKey(id);

    public static Horse? GetHorseByID(string id)
    {
        if (_horses.TryGetValue(id, out var horse)) return horse;
        Logger.Error($"Horse with id {id} is not in the current breeding configuration.");
        return null;
    }

    /// <summary>All studs, for developers; null for players.</summary>
    public static IReadOnlyDictionary<string, Horse>? GetBreeders() => BkUtils.IsDebugBuild() ? _horses : null;

    private static Horse Build(BreedingHorse stud)
    {
        var horse = new Horse(stud.Id, stud.Name) { LetterGrade = Grade.FromLetter(stud.LetterGrade) };
        horse.AddModule(new GeneticsModule(KlavernJson.Read<Genome>(stud.Genome)!));
        var racing = horse.AddModule<RacingModule>();
        racing.Initialize();
        racing.Attributes = new()
        {
            [HorseAttributes.BURST] = new(stud.BurstMin, stud.BurstMin, stud.BurstMax),
            [HorseAttributes.HEART] = new(stud.HeartMin, stud.HeartMin, stud.HeartMax),
            [HorseAttributes.SPEED] = new(stud.SpeedMin, stud.SpeedMin, stud.SpeedMax),
            [HorseAttributes.STAMINA] = new(stud.StaminaMin, stud.StaminaMin, stud.StaminaMax),
            [HorseAttributes.START] = new(stud.StartMin, stud.StartMin, stud.StartMax),
            [HorseAttributes.TEMPER] = new(stud.TemperMin, stud.TemperMin, stud.TemperMax),
        };
        racing.Skills = new()
        {
            [SkillName.LeftTurn] = Skill(SkillName.LeftTurn, stud.LeftTurnSkill),
            [SkillName.RightTurn] = Skill(SkillName.RightTurn, stud.RightTurnSkill),
            [SkillName.Dirt] = Skill(SkillName.Dirt, stud.DirtSkill),
            [SkillName.Grass] = Skill(SkillName.Grass, stud.GrassSkill),
            [SkillName.Mudder] = Skill(SkillName.Mudder, stud.MudSkill),
        };
        racing.HorseTier = HorseTiers.EXPERT;
        racing.Distance = new Range((int)stud.DistanceMin, (int)stud.DistanceMax);
        racing.RunStyle = StyleOf(stud.RunningStyle);
        horse.AddModule(new BloodlineModule { Parent1 = stud.ParentOneId, Parent2 = stud.ParentTwoId });
        horse.AddModule(new AgingModule { PeakAge = stud.PeakAge, CurrentAge = stud.PeakAge });
        return horse;
    }

    private static HorseSkill Skill(SkillName name, Configuration.SkillLevel level) => new(name, TranslateSkillLevel(level), isKnown: true);

    private static SkillLevel TranslateSkillLevel(Configuration.SkillLevel level) => level switch
    {
        Configuration.SkillLevel.Bad => SkillLevel.SKILL_BAD,
        Configuration.SkillLevel.Ok => SkillLevel.SKILL_OKAY,
        Configuration.SkillLevel.Great => SkillLevel.SKILL_GREAT,
        _ => throw new ArgumentException($"Unexpected horse skill level: {level}"),
    };

    private static RunningStyle StyleOf(Configuration.RunningStyle style)
    {
        switch (style)
        {
            case Configuration.RunningStyle.PaceSetter: return RunningStyle.PACESETTER;
            case Configuration.RunningStyle.Stalker: return RunningStyle.STALKER;
            case Configuration.RunningStyle.Closer: return RunningStyle.CLOSER;
            case Configuration.RunningStyle.Flexible: return RunningStyle.FLEXIBLE;
            default:
                Logger.Error($"Unknown runninstyle of type {style}.  Defaulting to Closer.");
                return RunningStyle.CLOSER;
        }
    }
}
