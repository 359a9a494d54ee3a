namespace Klavern.Engine;

/// <summary>A count of what must be freed by hand, for finding leaks. Unlike the memory of the process, it is the same on every machine.</summary>
internal static class Census
{
    /// <summary>Those that are on the graphics card.</summary>
    public static int Textures, RenderTargets, Meshes;

    public static Dictionary<string, int> Take() => new()
    {
        ["textures"] = Textures,
        ["render targets"] = RenderTargets,
        ["meshes"] = Meshes,
        ["nodes"] = World.RootNodes.Sum(root => root.Subtree().Count()),
    };
}
