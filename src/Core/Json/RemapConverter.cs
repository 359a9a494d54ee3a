/*
 * Reads a JSON object into a new T by reflection, and leaves writing to the serializer. For each
 * key, Read asks WantedName for the present name, then Find for a property and, failing that, a
 * field; a key that matches neither is skipped. Write uses a copy of the options that lacks this
 * converter, kept in _writingOptions.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>A JSON converter for documents that use old keys: the mappings lead from such a key to the member's present one.</summary>
public sealed class RemapConverter<T>(IReadOnlyDictionary<string, string> propertyMappings) : JsonConverter<T> where T : new()
{
    private readonly IReadOnlyDictionary<string, string> _propertyMappings = propertyMappings;
    /// <summary>
    /// One copy per options instance, because each instance builds its own cache of type metadata;
    /// the weak keys let unused options be collected.
    /// </summary>
    private readonly ConditionalWeakTable<JsonSerializerOptions, JsonSerializerOptions> _writingOptions = [];

    public override T Read(ref Utf8JsonReader reader, Type objectType, JsonSerializerOptions options)
    {
        // Held as object so that a struct T stays in one box: SetValue changes that box, and the
        // cast at the end takes the result out.
        object instance = new T();
        var properties = objectType.GetTypeInfo().GetAllProperties().Where(property => property.CanRead).ToList();
        var fields = objectType.GetTypeInfo().GetAllFields().ToList();
        using var document = JsonDocument.ParseValue(ref reader);
        foreach (var entry in document.RootElement.EnumerateObject())
        {
            // When an old key and its present one both occur, the later in the document wins.
            string name = WantedName(entry.Name);
            if (Find(properties, name) is { } property)
                property.SetValue(instance, entry.Value.Deserialize(property.PropertyType, options));
            else if (Find(fields, name) is { } field)
                field.SetValue(instance, entry.Value.Deserialize(field.FieldType, options));
        }
        return (T)instance;
    }

    /// <summary>Writes the ordinary way, with the same options but without this converter.</summary>
    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, _writingOptions.GetValue(options, WithoutThis));

    private JsonSerializerOptions WithoutThis(JsonSerializerOptions options)
    {
        var copy = new JsonSerializerOptions(options);
        // With this converter still listed, Serialize would come back to Write without end. The
        // copy can be changed even where the given options are read-only.
        copy.Converters.Remove(this);
        return copy;
    }

    private string WantedName(string jsonName)
    {
        if (!_propertyMappings.TryGetValue(jsonName, out string? mapped)) return jsonName;
        Logger.Warning($"Mapped improper field: '{jsonName}' to '{mapped}' for deserialization of type '{typeof(T).Name}'");
        return mapped;
    }

    /// <summary>
    /// An attribute name on any member beats a plain member name. Both comparisons are
    /// case-sensitive, and the first match is taken, so a derived type's member comes before its
    /// base's.
    /// </summary>
    private static TMember? Find<TMember>(List<TMember> members, string name) where TMember : MemberInfo =>
        members.Find(member => member.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name == name)
        ?? members.Find(member => member.Name == name);
}
