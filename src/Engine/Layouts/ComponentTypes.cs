using System.Reflection;

namespace Klavern.Engine;

/// <summary>Finds component types by the names that layout files use, in the engine and in every assembly built on it.</summary>
internal static class ComponentTypes
{
    private static readonly Dictionary<string, Type> Known = new(StringComparer.Ordinal);
    private static readonly HashSet<Assembly> Seen = [];

    public static Type? Find(string name)
    {
        if (Known.TryGetValue(name, out var type)) return type;
        Collect();
        return Known.GetValueOrDefault(name);
    }

    private static void Collect()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies()) Collect(assembly);
    }

    /// <summary>
    /// Collects the component types of an assembly, and of those of our own that it refers to: one that no code has called yet is not loaded.
    /// </summary>
    private static void Collect(Assembly assembly)
    {
        if (assembly.IsDynamic || !Seen.Add(assembly)) return;
        var engine = typeof(Component).Assembly;
        var references = assembly.GetReferencedAssemblies();
        if (assembly != engine && !references.Any(name => name.Name == engine.GetName().Name)) return;
        foreach (var type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters) Known[type.Name] = type;
        foreach (var name in references.Where(name => name.Name!.StartsWith("Klavern.", StringComparison.Ordinal))) Collect(Assembly.Load(name));
    }
}
