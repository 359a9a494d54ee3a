using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// An immediate-mode interface for development menus: whoever subscribes to <see cref="Pass"/> says in each frame what there is. Lengths are canvas
/// units from the top left. It lies above everything, so no input lock holds it back.
/// </summary>
public static class ImmediateGui
{
    private static readonly List<Entry> Entries = [];
    private static readonly Stack<Vector2> Groups = new();
    private static Node? _root;
    private static int _used;

    public static event Action? Pass;

    /// <summary>Places count from the group's corner until it ends.</summary>
    public static void BeginGroup(float x, float y) => Groups.Push(Corner + new Vector2(x, y));

    public static void EndGroup() => Groups.Pop();

    /// <summary>The title takes 20 units at the upper edge.</summary>
    public static void Box(float x, float y, float width, float height, string title) =>
        Next(x, y, width, height, title, "ink", VerticalAlign.Top).TextStyle = "small";

    /// <summary>The style is one of the theme's text roles.</summary>
    public static void Label(float x, float y, float width, float height, string text, string style = "body") =>
        Next(x, y, width, height, text, null, VerticalAlign.Top).TextStyle = style;

    public static void Picture(float x, float y, float width, float height, Texture texture) =>
        Next(x, y, width, height, "", null, VerticalAlign.Top).Texture = texture;

    /// <summary>True in the frame after it was clicked.</summary>
    public static bool Button(float x, float y, float width, float height, string label)
    {
        var entry = Next(x, y, width, height, label, "on-ink", VerticalAlign.Middle);
        bool wasClicked = entry.WasClicked;
        entry.WasClicked = false;
        return wasClicked;
    }

    internal static void RunPass()
    {
        if (Pass == null && _root == null) return;
        if (_root is not { IsAlive: true }) MakeRoot();
        if (Pass != null && World.RootNodes[^1] != _root) World.AddRoot(_root!);
        _used = 0;
        Groups.Clear();
        Pass?.Invoke();
        for (int i = _used; i < Entries.Count; i++) Entries[i].Node.SetActive(false);
    }

    private static Vector2 Corner => Groups.TryPeek(out var corner) ? corner : Vector2.Zero;

    private static void MakeRoot()
    {
        Entries.Clear();
        _root = new Node("ImmediateGui", isInterface: true);
        _root.Rect!.Size = Canvas.Size;
        _root.KeepAcrossScenes();
    }

    private static Entry Next(float x, float y, float width, float height, string text, string? style, VerticalAlign align)
    {
        if (_used == Entries.Count) Entries.Add(new Entry(_root!));
        var entry = Entries[_used++];
        var place = Corner + new Vector2(x, y);
        entry.Show(new Vector2(place.X, -place.Y), new Vector2(width, height), text, style, align);
        return entry;
    }

    /// <summary>One line of the last pass, kept so that a menu at rest costs nothing.</summary>
    private sealed class Entry
    {
        private readonly Panel _panel;
        private readonly Button _button;
        private readonly Text _text;
        private readonly RawImage _picture;

        public Entry(Node root)
        {
            Node = new Node("Entry", root, isInterface: true);
            Node.Rect!.AnchorMin = Node.Rect.AnchorMax = Node.Rect.Pivot = new Vector2(0, 1);
            _panel = Node.AddComponent<Panel>();
            _picture = Node.AddComponent<RawImage>();
            _button = Node.AddComponent<Button>();
            _button.OnClick += () => WasClicked = true;
            var label = new Node("Label", Node, isInterface: true);
            label.Rect!.Hang(Vector2.Zero, Vector2.One);
            label.Rect.SizeDelta = new Vector2(-16, 0);
            _text = label.AddComponent<Text>();
            (_text.Align, _text.ReadsMarks, _text.TakesTouches) = (TextAlign.Center, false, false);
        }

        public Node Node { get; }
        public bool WasClicked { get; set; }
        public string TextStyle { set => _text.Style = value; }
        public Texture Texture { set => _picture.Texture = value; }

        public void Show(Vector2 place, Vector2 size, string text, string? style, VerticalAlign align)
        {
            Node.SetActive(true);
            (Node.Rect!.AnchoredPosition, Node.Rect.SizeDelta) = (place, size);
            _panel.Enabled = style != null;
            if (style != null) _panel.Style = style;
            _button.Enabled = style == "on-ink";
            (_text.Value, _text.VerticalAlign, _text.Style) = (text, align, "body");
            _picture.Texture = null;
        }
    }
}
