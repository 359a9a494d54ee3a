using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>The JSON converter of races. The keys that a race has tell its kind: "mon" a monthly race, "opp" an offline one.</summary>
public sealed class RaceEventConverter : JsonConverter<RaceEvent>
{
    public override RaceEvent? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var race = JsonElement.ParseValue(ref reader);
        if (race.ValueKind != JsonValueKind.Object) throw new JsonException("A race event must be an object.");

        var type = race.TryGetProperty("mon", out _) ? typeof(MonthlyRaceEvent)
            : race.TryGetProperty("opp", out _) ? typeof(OfflineRaceEvent)
            : typeof(PlainRaceEvent);
        return (RaceEvent?)race.Deserialize(type, options);
    }

    public override void Write(Utf8JsonWriter writer, RaceEvent race, JsonSerializerOptions options)
    {
        var type = race.GetType() == typeof(RaceEvent) ? typeof(PlainRaceEvent) : race.GetType();
        writer.WriteStartObject();
        foreach (var member in options.GetTypeInfo(type).Properties)
        {
            writer.WritePropertyName(member.Name);
            JsonSerializer.Serialize(writer, member.Get!(race), member.PropertyType, options);
        }
        writer.WriteEndObject();
    }

    /// <summary>A race event that is read and written member by member instead of by this converter.</summary>
    private sealed class PlainRaceEvent : RaceEvent;
}
