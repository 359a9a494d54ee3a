/*
 * Checks the values of a horse that has already been read into its record, and notes what is wrong
 * in the violations that its Place carries. Check is the entry: it tests the single fields itself
 * and hands distance, ages, attributes, skills and genome to a method each. A violation does not
 * stop it, so one pass gathers those of all groups. Within a group, a check is left out where an
 * earlier failure leaves it nothing to work on.
 */
using System.Globalization;
using Klavern.Genes;
using Klavern.Model;
using Klavern.Stats;

namespace Klavern;

/// <summary>The validator's checks of a horse.</summary>
internal static class HorseChecks
{
    private static readonly Range FurlongRange = new(2, 12), GradeRange = new(1000, 5999), PercentRange = new(0, 100), WeightRange = new(100, 1300);

    /// <summary>
    /// Decides both which names are allowed and which must be there, so an attribute added here
    /// becomes compulsory for every horse checked.
    /// </summary>
    private static readonly Dictionary<string, Range> AttributeRanges = new()
    {
        [HorseAttributes.Speed] = GradeRange,
        [HorseAttributes.Stamina] = GradeRange,
        [HorseAttributes.Start] = GradeRange,
        [HorseAttributes.Burst] = GradeRange,
        [HorseAttributes.Heart] = GradeRange,
        [HorseAttributes.Temper] = GradeRange,
        [HorseAttributes.Form] = PercentRange,
        [HorseAttributes.Energy] = PercentRange,
        [HorseAttributes.Weight] = WeightRange,
    };

    private static readonly string[] SkillNames =
        [HorseSkillName.LeftTurn, HorseSkillName.RightTurn, HorseSkillName.Dirt, HorseSkillName.Grass, HorseSkillName.Mudder];

    private static readonly string[] Tiers =
        [HorseTiers.Newcomer, HorseTiers.Maiden, HorseTiers.Rookie, HorseTiers.Amateur, HorseTiers.Professional, HorseTiers.Expert];

    /// <summary>The racing statuses that a record may hold: without "expired", since no horse is ever sent with it.</summary>
    private static readonly string[] Statuses =
        [RacingStatus.Foal, RacingStatus.NotInStable, RacingStatus.Racing, RacingStatus.Retired];

    /// <summary>
    /// The keys in brackets only build the path of a violation; the value comes from the record, so
    /// the two must be kept in step by hand.
    /// </summary>
    public static void Check(Place place, Horse horse)
    {
        place["horse_id"].Require(IsHorseId(horse.ID), "is no decimal number from 1 to 2147483647");
        place["name"].RequireValue(horse.Name);
        place["running_style"].RequireOneOf(horse.RunStyle, RunningStyle.All);
        place["racing_tier"].RequireOneOf(horse.RaceTier, Tiers);
        place["racing_status"].RequireOneOf(horse.RacingStatus, Statuses);
        // 0 passes as an unknown grade; -1, which Grade also takes for unknown, does not.
        place["grade"].Require(horse.LetterGrade == 0 || GradeRange.IsInRange(horse.LetterGrade), $"has no letter: {horse.LetterGrade}");
        place["potential"].Require(horse.Potential is >= 0 and <= 0.25f, "lies outside 0 to 0.25");
        place["jockey"].Require(JockeyRoster.Ids.Contains(horse.Jockey), $"is nobody of the roster: {horse.Jockey}");
        CheckDistance(place["distance"], horse.Distance);
        CheckAges(place, horse);
        CheckAttributes(place["attributes"], horse.Attributes);
        CheckSkills(place["skills"], horse.Skills);
        CheckGenome(place, horse);
    }

