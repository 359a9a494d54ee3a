using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Klavern.Engine;

namespace Klavern.Library;

/// <summary>A file cache for texts in the data folder. A hash tells a damaged file, and a new version of the game starts without it.</summary>
public static class TextAssetCache
{
    private const string VersionPreference = "CurrentVersion";

    private static readonly EngineLogger Log = new(nameof(TextAssetCache));

    private sealed record CachedTextEnvelope(
        [property: JsonPropertyName("text")] string? Text,
        [property: JsonPropertyName("hash")] string? Hash,
        [property: JsonPropertyName("date")] string? Date,
        [property: JsonPropertyName("version")] string? Version);

    /// <summary>The cached text, or null when there is none that can be trusted.</summary>
    public static string? Read(string fileName)
    {
        if (Preferences.GetText(VersionPreference) != CurrentBundleVersion.Version)
        {
            Log.Info("NEW VERSION: Deleting cache: " + fileName);
            Delete(fileName);
            Preferences.SetText(VersionPreference, CurrentBundleVersion.Version);
            return null;
        }
        string path = DataFolder.PathOf(fileName);
        if (!File.Exists(path)) return null;

        Log.Info("Loading file! " + path);
        if (Parse(File.ReadAllText(path)) is not { Text: { } text, Date: { } date } envelope)
        {
            Log.Error("Failed to deserialize cached data object");
            return null;
        }
        if (envelope.Hash != ComputeHash(text, date))
        {
            Log.Error("Unexpected hash. Not going to use locally cached data.");
            return null;
        }
        Log.Info("Hash matches, using cached data!");
        return text;
    }

    public static void Write(string text, string fileName)
    {
        string path = DataFolder.PathOf(fileName), date = Clock.UtcNow().ToLocalTime().ToString(CultureInfo.InvariantCulture);
        Log.Info("Caching data to " + path);
        DataFolder.Replace(path, Encoding.UTF8.GetBytes(KlavernJson.Write(new CachedTextEnvelope(text, ComputeHash(text, date), date, "1")) + "\n"));
    }

    public static void Delete(string fileName) => File.Delete(DataFolder.PathOf(fileName));

    public static string ComputeHash(string text, string date) =>
        Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(FormattableString.Invariant($"{text}{text.Length}{date}{date.Length}"))));

    private static CachedTextEnvelope? Parse(string json)
    {
        try { return KlavernJson.Read<CachedTextEnvelope>(json); }
        catch (JsonException) { return null; }
    }
}
