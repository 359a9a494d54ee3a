using System.Text.Json.Serialization;

namespace Klavern.Configuration;

/// <summary>A named piece of configuration that counts for a time, or always.</summary>
public class Module : IConfiguration
{
    public Module() { }

    public Module(string name) => Name = name;

    [JsonPropertyName("name"), Required] public string Name { get; init; } = "";
    [JsonPropertyName("startDate")] public BkDateTime? StartDate { get; init; }
    [JsonPropertyName("expirationDate")] public BkDateTime? ExpirationDate { get; init; }

    public bool IsActive() => IsActive(BkDateTime.Now);

    /// <summary>Both dates belong to the time in which the module counts.</summary>
    public virtual bool IsActive(BkDateTime now) =>
        (StartDate is null || now >= StartDate) && (ExpirationDate is null || now <= ExpirationDate);
}
