using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Klavern.Tests;

/// <summary>
/// Puts the game's statics back as a new process finds them. Values, events and collections that begin empty need no help;
/// a type with anything else has a <c>static void Reset()</c>, which runs afterwards.
/// </summary>
internal static class Statics
{
    private const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Type[] Types = [.. typeof(User).Assembly.GetTypes().Where(IsReset).OrderBy(type => type.FullName, StringComparer.Ordinal)];

    private static readonly (FieldInfo Field, Action? PutBack)[] Fields =
        [.. Types.SelectMany(type => type.GetFields(Own)).Where(IsMutable).Select(field => (field, WayBack(field)))];

    /// <summary>What would carry over from one test to the next.</summary>
    public static IEnumerable<string> WithoutReset => Fields
        .Where(entry => entry.PutBack == null && !entry.Field.IsInitOnly && ResetOf(entry.Field.DeclaringType!) == null)
        .Select(entry => $"{entry.Field.DeclaringType!.Name}.{entry.Field.Name}");

    /// <summary>The first values are noted before any test can have changed them, whichever runs first.</summary>
    [ModuleInitializer]
    internal static void NoteFirstValues() => RuntimeHelpers.RunClassConstructor(typeof(Statics).TypeHandle);

    public static void Reset()
    {
        foreach (var (_, putBack) in Fields) putBack?.Invoke();
        foreach (var type in Types) ResetOf(type)?.Invoke(null, null);
    }

    private static bool IsReset(Type type) =>
        !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)) && !type.IsDefined(typeof(KeptAcrossTestsAttribute))
        && (type.DeclaringType == null || IsReset(type.DeclaringType));

    private static bool IsMutable(FieldInfo field) => !field.IsLiteral && (!field.IsInitOnly || IsCollection(field.FieldType));

    private static bool IsCollection(Type type) =>
        type is { IsGenericType: true, IsClass: true } && type.IsAssignableTo(typeof(IEnumerable)) && ClearOf(type) != null;

    private static Action? WayBack(FieldInfo field)
    {
        object? first = field.GetValue(null);
        if (first != null && IsCollection(first.GetType()))
        {
            if (((IEnumerable)first).Cast<object>().Any()) return null;
            return () =>
            {
                ClearOf(first.GetType())!.Invoke(first, null);
                if (!field.IsInitOnly) field.SetValue(null, first);
            };
        }
        if (field.IsInitOnly) return null;
        if (field.FieldType.Name.StartsWith(nameof(BkEvent), StringComparison.Ordinal))
            return () => field.SetValue(null, Activator.CreateInstance(field.FieldType));
        return first is null or ValueType or string or Delegate or CultureInfo or BkDateTime or Task or Array { Length: 0 }
            ? () => field.SetValue(null, first)
            : null;
    }

    private static MethodInfo? ClearOf(Type type) => type.GetMethod("Clear", Type.EmptyTypes);
    private static MethodInfo? ResetOf(Type type) => type.GetMethod("Reset", Own, Type.EmptyTypes);
}
