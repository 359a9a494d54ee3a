using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>The JSON converter of <see cref="BkDateTime"/>. A text that is no date reads as no value; a token that is no text fails the whole record.</summary>
public sealed class BkDateTimeConverter : JsonConverter<BkDateTime>
{
    public override BkDateTime? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.String) throw new JsonException();
        return BkDateTime.TryParse(reader.GetString(), out var value) ? value : null;
    }

    public override void Write(Utf8JsonWriter writer, BkDateTime value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value.ToString());
}
