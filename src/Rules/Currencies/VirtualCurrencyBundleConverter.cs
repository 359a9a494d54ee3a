/*
 * Converts bundles to and from JSON by way of a private record that carries the key names, since a
 * bundle itself has only read-only amounts and several constructors.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>The JSON converter of bundles. It writes only the amounts that are not 0.</summary>
public sealed class VirtualCurrencyBundleConverter : JsonConverter<VirtualCurrencyBundle>
{
    /// <summary>
    /// JSON null gives null. A key that is left out reads as 0 by default, which matches what Write
    /// omits.
    /// </summary>
    public override VirtualCurrencyBundle? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<Amounts>(ref reader, options) is { } amounts
            ? new VirtualCurrencyBundle(amounts.Horseshoes, amounts.Cash, amounts.Actions, amounts.VersusPoints)
            : null;

    /// <summary>
    /// A bundle of 250 cash becomes {"cash":250}, an empty one {}.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, VirtualCurrencyBundle bundle, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Amounts(bundle.Horseshoes, bundle.Cash, bundle.Actions, bundle.VersusPoints), options);

    /// <summary>
    /// A type of its own, because serializing the bundle here would call this converter again
    /// without end.
    /// </summary>
    private sealed record Amounts(
        [property: JsonPropertyName("horseshoes"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] uint Horseshoes,
        [property: JsonPropertyName("cash"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] uint Cash,
        [property: JsonPropertyName("actions"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] uint Actions,
        [property: JsonPropertyName("vp"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] uint VersusPoints);
}
