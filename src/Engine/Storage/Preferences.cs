using System.Text.Json;

namespace Klavern.Engine;

/// <summary>
/// A key-value store of whole numbers and texts, kept across runs in one file. A change is on the disk a second later at the latest, and a kill at
/// any moment leaves a readable store. A value of the other kind reads as the default.
/// </summary>
public static class Preferences
{
    private const double LongestDelay = 1;

    private static readonly Lock WriteLock = new();
    private static Dictionary<string, object> _values = [];
    private static string? _path;
    private static bool _isDirty;
    private static double _dirtySince;
    private static int _copies, _newestWritten;
    private static Task _writing = Task.CompletedTask;

    /// <summary>The disk is full or not to be written: tried again until it takes the values.</summary>
    private static volatile bool _isRefused;

    /// <summary>Reads the store of that folder; without a call the values live in memory only.</summary>
    public static void Open(string folder)
    {
        Directory.CreateDirectory(folder);
        _path = Path.Combine(folder, "preferences.json");
        try { _values = Read(_path) ?? []; }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e, "The preference store is held by another program and is left alone in this run");
            (_path, _values) = (null, []);
        }
        _isDirty = _isRefused = false;
    }

    /// <summary>
    /// Leaves the store as a kill would: what was being written is on the disk, later changes are not. Values live in memory only from now on. For
    /// tests.
    /// </summary>
    internal static void Close()
    {
        _path = null;
        _isDirty = false;
        _writing.Wait();
    }

    /// <summary>Presence alone can carry a meaning, whatever the value.</summary>
    public static bool Has(string key) => _values.ContainsKey(key);

    public static int GetInt(string key, int fallback = 0) => _values.GetValueOrDefault(key) is int value ? value : fallback;
    public static string GetText(string key, string fallback = "") => _values.GetValueOrDefault(key) as string ?? fallback;
    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetText(string key, string value) => Set(key, value);

    public static void Delete(string key)
    {
        if (_values.Remove(key)) MarkDirty();
    }

    public static void DeleteAll()
    {
        _values.Clear();
        MarkDirty();
    }

    /// <summary>Writes now, and returns when the values are on the disk.</summary>
    public static void Save()
    {
        if (_path == null) return;
        _writing.Wait(); // the latest change may be on its way still
        if (!_isDirty && !_isRefused) return;
        _isDirty = false;
        Write(_path, new Dictionary<string, object>(_values), ++_copies);
    }

    /// <summary>Once a frame: writes in the background what has waited long enough.</summary>
    internal static void SaveWhenDue()
    {
        if (_path == null || !_isDirty || Clock.UnscaledTime - _dirtySince < LongestDelay / 2) return;
        _isDirty = false;
        WriteInBackground(_path, new Dictionary<string, object>(_values), ++_copies);
    }

    /// <summary>A method of its own, so that frames without a change allocate no closure.</summary>
    private static void WriteInBackground(string path, Dictionary<string, object> copy, int number) =>
        _writing = Task.Run(() => Write(path, copy, number));

    private static void Set(string key, object value)
    {
        if (_values.TryGetValue(key, out var old) && old.Equals(value)) return;
        _values[key] = value;
        MarkDirty();
    }

    private static void MarkDirty()
    {
        if (_isDirty) return;
        _isDirty = true;
        _dirtySince = Clock.UnscaledTime;
    }

    /// <summary>Writes the store to disk. A copy that a busy machine got round to only now must not replace a newer one.</summary>
    private static void Write(string path, Dictionary<string, object> values, int number)
    {
        lock (WriteLock)
        {
            if (number < _newestWritten) return;
            _newestWritten = number;
            try
            {
                DataFolder.Replace(path, SealedJson.Seal(ToJson(values)));
                _isRefused = false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (!_isRefused) EngineLog.Exception(e, "preferences");
                _isRefused = true;
                MainThread.Post(MarkDirty);
            }
        }
    }

    /// <summary>Long texts go in pieces: for a whole one the writer borrows megabytes, which each worker thread then keeps.</summary>
    private static byte[] ToJson(Dictionary<string, object> values)
    {
        const int Piece = 4096;
        using var stream = new MemoryStream();
        using var json = new Utf8JsonWriter(stream);
        json.WriteStartObject();
        foreach (var (key, value) in values)
        {
            json.WritePropertyName(key);
            if (value is not string text) json.WriteNumberValue((int)value);
            else
                for (int at = 0; at <= text.Length; at += Piece)
                {
                    json.WriteStringValueSegment(text.AsSpan(at, Math.Min(Piece, text.Length - at)), isFinalSegment: at + Piece > text.Length);
                    json.Flush();
                }
        }
        json.WriteEndObject();
        json.Flush();
        return stream.ToArray();
    }

    private static Dictionary<string, object>? Read(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            using var document = JsonDocument.Parse(SealedJson.Unseal(File.ReadAllBytes(path)));
            var values = new Dictionary<string, object>();
            foreach (var entry in document.RootElement.EnumerateObject())
                values[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number ? entry.Value.GetInt32() : entry.Value.GetString()!;
            return values;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException or FormatException or InvalidOperationException)
        {
            EngineLog.Exception(e, "The preference store is unreadable: it is set aside and starts anew");
            PrivateFiles.SetAside(path);
            return null;
        }
    }
}
