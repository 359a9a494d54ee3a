using System.Reflection;
using Klavern.Engine;

namespace Klavern;

/// <summary>The cache folders of models and sounds that are made once, each named after a hash of the code that makes them.</summary>
internal static class Caches
{
    /// <param name="name">As listed, with its sources, in Caches.targets.</param>
    public static string FolderOf(string name)
    {
        var hash = typeof(Caches).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().FirstOrDefault(entry => entry.Key == "cache:" + name);
        return CacheFolders.Use(MadeFiles.PathOf("made", name), hash?.Value ?? throw new ArgumentException($"Caches.targets lists no cache \"{name}\"."));
    }
}
