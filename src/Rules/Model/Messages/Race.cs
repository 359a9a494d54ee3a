using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record RaceRequest : ISeasonRequest, ITutorialRequest
{
    [JsonPropertyName("horse_id")] public string? HorseID { get; set; }
    [JsonPropertyName("race_id")] public string? RaceID { get; set; }
    [JsonPropertyName("exh")] public bool ExhaustsHorse { get; set; }
    [JsonPropertyName("tut_steps")] public List<string>? CompletedTutorialSteps { get; set; }
    [JsonPropertyName("tst")] public Dictionary<string, BkDateTime>? UpdateTimeStamps { get; set; }
}

public sealed record RaceResponse : StateResponse
{
    /// <summary>By entrant key, as the entrants.</summary>
    [JsonPropertyName("results")] public OrderedDictionary<string, HorseResult> Results { get; set; } = null!;

    [JsonPropertyName("entrants")] public OrderedDictionary<string, RegistrationData> Entrants { get; set; } = null!;

    /// <summary>The entrant key of the player's own horse.</summary>
    [JsonPropertyName("userSignature")] public string UserSignature { get; set; } = null!;

    /// <summary>Of <see cref="HorseSkillName"/>.</summary>
    [JsonPropertyName("learned_skills")] public List<string> LearnedSkills { get; set; } = null!;

    [JsonPropertyName("new_train_surfaces")] public HashSet<string> UnlockedTrainingSurfaces { get; set; } = null!;
    [JsonPropertyName("strongestEffect")] public string? StrongestEffect { get; set; }
}
