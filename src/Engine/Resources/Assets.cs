namespace Klavern.Engine;

/// <summary>
/// The asset loader: everything the game loads by name. A path leads to a file below a kind's folder ("content/layouts/Prefabs/UIHud.xml" is
/// "Prefabs/UIHud") or to a function that builds the thing; callers cannot tell which. Paths are compared exactly and only ever looked up, so a name
/// that comes from a server or another player cannot reach any other file.
/// </summary>
public static class Assets
{
    private static readonly Dictionary<string, List<Source>> Index = new(StringComparer.Ordinal);
    private static readonly Dictionary<Type, Reader> Readers = [];
    private static readonly Dictionary<(Type, string), object?> Loaded = [];
    private static readonly List<(string Path, Source Source)> Built = [];
    private static readonly Dictionary<(Type, string), object?> StandIns = [];
    private static bool _isIndexed;

    private sealed record Source(string? File, Type? Type, Func<object?>? Build);
    private sealed record Reader(string[] Extensions, Func<string, object?> Read);

    static Assets()
    {
        AddReader(File.ReadAllText, ".txt", ".json", ".csv", ".xml", ".glsl", ".vert", ".frag");
        AddReader(File.ReadAllBytes);
        AddReader(LayoutFile.Read, ".xml");
        AddReader(ReadSprite, ".svg", ".jpg", ".png");
    }

    private static Sprite ReadSprite(string file)
    {
        string name = Path.GetFileNameWithoutExtension(file);
        return Path.GetExtension(file) == ".svg"
            ? new Sprite(name, Icon.Parse(File.ReadAllText(file)))
            : new Sprite(name, Texture.Open(file));
    }

    /// <summary>Teaches the index a type. Without extensions it is read from any file.</summary>
    public static void AddReader<T>(Func<string, T?> readFile, params string[] extensions) where T : class =>
        Readers[typeof(T)] = new Reader(extensions, readFile);

    /// <summary>Makes a built thing available under a path, as if it were a file.</summary>
    public static void Add<T>(string path, Func<T?> build) where T : class
    {
        var source = new Source(null, typeof(T), build);
        Built.Add((path, source));
        if (_isIndexed) AddToIndex(path, source);
    }

    /// <summary>Puts another asset in the place of what has that path, until the loop is reset; with null nothing has it. For tests.</summary>
    public static void StandIn<T>(string path, T? asset) where T : class => StandIns[(typeof(T), path)] = asset;

    public static void RemoveStandIn<T>(string path) => StandIns.Remove((typeof(T), path));

    internal static void RemoveStandIns() => StandIns.Clear();

    public static bool Exists<T>(string path) => Exists(path, typeof(T));

    public static bool Exists(string path, Type type) => StandIns.TryGetValue((type, path), out object? standIn) ? standIn != null : Find(path, type) != null;

    /// <summary>The one shared instance, or null when nothing of that type has the path.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    public static object? Load(string path, Type type)
    {
        if (StandIns.TryGetValue((type, path), out object? known) || Loaded.TryGetValue((type, path), out known)) return known;
        if (Find(path, type) is not { } source) return null;
        object? loaded = null;
        try { loaded = source.Build != null ? source.Build() : Readers[type].Read(source.File!); }
        catch (Exception e) { EngineLog.Exception(e, $"'{path}' cannot be loaded"); }
        return Loaded[(type, path)] = loaded;
    }

    /// <summary>All paths that lead to the type, in alphabetical order.</summary>
    public static IReadOnlyList<string> Paths<T>()
    {
        EnsureIndexed();
        return Index.Keys.Where(path => Exists<T>(path)).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>All files that hold the type, also where something built stands in for one, as in tests.</summary>
    public static IReadOnlyList<string> Files<T>()
    {
        EnsureIndexed();
        return Index.Values.SelectMany(sources => sources).Select(source => source.File).OfType<string>()
            .Where(file => CanRead(typeof(T), file)).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>The file behind a path, for messages and tools; null for what is built.</summary>
    public static string? FileOf<T>(string path) => Find(path, typeof(T))?.File;

    public static bool IsLoadable(Type type) => Readers.ContainsKey(type) || Built.Exists(entry => entry.Source.Type == type);

    /// <summary>Looks at the folders again and reads texts and layouts anew; what holds pictures or sound stays.</summary>
    public static void Refresh()
    {
        _isIndexed = false;
        foreach (var key in Loaded.Keys.Where(key => key.Item1 == typeof(LayoutFile) || key.Item1 == typeof(string)).ToList())
            Loaded.Remove(key);
    }

    private static Source? Find(string path, Type type)
    {
        foreach (var source in Sources(path))
        {
            if (source.Type != null ? type.IsAssignableFrom(source.Type) : CanRead(type, source.File!)) return source;
        }
        return null;
    }

    private static bool CanRead(Type type, string file) =>
        Readers.TryGetValue(type, out var reader) &&
        (reader.Extensions.Length == 0 || reader.Extensions.Contains(Path.GetExtension(file)));

    private static List<Source> Sources(string path)
    {
        EnsureIndexed();
        return Index.TryGetValue(path, out var sources) ? sources : [];
    }

    private static void EnsureIndexed()
    {
        if (_isIndexed) return;
        _isIndexed = true;
        Index.Clear();
        foreach (string kind in Directory.EnumerateDirectories(ContentFolder.Path))
            foreach (string file in Directory.EnumerateFiles(kind, "*", SearchOption.AllDirectories))
                AddToIndex(PathOf(kind, file), new Source(file, null, null));
        foreach (var (path, source) in Built) AddToIndex(path, source);
    }

    private static string PathOf(string kind, string file)
    {
        string relative = Path.GetRelativePath(kind, file).Replace('\\', '/');
        return relative[..^Path.GetExtension(relative).Length];
    }

    /// <summary>Later entries win.</summary>
    private static void AddToIndex(string path, Source source)
    {
        if (!Index.TryGetValue(path, out var sources)) Index[path] = sources = [];
        sources.Insert(0, source);
    }
}
