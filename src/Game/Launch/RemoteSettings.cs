using Klavern.Engine;

namespace Klavern;

/// <summary>Remote settings: texts that can be changed in a released game. Here they are settings of the installation.</summary>
[KeptAcrossTests]
public static class RemoteSettings
{
    private static readonly Dictionary<string, string> Values = [];

    public static BkEvent Updated = new();

    public static string Get(string key) => Values.GetValueOrDefault(key, "");
    public static void Set(string key, string value) => Values[key] = value;

    /// <summary>Raises <see cref="Updated"/> with the next frame, as an answer from a server would.</summary>
    public static void Fetch() => MainThread.Post(Updated.Raise);
}
