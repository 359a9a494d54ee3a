using System.Globalization;
using System.Text.Json.Serialization;

namespace Klavern.Genes;

/// <summary>One value of one gene. Its text form reads like "KIT-4".</summary>
public sealed record Allele(string Name, [property: JsonPropertyName("id")] int Id) : Gene(Name)
{
    public static implicit operator string(Allele allele) => allele.ToString();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}-{Id}");
}
