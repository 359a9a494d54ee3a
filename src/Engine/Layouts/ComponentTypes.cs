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
        string engine = typeof(Component).Assembly.GetName().Name!;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (Seen.Contains(assembly) || assembly.IsDynamic) continue;
            Seen.Add(assembly);
            if (assembly != typeof(Component).Assembly && !assembly.GetReferencedAssemblies().Any(name => name.Name == engine)) continue;
            foreach (var type in assembly.GetTypes())
                if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.ContainsGenericParameters) Known[type.Name] = type;
        }
    }
}
