using Klavern.Training;

namespace Klavern.Configuration;

/// <summary>
/// The table of trainings, below a header row. A training's id joins its surface, competition and exertion with
/// underscores, such as "dirt_solo_light", and may occur once only.
/// </summary>
public sealed class TrainingConfiguration : IConfiguration
{
    private const int IdColumn = 3;
    private const int FirstEffectColumn = 4;
    private const int CostColumn = 13;

    public Dictionary<string, TrainingEffect> TrainingEffects { get; } = [];

    /// <summary>In cash.</summary>
    public Dictionary<string, uint> TrainingCosts { get; } = [];

    public static TrainingConfiguration LoadFromData(string? table)
    {
        var configuration = new TrainingConfiguration();
        foreach (var row in ConfigurationRow.Read(table, firstRow: 1))
        {
            if (string.IsNullOrEmpty(row[IdColumn])) continue;

            var effect = new TrainingEffect();
            for (int i = 0; i < TrainingEffect.AttributeNames.Count; i++)
                effect[TrainingEffect.AttributeNames[i]] = row.Int(FirstEffectColumn + i);
            configuration.TrainingEffects.Add(row.Text(IdColumn), effect);
            configuration.TrainingCosts.Add(row.Text(IdColumn), row.Uint(CostColumn));
        }
        return configuration;
    }
}
