using System.Runtime.CompilerServices;

namespace Klavern.Engine;

/// <summary>A count of what must be freed by hand, for finding leaks. Unlike the memory of the process, it is the same on every machine.</summary>
internal static class Census
{
    /// <summary>Those that are on the graphics card.</summary>
    public static int Textures, RenderTargets, Meshes;

    private static readonly ConditionalWeakTable<Texture, object?> Followed = [];

    /// <summary>Of the textures that somebody still holds, in a piloted run. One that was dropped without being freed is not among them.</summary>
    public static long TextureBytes => Followed.Sum(entry => entry.Key.Bytes);

    public static void Follow(Texture texture)
    {
        if (Lockstep.IsOn) Followed.Add(texture, null);
    }

    public static Dictionary<string, int> Take() => new()
    {
        ["textures"] = Textures,
        ["render targets"] = RenderTargets,
        ["meshes"] = Meshes,
        ["nodes"] = World.RootNodes.Sum(root => root.Subtree().Count()),
    };
}
