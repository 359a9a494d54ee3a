/*
 * Holds the training boosts read from JSON and finds one by its id.
 */
using System.Text.Json.Serialization;
using Klavern.Training;

namespace Klavern.Configuration;

public sealed class TrainingBoostConfiguration : IConfiguration
{
    [JsonPropertyName("trainingBoosts")] public List<TrainingBoost> TrainingBoosts { get; set; } = [];

    /// <summary>
    /// Searches in list order, so the first of several equal ids wins; null when none matches.
    /// </summary>
    public TrainingBoost? GetTrainingBoost(string id) => TrainingBoosts.Find(boost => boost.ID == id);
}
