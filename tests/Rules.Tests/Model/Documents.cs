/*
 * Supplies the sample JSON documents that the tests read, from one file loaded once. Get returns a
 * document with its references filled in, and Read turns that into a record.
 */
using System.Text.Json.Nodes;

namespace Klavern.Tests;

/// <summary>
/// Wire documents by the name of their record. A text "@Name" stands for the document of that name.
/// </summary>
internal static class Documents
{
    private static readonly JsonObject All = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Model/documents.json")))!.AsObject();

    /// <summary>
    /// Registers the horse genome before the first use of this class, so that documents holding a
    /// genome can be read.
    /// </summary>
    static Documents() => Genes.GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);

    public static IEnumerable<string> Names => All.Select(entry => entry.Key);

    public static JsonObject Get(string name) => Expand(All[name])!.AsObject();

    public static T Read<T>(string name) => KlavernJson.Read<T>(Get(name).ToJsonString())!;

    /// <summary>
    /// References are followed to any depth, so documents must not refer to each other in a circle.
    /// Everything is copied, because a JSON node can have only one parent.
    /// </summary>
    private static JsonNode? Expand(JsonNode? node) => node switch
    {
        JsonObject item => new JsonObject(item.Select(pair => KeyValuePair.Create(pair.Key, Expand(pair.Value)))),
        JsonArray list => new JsonArray([.. list.Select(Expand)]),
        JsonValue value when value.TryGetValue(out string? text) && text.StartsWith('@') => Get(text[1..]),
        _ => node?.DeepClone(),
    };
}
