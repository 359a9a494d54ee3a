namespace Klavern.Engine;

/// <summary>The scene graph: the roots, searches in them, and the queue of what was destroyed.</summary>
public static class World
{
    private static readonly List<Node> Roots = [];
    private static readonly List<object> Destroyed = [];
    private static Node? _topRoot;

    public static IReadOnlyList<Node> RootNodes => Roots;

    public static void AddRoot(Node node)
    {
        node.Leave();
        Roots.Insert(Roots is [.., var last] && last == _topRoot ? Roots.Count - 1 : Roots.Count, node);
        node.EnterAsRoot();
    }

    /// <summary>This root is drawn over all others and touched before them, also over those that come later.</summary>
    public static void KeepOnTop(Node root)
    {
        if (Roots.Remove(root)) Roots.Add(_topRoot = root);
    }

    internal static void RemoveRoot(Node node) => Roots.Remove(node);

    /// <summary>The first active component of the type: scene roots by age, then depth-first.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var root in Roots)
            if (root.GetComponentInChildren<T>() is { } found) return found;
        return null;
    }

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots) root.Collect(found, includeInactive: false);
        return found;
    }

    /// <summary>The first active node of that name.</summary>
    public static Node? Find(string name) => ActiveNodes().FirstOrDefault(node => node.Name == name);

    public static List<Node> FindAllWithTag(string tag) => ActiveNodes().Where(node => node.Tag == tag).ToList();

    private static IEnumerable<Node> ActiveNodes() =>
        Roots.ToArray().SelectMany(root => root.Subtree()).Where(node => node.ActiveInHierarchy);

    /// <summary>A new scene replaces the running one, except for roots that survive.</summary>
    public static void DestroyScene()
    {
        foreach (var root in Roots.ToArray())
            if (!root.SurvivesSceneLoad) root.Destroy();
    }

    internal static void QueueDestroyed(object nodeOrComponent) => Destroyed.Add(nodeOrComponent);

    /// <summary>Runs the destroy callbacks, once each, also of what they destroy in turn.</summary>
    internal static void FlushDestroyed()
    {
        for (int i = 0; i < Destroyed.Count; i++)
        {
            if (Destroyed[i] is Node node) node.RunDestroyCallbacks();
            else ((Component)Destroyed[i]).RunDestroyed();
        }
        Destroyed.Clear();
    }

    /// <summary>Ends the run: every node is destroyed, survivors included.</summary>
    public static void DestroyAll()
    {
        foreach (var root in Roots.ToArray()) root.Destroy();
        FlushDestroyed();
    }
}
