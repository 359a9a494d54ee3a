using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>The second, coarser analytics sink: starts, tutorial steps and levels, one a line in "standard-events.log" of the data folder.</summary>
internal static class StandardEvents
{
    private const long LargestLog = 1024 * 1024;

    public static void Send(string name, object? parameters = null)
    {
        string path = DataFolder.PathOf("standard-events.log");
        if (new FileInfo(path) is { Exists: true, Length: > LargestLog }) File.Move(path, path + ".old", overwrite: true);
        File.AppendAllText(path, JsonSerializer.Serialize(new { time = BkDateTime.Now.ToString(), name, parameters }) + "\n");
    }
}
