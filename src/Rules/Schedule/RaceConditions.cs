using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>Track and weather of a race. What is null is open.</summary>
public sealed class RaceConditions
{
    [JsonPropertyName("wea")] public WeatherConditions? Weather { get; set; }
    [JsonPropertyName("time")] public TimeOfDay? Time { get; set; }
    [JsonPropertyName("sur")] public TrackSurfaces? Surface { get; set; }
    [JsonPropertyName("dir")] public TrackDirections? Direction { get; set; }

    /// <summary>In furlongs.</summary>
    [JsonPropertyName("dis")] public int? Distance { get; set; }

    /// <summary>
    /// How fast the track is, from 0 to 1: a number that looks random but is always the same for the same conditions.
    /// It is sent along for readers that cannot work it out.
    /// </summary>
    [JsonPropertyName("spd")]
    public float SpeedPercent
    {
        get
        {
            float speed = (Distance ?? 0) * 6.33f;
            speed = Weather switch
            {
                WeatherConditions.RAINY => speed,
                WeatherConditions.OVERCAST => speed * speed,
                _ => 2f * speed,
            };
            speed = Direction == TrackDirections.TURN_RIGHT ? speed * speed : speed / 2.55f;
            speed *= Surface == TrackSurfaces.DIRT ? 0.5f : 1.88f;
            speed = Time == TimeOfDay.DAY ? speed / 1.35f : speed * 1.75f;
            float percent = speed % 100f / 100f;
            return percent < 0 ? 1f - percent : percent;
        }
    }

    /// <summary>The key of the text that tells the track's speed.</summary>
    [JsonIgnore]
    public string Speed
    {
        get
        {
            string speed = SpeedPercent switch { > 0.66f => "Fast", > 0.33f => "Normal", _ => "Slow" };
            return speed + (Weather == WeatherConditions.RAINY ? "MudderSpeed" : "ClearSpeed");
        }
    }
}
