using Klavern.Configuration;
using Klavern.Genes;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>What a foal takes from its parents, and what it owes to luck.</summary>
public static class Heredity
{
    private const double BestPotential = 0.25, UsualPotential = 0.1;

    /// <summary>
    /// What a potential of 1 adds to the ceiling of every attribute, the potential that adds nothing, and how far the result strays. A foal of less
    /// than even potential falls short of its parents.
    /// </summary>
    private const double GainOfPotential = 4000, EvenPotential = 0.09, Scatter = 60;

    /// <summary>Above the first of these ceilings luck moves a foal less and less, and at the second not at all: the last letters take generations.</summary>
    private const double ThinAir = 4800, Summit = 6300;

    /// <summary>How much of its potential a foal keeps when the stud is its other parent's parent, grandparent or great-grandparent.</summary>
    private static readonly double[] KeptByKin = [0.3, 0.6, 0.85];

    private const int LowestCeiling = 1400, HighestCeiling = 5999, LowestFloor = 1000, RoomToTrain = 1100;

    /// <summary>How often a skill or the style comes from neither parent.</summary>
    private const double ShareOfItsOwn = 0.15;

    /// <param name="kinship">The generation in which the stud stands in the parent's family tree; null when he is no relative.</param>
    public static Horse FoalOf(Horse parent, BreedingHorse stud, string id, string name, Random random, int? kinship = null)
    {
        // It begins as any horse, and keeps of that what its parents do not pass on.
        Horse foal = HorseMaker.Create(id, name, random);
        (foal.CurrentAgeMonths, foal.RacingStatus) = (0, RacingStatus.Foal);
        (foal.ParentOneID, foal.ParentTwoID, foal.Generation) = (parent.ID, stud.Id, Math.Max(parent.Generation, 1) + 1);
        foal.Genome = Genome.CrossGenomes([parent.Genome, KlavernJson.Read<Genome>(stud.Genome)!], random);
        foal.Appearance = HorseAppearance.Of(foal.Genome);
        foal.Potential = (float)(DrawPotential(random) * (kinship is { } generation ? KeptByKin[generation - 1] : 1));
        foreach (var (attribute, ceiling) in CeilingsOf(stud)) PassOn(foal, attribute, (parent.Attributes[attribute].Maximum + ceiling) / 2.0, random);
        foreach (var (skill, level) in SkillsOf(stud)) PassOn(foal.Skills[skill], parent.Skills[skill].Level, HorseSkillLevel.All[(int)level], random);
        foal.RunStyle = Inherit(parent.RunStyle, Model.RunningStyle.All[(int)stud.RunningStyle], foal.RunStyle, random);
        foal.Distance = Between(parent.Distance, new Range((int)stud.DistanceMin, (int)stud.DistanceMax), random.NextDouble());
        foal.SetCondition(form: 60, energy: 100, weight: (int)foal.IdealWeight);
        foal.Value = HorseMaker.ValueOf(foal);
        return foal;
    }

    private static void PassOn(Horse foal, string attribute, double parentsCeiling, Random random)
    {
        double room = Math.Clamp((Summit - parentsCeiling) / (Summit - ThinAir), 0, 1);
        double ceiling = parentsCeiling + room * GainOfPotential * (foal.Potential - EvenPotential) + Scatter * random.Normal(0, 1);
        int maximum = Math.Clamp((int)Math.Round(ceiling), LowestCeiling, HighestCeiling);
        int minimum = Math.Max(LowestFloor, maximum - RoomToTrain);
        foal.SetAttribute(attribute, minimum + (int)((maximum - minimum) * HorseMaker.Untrained), minimum, maximum);
    }

    private static void PassOn(Skill skill, string one, string other, Random random)
    {
        skill.Level = Inherit(one, other, skill.Level, random);
        if ((one, other, skill.Level) is (HorseSkillLevel.Great, HorseSkillLevel.Great, HorseSkillLevel.Great)) skill.Durability = Skill.Lasting;
    }

    private static string Inherit(string one, string other, string own, Random random) =>
        random.NextDouble() < ShareOfItsOwn ? own : random.Next(2) == 0 ? one : other;

    private static Range Between(Range one, Range other, double share) =>
        new((int)Math.Round(double.Lerp(one.MinValue, other.MinValue, share)), (int)Math.Round(double.Lerp(one.MaxValue, other.MaxValue, share)));

    /// <summary>A triangular distribution from none to the best, with its peak at the usual.</summary>
    private static double DrawPotential(Random random)
    {
        double luck = random.NextDouble();
        return luck < UsualPotential / BestPotential
            ? Math.Sqrt(luck * BestPotential * UsualPotential)
            : BestPotential - Math.Sqrt((1 - luck) * BestPotential * (BestPotential - UsualPotential));
    }

    private static (string Attribute, int Ceiling)[] CeilingsOf(BreedingHorse stud) =>
    [
        (HorseAttributes.Speed, stud.SpeedMax), (HorseAttributes.Stamina, stud.StaminaMax), (HorseAttributes.Start, stud.StartMax),
        (HorseAttributes.Burst, stud.BurstMax), (HorseAttributes.Heart, stud.HeartMax), (HorseAttributes.Temper, stud.TemperMax),
    ];

    private static (string Skill, SkillLevel Level)[] SkillsOf(BreedingHorse stud) =>
    [
        (HorseSkillName.LeftTurn, stud.LeftTurnSkill), (HorseSkillName.RightTurn, stud.RightTurnSkill), (HorseSkillName.Dirt, stud.DirtSkill),
        (HorseSkillName.Grass, stud.GrassSkill), (HorseSkillName.Mudder, stud.MudSkill),
    ];
}
