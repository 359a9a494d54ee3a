namespace Klavern.Engine;

/// <summary>
/// Builds nodes from layout files. The whole subtree stands, with every field and reference set, before the first
/// creation callback runs; callbacks run inside the call, parents first.
/// </summary>
public static class Layouts
{
    /// <summary>Raised with the path of each layout that was built: the pilot notes which views a script has opened.</summary>
    internal static event Action<string>? Built;

    /// <summary>Null, and a logged error, when there is no such layout.</summary>
    public static Node? TryInstantiate(string path, Node? parent = null)
    {
        if (Assets.Load<LayoutFile>(path) is not { } file)
        {
            EngineLog.Error($"There is no layout '{path}'.");
            return null;
        }
        Built?.Invoke(path);
        var node = new LayoutBuilder(file, Log, null).Build(file.Root, parent == null || parent.Rect != null);
        if (file.Root.Attribute("name") == null) node.Name = path[(path.LastIndexOf('/') + 1)..];
        if (parent == null) World.AddRoot(node);
        else node.SetParent(parent);
        return node;
    }

    /// <summary>A layout that the program cannot do without.</summary>
    public static Node Instantiate(string path, Node? parent = null) =>
        TryInstantiate(path, parent) ?? throw new FileNotFoundException($"There is no layout '{path}'.");

    /// <summary>The layout's component of that type, which must be there.</summary>
    public static T Instantiate<T>(string path, Node? parent = null) where T : class =>
        Instantiate(path, parent).GetComponentInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The layout '{path}' has no {typeof(T).Name}.");

    /// <summary>The layout as a template, to be built many times.</summary>
    public static Template? Template(string path) =>
        Assets.Load<LayoutFile>(path) is { } file
            ? new Template(path[(path.LastIndexOf('/') + 1)..], file, file.Root, null)
            : null;

    /// <summary>All that is wrong in all layout files. Nothing is shown and no callback runs.</summary>
    public static List<LayoutProblem> CheckAll()
    {
        var fields = new Dictionary<string, bool>();
        List<LayoutProblem> problems = [.. Assets.Files<LayoutFile>().SelectMany(file => CheckFile(file, fields))];
        // What code wants to show there never shows.
        return [.. problems, .. fields.Where(field => !field.Value).Select(field => new LayoutProblem("layouts", 0, $"none fills {field.Key}"))];
    }

    public static List<LayoutProblem> Check(string path) =>
        Assets.Load<LayoutFile>(path) is { } layout ? Check(layout, null) : [new LayoutProblem(path, 0, "there is no such layout")];

    private static List<LayoutProblem> CheckFile(string file, Dictionary<string, bool> fields)
    {
        try { return Check(LayoutFile.Read(file), fields); }
        catch (FormatException e) { return [new LayoutProblem(file, 0, e.Message)]; }
    }

    private static List<LayoutProblem> Check(LayoutFile layout, Dictionary<string, bool>? fields)
    {
        var problems = new List<LayoutProblem>();
        if (layout.Root.Descendants("Slot").Any()) return problems; // a frame is checked wherever it is used
        new LayoutBuilder(layout, problems.Add, null) { ChecksOnly = true, FieldsInUse = fields }.Build(layout.Root, isInterface: true);
        return problems;
    }

    internal static void Log(LayoutProblem problem) => EngineLog.Error(problem.ToString());
}
