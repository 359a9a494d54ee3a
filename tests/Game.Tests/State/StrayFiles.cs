using System.Runtime.CompilerServices;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>What tests without a <see cref="PlayerFolder"/> write, analytics above all, stays out of the developer's own game.</summary>
internal static class StrayFiles
{
    private static readonly string Folder = Path.Combine(Path.GetTempPath(), "klavern-test-" + Guid.NewGuid().ToString("N"));

    [ModuleInitializer]
    internal static void Divert()
    {
        DataFolder.Root = Folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Delete();
    }

    public static void Delete()
    {
        if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
    }
}
