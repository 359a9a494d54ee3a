using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Klavern.Engine;

/// <summary>Parses the text of an attribute into a field's value; always in the invariant culture.</summary>
internal static class LayoutValues
{
    /// <exception cref="FormatException">The text does not fit; the message says what would.</exception>
    public static object? Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return Flag(text);
        if (type.IsEnum) return EnumMember(text, type);
        if (type == typeof(Vector2)) return Pair(text);
        if (type == typeof(Vector3)) return Triple(text);
        if (type == typeof(Quaternion)) return Angles.FromEuler(Triple(text));
        if (type == typeof(Color)) return ThemeColor(text);
        if (type == typeof(Template)) return Layouts.Template(text) ?? throw new FormatException($"there is no layout '{text}'");
        if (ElementType(type) is { } element) return Sequence(Entries(text).Select(part => Parse(part, element)).ToList(), type, element);
        if (type.IsPrimitive || type == typeof(decimal)) return Number(text, type);
        if (Assets.IsLoadable(type))
            return Assets.Load(text, type) ?? throw new FormatException($"there is no {type.Name} '{text}'");
        if (type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) is { } parse) return Call(parse, text);
        throw new FormatException($"a {type.Name} cannot be written in a layout");
    }

    private static string[] Entries(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public static float Float(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"'{text}' is no number");

    public static float[] Floats(string text) => text.Split(',').Select(part => Float(part.Trim())).ToArray();

    /// <summary>The type of the entries of an array or list; null for everything else.</summary>
    public static Type? ElementType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && type.IsAssignableTo(typeof(IList)) ? type.GetGenericArguments()[0] : null;
    }

    public static object Sequence(IReadOnlyCollection<object?> entries, Type type, Type element)
    {
        var array = Array.CreateInstance(element, entries.Count);
        int i = 0;
        foreach (object? entry in entries) array.SetValue(entry, i++);
        return type.IsArray ? array : Activator.CreateInstance(type, array)!;
    }

    private static bool Flag(string text) =>
        bool.TryParse(text, out bool value) ? value : throw new FormatException($"'{text}' is neither true nor false");

    /// <summary>"#rrggbb", "#rrggbbaa" or a name of the theme.</summary>
    private static Color ThemeColor(string text)
    {
        try { return Theme.Current.Color(text); }
        catch (KeyNotFoundException) { throw new FormatException($"'{text}' is no colour"); }
    }

    private static object EnumMember(string text, Type type) =>
        Enum.TryParse(type, text.Replace("-", ""), ignoreCase: true, out object? value) && !char.IsDigit(text[0])
            ? value
            : throw new FormatException($"'{text}' is no {type.Name}: {string.Join(", ", Enum.GetNames(type).Take(20))}");

    private static object Number(string text, Type type)
    {
        try { return Convert.ChangeType(text, type, CultureInfo.InvariantCulture); }
        catch (Exception e) when (e is FormatException or OverflowException) { throw new FormatException($"'{text}' is no number that fits"); }
    }

    private static Vector2 Pair(string text) => Floats(text) switch
    {
        [var both] => new Vector2(both),
        [var x, var y] => new Vector2(x, y),
        _ => throw new FormatException($"'{text}' is not \"x,y\""),
    };

    private static Vector3 Triple(string text) => Floats(text) switch
    {
        [var all] => new Vector3(all),
        [var x, var y] => new Vector3(x, y, 0),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw new FormatException($"'{text}' is not \"x,y,z\""),
    };

    private static object? Call(MethodInfo parse, string text)
    {
        try { return parse.Invoke(null, [text]); }
        catch (TargetInvocationException e) { throw new FormatException(e.InnerException!.Message); }
    }
}
