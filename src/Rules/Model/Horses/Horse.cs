using System.Text.Json.Serialization;
using Klavern.Genes;
using Klavern.Stats;

namespace Klavern.Model;

/// <summary>
/// A horse as it is stored and sent. It raced, trained or bred this month when the matching age equals its current
/// one.
/// </summary>
public sealed record Horse
{
    [JsonPropertyName("horse_id")] public string ID { get; set; } = null!;
    [JsonPropertyName("name")] public string Name { get; set; } = null!;

    /// <summary>The horse's age in months when it last raced, as in the next two when it last trained and bred; -1 for never.</summary>
    [JsonPropertyName("last_raced")] public int LastRacedMonth { get; set; }

    [JsonPropertyName("last_trained")] public int LastTrainedMonth { get; set; }
    [JsonPropertyName("last_bred")] public int LastBredMonth { get; set; }

    /// <summary>The distances the horse suits, in furlongs.</summary>
    [JsonPropertyName("distance")] public Range Distance { get; set; } = null!;

    /// <summary>One of <see cref="RunningStyle"/>.</summary>
    [JsonPropertyName("running_style")] public string RunStyle { get; set; } = null!;

    /// <summary>One of <see cref="HorseTiers"/>.</summary>
    [JsonPropertyName("racing_tier")] public string RaceTier { get; set; } = null!;

    /// <summary>One of <see cref="Model.RacingStatus"/>.</summary>
    [JsonPropertyName("racing_status")] public string RacingStatus { get; set; } = null!;

    /// <summary>By the names of <see cref="HorseAttributes"/>.</summary>
    [JsonPropertyName("attributes")] public OrderedDictionary<string, ClampedAttribute<int>> Attributes { get; set; } = null!;

    [JsonPropertyName("potential")] public float Potential { get; set; }
    [JsonPropertyName("ideal_weight")] public double IdealWeight { get; set; }

    /// <summary>By the names of <see cref="HorseSkillName"/>.</summary>
    [JsonPropertyName("skills")] public OrderedDictionary<string, Skill> Skills { get; set; } = null!;

    [JsonPropertyName("current_age")] public int CurrentAgeMonths { get; set; }
    [JsonPropertyName("adult_age")] public int AdultAgeMonths { get; set; }
    [JsonPropertyName("peak_age")] public int PeakAgeMonths { get; set; }
    [JsonPropertyName("retirement_age")] public int RetirementAgeMonths { get; set; }
    [JsonPropertyName("month_born")] public int GameMonthBorn { get; set; }

    /// <summary>The overall grade's value; with 0 the game takes the best the horse can reach.</summary>
    [JsonPropertyName("grade")] public int LetterGrade { get; set; }

    [JsonPropertyName("appearance")] public HorseAppearance Appearance { get; set; } = null!;
    [JsonPropertyName("genome")] public Genome Genome { get; set; } = null!;
    [JsonPropertyName("isPhenotypeRevealed")] public bool IsPhenotypeRevealed { get; set; }
    [JsonPropertyName("jockey")] public int Jockey { get; set; }
    [JsonPropertyName("race_history")] public List<HistoricRace>? RaceHistory { get; set; }
    [JsonPropertyName("parent1ID")] public string? ParentOneID { get; set; }
    [JsonPropertyName("parent2ID")] public string? ParentTwoID { get; set; }
    [JsonPropertyName("rejuv_item")] public RejuvenationItem? RejuvenationItem { get; set; }

    /// <summary>In cash.</summary>
    [JsonPropertyName("value")] public uint Value { get; set; }

    [JsonPropertyName("generation")] public uint Generation { get; set; }
}