    /// <summary>
    /// NumberStyles.None refuses signs and spaces, and TryParse fails on null and above 2147483647.
    /// Writing the number back refuses leading zeros: "007" reads as 7, which gives "7".
    /// </summary>
    private static bool IsHorseId(string? id) =>
        int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out int number)
        && number > 0 && number.ToString(CultureInfo.InvariantCulture) == id;

    private static void CheckDistance(Place place, Range? distance)
    {
        if (!place.RequireValue(distance)) return;
        place["minValue"].Require(FurlongRange.IsInRange(distance.MinValue), "lies outside 2 to 12");
        // Equal bounds pass. With 8 to 6 the minimum is fine and only the maximum is noted.
        place["maxValue"].Require(FurlongRange.IsInRange(distance.MaxValue) && distance.MaxValue >= distance.MinValue,
            "lies below the minimum or outside 2 to 12");
    }

    private static void CheckAges(Place place, Horse horse)
    {
        // The three ages must rise strictly: 24, 48, 48 fails at the retirement age only.
        place["adult_age"].Require(horse.AdultAgeMonths > 0, "is not above 0");
        place["peak_age"].Require(horse.PeakAgeMonths > horse.AdultAgeMonths, "does not come after the adult age");
        place["retirement_age"].Require(horse.RetirementAgeMonths > horse.PeakAgeMonths, "does not come after the peak age");
        CheckLast("last_raced", horse.LastRacedMonth);
        CheckLast("last_trained", horse.LastTrainedMonth);
        CheckLast("last_bred", horse.LastBredMonth);

        // A newborn is 0 months old, so "never" has to be -1: 0 would mean this month.
        void CheckLast(string key, int age) =>
            place[key].Require(age >= -1 && age <= horse.CurrentAgeMonths, $"lies outside -1 to the current age: {age}");
    }

    private static void CheckAttributes(Place place, OrderedDictionary<string, ClampedAttribute<int>>? attributes)
    {
        foreach (var (at, name, attribute) in place.Entries(attributes))
        {
            // An unknown name has no range to compare with, so its bounds and value are left
            // alone.
            if (!at.Require(AttributeRanges.TryGetValue(name, out var range), "is no attribute")) continue;
            at["min"].Require(attribute.Minimum >= range!.MinValue, $"lies below {range.MinValue}");
            at["max"].Require(attribute.Maximum <= range.MaxValue && attribute.Maximum >= attribute.Minimum,
                $"lies above {range.MaxValue} or below the minimum");
            // The horse's own bounds may be narrower than the table's: with a speed of 2000 to
            // 4000, a value of 4500 fails although it is a valid grade.
            at["value"].Require(attribute.Minimum <= attribute.Value && attribute.Value <= attribute.Maximum, "lies outside its own bounds");
        }
        RequireAll(place, attributes, AttributeRanges.Keys);
    }

    private static void CheckSkills(Place place, OrderedDictionary<string, Skill>? skills)
    {
        foreach (var (at, name, skill) in place.Entries(skills))
        {
            // An unknown skill still has its other fields checked, since they need no table entry.
            at.Require(SkillNames.Contains(name), "is no skill");
            at["Name"].Require(skill.Name == name, $"stands under another name: \"{skill.Name}\"");
            at["Level"].RequireOneOf(skill.Level, HorseSkillLevel.All);
        }
        RequireAll(place, skills, SkillNames);
    }

    private static void RequireAll<T>(Place place, OrderedDictionary<string, T>? given, IEnumerable<string> names)
    {
        // Entries has already noted a missing dictionary; going on would note each name as well.
        if (given is null) return;
        foreach (string name in names) place[name].Require(given.ContainsKey(name), "is missing");
    }

    private static void CheckGenome(Place place, Horse horse)
    {
        var at = place["genome"];
        if (!at.RequireValue(horse.Genome)) return;
        // The order counts: the alleles are held against the horse's gene definitions, so the type
        // must fit first, and an appearance is derived only from a genome whose alleles have
        // passed.
        if (!at["type"].Require(horse.Genome.Type == HorseGenes.RegisteredGeneDefinitionType, $"is no horse: \"{horse.Genome.Type}\"")) return;
        if (!at.Require(HasValidAlleles(horse.Genome, out string? gene), $"has no two valid alleles of {gene}")) return;
        place["appearance"].Require(horse.Appearance == HorseAppearance.Of(horse.Genome), "does not follow from the genome");
    }

    private static bool HasValidAlleles(Genome genome, out string? badGene)
    {
        var genes = genome.Genes;
        // Finds the first gene, in the order of the definition, without exactly two alleles that
        // carry its name and are valid for it. Null means that every defined gene passed; genes
        // that the definition lacks are not looked at.
        badGene = HorseGenes.HorseGenomeDefinition.Regions
            .SelectMany(region => region.Genes)
            .FirstOrDefault(gene => !(genes.TryGetValue(gene.Gene, out var alleles) && alleles.Count == 2
                && alleles.All(allele => allele is not null && gene.Gene == allele.Name && gene.IsValidAllele(allele))))?.Gene;
        return badGene is null;
    }
}
