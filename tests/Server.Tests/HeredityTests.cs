using Klavern.Configuration;
using Klavern.Genes;
using Klavern.Model;
using Klavern.Server;
using static Klavern.HorseGenes;

namespace Klavern.Tests;

/// <summary>20,000 foals of two buckskins that carry chestnut and black. The mare is a tobiano, on the chromosome of her black pigment.</summary>
public sealed class HeredityTests
{
    private const int Count = 20_000;

    private static readonly Horse[] Foals = Breed();

    [Fact]
    public void CoatsComeAsOftenAsTheParentsGenesSay()
    {
        (string Coat, double Share, Func<HorseAppearance, bool> Has)[] coats =
        [
            ("black: pigment, and no agouti to hold it back", 3 / 16.0, coat => coat.HasEumelaninColor),
            ("double cream", 1 / 4.0, coat => coat.HasDoubleCreamDilution),
            ("black with double cream", 3 / 64.0, coat => coat.HasEumelaninColor && coat.HasDoubleCreamDilution),
            ("tobiano", 1 / 2.0, coat => coat.IsTobiano),
            ("black tobiano, 3/32 without the linkage", 1 / 8.0, coat => coat.IsTobiano && coat.HasEumelaninColor),
            ("a pattern of neither parent", 0, coat => coat.IsRoan || coat.IsOvero || coat.IsSplashed || coat.IsVarnishRoan),
        ];
        Assert.All(coats, each => AssertShare(each.Share, foal => each.Has(foal.Appearance)));
    }

    [Fact]
    public void AFoalIsItsParentsMeanAndItsLuck()
    {
        AssertShare(0.1, foal => foal.Potential <= 0.05f);
        AssertShare(0.4, foal => foal.Potential <= 0.1f);
        AssertShare(1 / 15.0, foal => foal.Potential > 0.2f);
        double[] strays = [.. Foals.Select(foal => foal.Attributes[HorseAttributes.Speed].Maximum - 3500 - 4000 * (foal.Potential - 0.09))];
        Assert.InRange(strays.Average(), -2, 2);
        Assert.InRange(Math.Sqrt(strays.Average(stray => stray * stray)), 58, 62);
        AssertShare(0.85 / 2 + 0.15 / 4, foal => foal.RunStyle == Model.RunningStyle.Closer);
        AssertShare(0.85 / 2 + 0.15 / 4, foal => foal.Skills[HorseSkillName.Mudder].Level == HorseSkillLevel.Great);
        AssertShare(1, foal => foal.Distance is { MinValue: >= 4 and <= 8, MaxValue: >= 6 and <= 12 } && !foal.Skills.Values.Any(skill => skill.IsKnown));
    }

    [Fact]
    public void ASkillLastsThatIsGreatInBothParentsAndInTheFoal()
    {
        foreach (var skill in Foals.SelectMany(foal => foal.Skills.Values))
            Assert.Equal(skill is { Name: HorseSkillName.Grass, Level: HorseSkillLevel.Great }, skill.Durability >= Skill.Lasting);
    }

    [Theory]
    [InlineData(1, 0.3), InlineData(2, 0.6), InlineData(3, 0.85)]
    public void ARelativesFoalHasLessOfIt(int kinship, double kept) =>
        Assert.Equal(kept, Breed(kinship).Average(foal => foal.Potential) / Foals.Average(foal => foal.Potential), tolerance: 1e-4);

    /// <summary>Within four standard errors.</summary>
    private static void AssertShare(double expected, Func<Horse, bool> counts) =>
        Assert.Equal(expected, Foals.Count(counts) / (double)Count, tolerance: 4 * Math.Sqrt(expected * (1 - expected) / Count));

    private static Horse[] Breed(int? kinship = null)
    {
        Register();
        var mare = new Horse
        {
            ID = "1", Genome = Carrier(KitAlleles.Tobiano), RunStyle = Model.RunningStyle.Stalker, Distance = new Range(4, 6),
            Attributes = new(HorseRating.GradedAttributes.ToDictionary(name => name, _ => new Stats.ClampedAttribute<int> { Maximum = 3000 })),
            Skills = new(((string[])[HorseSkillName.LeftTurn, HorseSkillName.RightTurn, HorseSkillName.Dirt, HorseSkillName.Grass, HorseSkillName.Mudder])
                .ToDictionary(name => name, name => new Skill
                {
                    Name = name, Level = name == HorseSkillName.Grass ? HorseSkillLevel.Great : HorseSkillLevel.Ok,
                })),
        };
        var stud = new BreedingHorse
        {
            Genome = KlavernJson.Write(Carrier(KitAlleles.Nothing)), SpeedMax = 4000, MudSkill = SkillLevel.Great, GrassSkill = SkillLevel.Great,
            RunningStyle = Configuration.RunningStyle.Closer, DistanceMin = 8, DistanceMax = 12,
        };
        var random = new Random(7);
        return [.. Enumerable.Range(0, Count).Select(_ => Heredity.FoalOf(mare, stud, "2", "Foal", random, kinship))];
    }

    private static Genome Carrier(KitAlleles pattern)
    {
        var genome = CreateRandomGenome(new Random(1));
        genome.SetParentAlleles(Parent.Mare, CreateDefaultAlleleSet());
        genome.SetParentAlleles(Parent.Stallion, CreateDefaultAlleleSet());
        genome.SetParentAlleles(Parent.Mare,
        [
            new Allele(Eumelanin, (int)EumelaninAlleles.BlackPigment), new Allele(Agouti, (int)AgoutiAlleles.BlackToPoints),
            new Allele(CreamDilute, (int)CreamDiluteAlleles.CreamDilute), new Allele(Kit, (int)pattern),
        ]);
        return genome;
    }
}
