using System.Text.Json;

namespace Klavern;

/// <summary>
/// A file with a backup copy, for a small record that is written once and must never be lost: it lies twice on the disk, and each copy restores the
/// other.
/// </summary>
public static class KeyFile
{
    /// <param name="create">Asked only when neither copy exists.</param>
    /// <exception cref="DamagedDataException">There is a copy, but no sound one.</exception>
    public static T LoadOrCreate<T>(string path, Func<T, bool> isSound, Func<T> create) where T : class
    {
        string[] copies = CopiesOf(path);
        T?[] found = [.. copies.Select(copy => Read(copy, isSound))];
        T record = found[0] ?? found[1] ?? (copies.Any(File.Exists) ? throw new DamagedDataException(path, "and its copy cannot be read") : create());
        foreach (string copy in copies.Where((_, index) => found[index] is null)) Write(copy, record);
        return record;
    }

    public static bool Exists(string path) => CopiesOf(path).Any(File.Exists);

    private static string[] CopiesOf(string path) => [path, path + ".copy"];

    private static T? Read<T>(string path, Func<T, bool> isSound) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(SealedJson.Unseal(File.ReadAllBytes(path))) is { } record && isSound(record) ? record : null;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static void Write<T>(string path, T record)
    {
        using (var file = File.Create(path + ".new"))
        {
            file.Write(SealedJson.Seal(JsonSerializer.SerializeToUtf8Bytes(record)));
            file.Flush(flushToDisk: true);
        }
        PrivateFiles.SetAside(path);
        File.Move(path + ".new", path);
    }
}
