namespace Klavern.Configuration;

public sealed record FoodEffect(double WeightGain);

/// <summary>The table of foods, below a header row.</summary>
public sealed class FoodConfiguration : IConfiguration
{
    /// <summary>By the names of <see cref="FoodNames"/>.</summary>
    public Dictionary<string, FoodEffect> FoodEffects { get; } = [];

    public static FoodConfiguration LoadFromData(string? table)
    {
        var configuration = new FoodConfiguration();
        foreach (var row in ConfigurationRow.Read(table, firstRow: 1))
            configuration.FoodEffects[row.Text(0)] = new FoodEffect(row.Double(1));
        return configuration;
    }
}
