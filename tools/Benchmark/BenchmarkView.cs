using System.Globalization;
using System.Numerics;
using Klavern.Engine;

/// <summary>A long list as the game has them: rows of a panel, an icon, a name and two numbers.</summary>
internal sealed class BenchmarkView
{
    private const int NodesPerRow = 5, Columns = 2;
    private static readonly string[] Icons = ["cash", "horseshoes", "race", "heart", "trophy-gold"];
    private readonly Node _list;
    private readonly Text _number;
    private int _frame;

    private BenchmarkView(Node list, Text number) => (_list, _number) = (list, number);

    public static BenchmarkView Build(int nodes)
    {
        var root = new Node("Root", isInterface: true);
        root.Rect!.Size = Canvas.Size;
        var page = Add<Panel>(root, Vector2.Zero, Canvas.Size);
        page.Style = "flat";
        var list = Add<Panel>(page.Node, Vector2.Zero, Canvas.Size).Node;

        int rows = (nodes - 3) / NodesPerRow / Columns;
        var size = new Vector2(Canvas.Size.X / Columns - 12, Canvas.Size.Y / rows - 2);
        Text? number = null;
        for (int i = 0; i < rows * Columns; i++)
        {
            var place = new Vector2((i % Columns - 0.5f) * Canvas.Size.X / Columns, Canvas.Size.Y / 2 - (i / Columns + 0.5f) * Canvas.Size.Y / rows);
            number = AddRow(list, place, size, i);
        }
        return new BenchmarkView(list, number!);
    }

    public void RunNumber() => _number.Value = (1000 + ++_frame).ToString(CultureInfo.InvariantCulture);

    public void Move() => _list.Rect!.AnchoredPosition = new Vector2(0, ++_frame % 40);

    private static Text AddRow(Node list, Vector2 place, Vector2 size, int index)
    {
        var row = Add<Panel>(list, place, size);
        row.Style = "paper-card";
        string icon = Icons[index % Icons.Length];
        Add<Image>(row.Node, new Vector2(-size.X / 2 + 16, 0), new Vector2(18, 18)).Sprite =
            new Sprite(icon, Icon.Parse(File.ReadAllText(ContentFolder.File($"icons/{icon}.svg"))));
        AddText(row.Node, $"Copper Lantern {index}", -20, TextAlign.Left);
        AddText(row.Node, "1:24.36", 40, TextAlign.Right);
        return AddText(row.Node, "1000", 100, TextAlign.Right);
    }

    private static Text AddText(Node row, string value, float x, TextAlign align)
    {
        var text = Add<Text>(row, new Vector2(x, 0), new Vector2(align == TextAlign.Left ? 200 : 80, 20));
        (text.Style, text.Value, text.Align) = ("small", value, align);
        return text;
    }

    private static T Add<T>(Node parent, Vector2 place, Vector2 size) where T : Component, new()
    {
        var node = new Node(typeof(T).Name, parent, isInterface: true);
        node.Rect!.Size = size;
        node.Rect.AnchoredPosition = place;
        return node.AddComponent<T>();
    }
}
