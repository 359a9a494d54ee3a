using System.Text.Json.Serialization;

namespace Klavern.Genes;

/// <summary>A gene, known by its name. A gene never equals one of its alleles.</summary>
public record Gene([property: JsonPropertyName("name")] string Name)
{
    public static implicit operator string(Gene gene) => gene.Name;
}
