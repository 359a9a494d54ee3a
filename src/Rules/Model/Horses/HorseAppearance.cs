using System.Text.Json.Serialization;
using Klavern.Genes;

namespace Klavern.Model;

/// <summary>
/// The visible traits worked out from the genome. Colours are texts of the form "red,green,blue,alpha".
/// </summary>
public sealed record HorseAppearance
{
    [JsonPropertyName("base_color")] public string BaseColor { get; set; } = null!;
    [JsonPropertyName("bay_color")] public string BayColor { get; set; } = null!;
    [JsonPropertyName("mane_color")] public string ManeColor { get; set; } = null!;
    [JsonPropertyName("tail_color")] public string TailColor { get; set; } = null!;

    /// <summary>The name of a <see cref="BayType"/>.</summary>
    [JsonPropertyName("bay_pattern")] public string BayPattern { get; set; } = null!;

    [JsonPropertyName("has_eumelanin_color")] public bool HasEumelaninColor { get; set; }
    [JsonPropertyName("has_cream_dilution")] public bool HasCreamDilution { get; set; }
    [JsonPropertyName("has_double_cream_dilution")] public bool HasDoubleCreamDilution { get; set; }
    [JsonPropertyName("has_pearl_dilution")] public bool HasPearlDilution { get; set; }
    [JsonPropertyName("has_champagne_dilution")] public bool HasChampagneDilution { get; set; }
    [JsonPropertyName("has_flaxen_dilution")] public bool HasFlaxenDilution { get; set; }
    [JsonPropertyName("has_silver_dapple_dilution")] public bool HasSilverDappleDilution { get; set; }
    [JsonPropertyName("has_leg_barring")] public bool HasLegBarring { get; set; }
    [JsonPropertyName("has_dorsal_stripe")] public bool HasDorsalStripe { get; set; }
    [JsonPropertyName("is_sooty")] public bool IsSooty { get; set; }
    [JsonPropertyName("is_splashed")] public bool IsSplashed { get; set; }
    [JsonPropertyName("is_double_splashed")] public bool IsDoubleSplashed { get; set; }
    [JsonPropertyName("is_roan")] public bool IsRoan { get; set; }
    [JsonPropertyName("is_tobiano")] public bool IsTobiano { get; set; }
    [JsonPropertyName("is_sabino")] public bool IsSabino { get; set; }
    [JsonPropertyName("is_double_sabino")] public bool IsDoubleSabino { get; set; }
    [JsonPropertyName("is_rabicano")] public bool IsRabicano { get; set; }
    [JsonPropertyName("is_overo")] public bool IsOvero { get; set; }
    [JsonPropertyName("is_varnish_roan")] public bool IsVarnishRoan { get; set; }
    [JsonPropertyName("is_double_varnish_roan")] public bool IsDoubleVarnishRoan { get; set; }
    [JsonPropertyName("is_leopard_appaloosa")] public bool IsLeopardAppaloosa { get; set; }
    [JsonPropertyName("is_double_leopard_appaloosa")] public bool IsDoubleLeopardAppaloosa { get; set; }
    [JsonPropertyName("is_blanket_appaloosa")] public bool IsBlanketAppaloosa { get; set; }
    [JsonPropertyName("is_snowcap_appaloosa")] public bool IsSnowCapAppaloosa { get; set; }
    [JsonPropertyName("is_few_spot_appaloosa")] public bool IsFewSpotAppaloosa { get; set; }

    /// <summary>The only appearance that a horse with this genome can have.</summary>
    public static HorseAppearance Of(Genome genome) => new HorsePhenotype(genome).ToApi();
}
