using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>An award's wire form: the name of its kind, its own data, and how many are given.</summary>
public sealed class AwardEnvelope
{
    private const string NoAward = "null";

    private static readonly OrderedDictionary<string, Type> RegisteredTypes = new()
    {
        [AwardTypes.VirtualCurrencyBundle] = typeof(VirtualCurrencyBundleAward),
        [AwardTypes.Food] = typeof(FoodAward),
        [AwardTypes.RejuvenationItem] = typeof(RejuvenationAward),
        [AwardTypes.BreedingContract] = typeof(BreedingContractAward),
        [AwardTypes.GachaAward] = typeof(GachaAward),
        [AwardTypes.ActionPack] = typeof(ActionPackAward),
        [AwardTypes.Lease] = typeof(LeaseAward),
        [AwardTypes.TrainingBoost] = typeof(TrainingBoostAward),
        [AwardTypes.PhenotypeKit] = typeof(Award),
    };

    private Award? _award;

    public AwardEnvelope() { }

    public AwardEnvelope(Award award)
    {
        Type = GetRegisteredName(award);
        Data = JsonSerializer.SerializeToElement(award, award.GetType(), KlavernJson.Options);
        Count = award.Count;
    }

    [JsonPropertyName("type"), Required] public string Type { get; init; } = "";
    [JsonPropertyName("data"), Required] public JsonElement Data { get; init; }
    [JsonPropertyName("count")] public uint Count { get; init; } = 1;

    /// <summary>The award inside, or null where the sender had none to give.</summary>
    /// <exception cref="JsonException">The data are not those of this kind of award.</exception>
    [JsonIgnore]
    public Award? Award => _award ??= Type == NoAward ? null : Decode();

    /// <summary>Whether the player gets cards to turn over.</summary>
    [JsonIgnore]
    public bool BringsCards => Type is AwardTypes.BreedingContract or AwardTypes.GachaAward;

    /// <summary>To be called before the first envelope is read.</summary>
    public static void RegisterType(Type awardClass, string typeName)
    {
        if (!awardClass.IsAssignableTo(typeof(Award))) throw new ArgumentException("Registered type must be IAwardable");
        RegisteredTypes[typeName] = awardClass;
    }

    public static void ClearRegisteredTypes() => RegisteredTypes.Clear();

    public static string GetRegisteredName(Award award)
    {
        foreach (var (name, awardClass) in RegisteredTypes)
            if (awardClass == award.GetType()) return name;
        throw new ArgumentException($"Unhandled type : {award.GetType().Name}");
    }

    private Award Decode()
    {
        if (!RegisteredTypes.TryGetValue(Type, out var awardClass))
            throw new InvalidOperationException($"Attempting to cast to unregistered type: {Type}");

        var award = (Award?)Data.Deserialize(awardClass, KlavernJson.Options);
        return award is null ? throw new JsonException($"The {Type} award has no data.") : award with { Count = Count };
    }
}
