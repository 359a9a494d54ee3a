using Klavern.Engine;

namespace Klavern;

/// <summary>Texts that can be changed while the game is with its players. Here they are settings of the installation.</summary>
[KeptAcrossTests]
public static class RemoteSettings
{
    private static readonly Dictionary<string, string> Values = [];

    public static BkEvent Updated = new();

    public static string Get(string key) => Values.GetValueOrDefault(key, "");
    public static void Set(string key, string value) => Values[key] = value;

    /// <summary>The answer comes with the next frame.</summary>
    public static void Fetch() => MainThread.Post(Updated.Raise);
}
