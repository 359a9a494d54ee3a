using Klavern.Model;

namespace Klavern.Server;

/// <summary>New horses, and what follows from a horse's attributes.</summary>
internal static class HorseMaker
{
    private static readonly string[] Skills =
        [HorseSkillName.RightTurn, HorseSkillName.LeftTurn, HorseSkillName.Mudder, HorseSkillName.Grass, HorseSkillName.Dirt];

    /// <summary>How far along its range a horse stands that was never trained.</summary>
    public const double Untrained = 0.35;

    /// <summary>A grown horse with a coat, skills and a style of its own; its attributes are for the caller to set.</summary>
    public static Horse Create(string id, string name, Random random)
    {
        var genome = HorseGenes.CreateRandomGenome(random);
        int peak = random.Next(36, 49);
        return new Horse
        {
            ID = id,
            Name = name,
            LastRacedMonth = -1,
            LastTrainedMonth = -1,
            LastBredMonth = -1,
            Distance = new Range(5, 8),
            RunStyle = RunningStyle.All[random.Next(RunningStyle.All.Count)],
            RaceTier = HorseTiers.Newcomer,
            RacingStatus = RacingStatus.NotInStable,
            Attributes = [],
            IdealWeight = 1000,
            Skills = DrawSkills(random, knownShare: 0),
            CurrentAgeMonths = 24,
            AdultAgeMonths = 24,
            PeakAgeMonths = peak,
            RetirementAgeMonths = 72,
            Genome = genome,
            Appearance = HorseAppearance.Of(genome),
            Jockey = JockeyRoster.Ids[random.Next(JockeyRoster.Ids.Count)],
            RaceHistory = [],
        };
    }

    public static OrderedDictionary<string, Skill> DrawSkills(Random random, double knownShare)
    {
        var skills = new OrderedDictionary<string, Skill>();
        foreach (string name in Skills)
        {
            double luck = random.NextDouble();
            string level = luck < 0.25 ? HorseSkillLevel.Bad : luck < 0.75 ? HorseSkillLevel.Ok : HorseSkillLevel.Great;
            skills[name] = new Skill { Name = name, Level = level, IsKnown = random.NextDouble() < knownShare };
        }
        return skills;
    }

    public static void SetAttribute(this Horse horse, string name, int value, int minimum, int maximum) =>
        horse.Attributes[name] = new Stats.ClampedAttribute<int> { Value = Math.Clamp(value, minimum, maximum), Minimum = minimum, Maximum = maximum };

    /// <summary>Sets form, energy and weight, each on its own scale.</summary>
    public static void SetCondition(this Horse horse, int form, int energy, int weight)
    {
        horse.SetAttribute(HorseAttributes.Form, form, 0, 100);
        horse.SetAttribute(HorseAttributes.Energy, energy, 0, 100);
        horse.SetAttribute(HorseAttributes.Weight, weight, 100, 1300);
    }

    /// <summary>Adds to an attribute within its bounds.</summary>
    public static void Change(this Horse horse, string attribute, int amount)
    {
        var value = horse.Attributes[attribute];
        value.Value = Math.Clamp(value.Value + amount, value.Minimum, value.Maximum);
    }

    /// <summary>Full worth until the peak, then a straight fall to 30 % at retirement.</summary>
    public static uint ValueOf(Horse horse)
    {
        double full = 40 * Math.Pow(horse.GradeValue() / 1000.0, 3);
        double past = Math.Clamp((horse.CurrentAgeMonths - horse.PeakAgeMonths) / (double)(horse.RetirementAgeMonths - horse.PeakAgeMonths), 0, 1);
        return (uint)(full * (1 - 0.7 * past));
    }
}
