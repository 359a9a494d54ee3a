using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Klavern;

/// <summary>
/// The JSON serializer settings: how every record is read, stored and sent. Keys come from the members' attributes and are also found in another
/// letter case; missing ones leave the empty value, unknown ones are ignored. All members are written, null included, but never computed ones.
/// Enumerations are numbers, except as dictionary keys. <see cref="RequiredAttribute"/> marks what must be there.
/// </summary>
public static class KlavernJson
{
    public static JsonSerializerOptions Options { get; } = MakeOptions();

    /// <summary>
    /// Settings for saves that are read, changed and written again: members that only a newer version of the game knows stay with their record.
    /// </summary>
    public static JsonSerializerOptions KeepingUnknown { get; } = new(Options)
    {
        TypeInfoResolver = Options.TypeInfoResolver!.WithAddedModifier(KeepUnknown),
    };

    private static readonly ConditionalWeakTable<object, object> Unknown = [];

    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T? Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Options);

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    private static JsonSerializerOptions MakeOptions()
    {
        var options = new JsonSerializerOptions
        {
            PropertyNameCaseInsensitive = true,
            AllowTrailingCommas = true,
            ReadCommentHandling = JsonCommentHandling.Skip,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutComputed, ApplyRequired } },
            Converters = { new UtcDateTimeConverter() },
        };
        options.MakeReadOnly();
        return options;
    }

    private static void KeepUnknown(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsValueType) return;
        var others = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), "(unknown)");
        others.IsExtensionData = true;
        others.Get = static record => Unknown.TryGetValue(record, out object? found) ? found : null;
        others.Set = static (record, found) => Unknown.AddOrUpdate(record, found!);
        type.Properties.Add(others);
    }

    private static void LeaveOutComputed(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        for (int i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is PropertyInfo property && IsComputed(property))
                type.Properties.RemoveAt(i);
    }

    /// <summary>
    /// The compiler marks the getters of stored properties; anonymous types are marked as a whole.
    /// A computed property with a key of its own is meant to be written.
    /// </summary>
    private static bool IsComputed(PropertyInfo property) =>
        property.SetMethod is null
        && !property.IsDefined(typeof(JsonPropertyNameAttribute))
        && !property.GetMethod!.IsDefined(typeof(CompilerGeneratedAttribute))
        && !property.DeclaringType!.IsDefined(typeof(CompilerGeneratedAttribute));

    private static JsonException IsNull(JsonPropertyInfo property) => new($"\"{property.Name}\" must not be null.");

    private static void ApplyRequired(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        foreach (var property in type.Properties)
        {
            if (property.AttributeProvider?.GetCustomAttributes(typeof(RequiredAttribute), true) is not [RequiredAttribute required])
                continue;
            property.IsRequired = !required.MayBeAbsent;
            if (required.MayBeNull) continue;
            if (property.Set is { } set) property.Set = (record, value) => set(record, value ?? throw IsNull(property));
            if (property.Get is { } get) property.Get = record => get(record) ?? throw IsNull(property);
        }
    }
}
