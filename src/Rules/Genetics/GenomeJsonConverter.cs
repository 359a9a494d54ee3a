using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern.Genes;

/// <summary>
/// The JSON converter of genomes. A genome keeps the regions it was stored with, also when the species groups its genes differently by now. Readers
/// of the written text rely on its order: the regions first, the type last.
/// </summary>
internal sealed class GenomeJsonConverter : JsonConverter<Genome>
{
    public override Genome? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<Document>(ref reader, options) is { } document ? new Genome(document.Type, document.Regions) : null;

    public override void Write(Utf8JsonWriter writer, Genome genome, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Document { Regions = [.. genome.Regions], Type = genome.Type }, options);

    private sealed record Document
    {
        [JsonPropertyName("regions"), Required]
        public List<GeneDictionary<Allele[]>> Regions { get; init; } = [];

        [JsonPropertyName("type"), Required]
        public string Type { get; init; } = "";
    }
}
