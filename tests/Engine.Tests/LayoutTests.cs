/*
 * Checks how XML layouts become nodes and components. Add registers a text under a new path;
 * Layouts.Instantiate builds it, sets fields from attributes and node names, and connects events
 * to methods, while Layouts.Check reports problems. Bar, Signal and Board at the end are the
 * components that the XML names, so their fields and methods must match the strings in it. Dispose
 * resets the game loop after each test.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// Static because xUnit creates a new LayoutTests for every test, and each layout needs a path
    /// of its own.
    /// </summary>
    private static int _count;

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void FieldsReferencesAndEventsStandBeforeTheFirstCreationCallback()
    {
        var board = Layouts.Instantiate<Board>(Add("""
            <Node is="Board" Speed="1.5" Kind="SECOND" Names="a, b" Marks="@Left,@Right">
              <Node name="Title"/>
              <Node name="First"  is="Bar"><Node name="Fill"/></Node>
              <Node name="Second" is="Bar"><Node><Node name="Fill"/></Node></Node>
              <Node name="Left"/> <Node name="Right"/>
              <Node name="Switch" is="Signal" on-pressed="Turn(-3)" on-chosen="Choose"/>
              <Template name="Entry"><Node is="Bar"><Node name="Fill"/></Node></Template>
            </Node>
            """));

        Assert.Equal("Title, then First, Second", board.SeenAtCreation);
        Assert.Equal((1.5f, Kind.SECOND, 2), (board.Speed, board.Kind, board.Names.Count));
        Assert.Equal(["Left", "Right"], board.Marks.Select(node => node.Name));
        // Path element 1 is the bar's own name, so each Fill was found within its bar, though the
        // second lies one node deeper.
        Assert.Equal(["First", "Second"], board.Node.GetComponentsInChildren<Bar>().Select(bar => bar.Fill.ToString().Split('/')[1]));
        // A nullable field without a node stays null; for Bar.Fill, which is not nullable, the
        // checker reports a problem.
        Assert.Null(board.Absent);

        var signal = board.Node.GetComponentInChildren<Signal>()!;
        // Turn gets the -3 written in the layout, while Choose, written without brackets, gets the
        // value raised.
        signal.OnPressed.Raise();
        signal.OnChosen.Raise("oats");
        Assert.Equal((-3, "oats"), (board.Turned, board.Chosen));

        // Each copy must refer to its own Fill, and the unnamed root takes the template's name.
        var (one, two) = (board.Entry.Instantiate<Bar>(board.Node), board.Entry.Instantiate<Bar>(board.Node));
        Assert.Equal((one.Node, two.Node, "Entry"), (one.Fill.Parent, two.Fill.Parent, one.Node.Name));
    }

    [Fact]
    public void ANestedFileKeepsItsNamesAndTakesOverrides()
    {
        string bar = Add("""<Node is="Bar" Width="4"><Node name="Fill"/></Node>""");
        // On Use, Width overrides the 4 of the nested file, and Fill.active reaches a node inside
        // it. What is not mentioned stays, such as the Width of Heart.
        var node = Layouts.Instantiate(Add($"""
            <Node><Use layout="{bar}" name="Speed" Width="9" Fill.active="false"/><Use layout="{bar}" name="Heart" active="false"/></Node>
            """));

        var bars = node.GetComponentsInChildren<Bar>(includeInactive: true);
        Assert.Equal([("Speed", 9f, true), ("Heart", 4f, false)], bars.Select(found => (found.Node.Name, found.Width, found.Node.Active)));
        Assert.All(bars, found => Assert.Equal(found.Node, found.Fill.Parent));
        Assert.Equal([false, true], bars.Select(found => found.Fill.Active));
    }

    [Theory]
    [InlineData("""<Node is="Bar"/>""", "Bar.Fill needs a Node of that name")]
    [InlineData("""<Node is="Nobody"/>""", "no component 'Nobody'")]
    [InlineData("""<Node is="Signal" Colour="red"/>""", "nothing here has a field 'Colour'")]
    [InlineData("""<Node is="Signal" on-pressed="Gallop"/>""", "no component on or above this element has a method 'Gallop'")]
    [InlineData("""<Node><Use layout="Prefabs/Missing"/></Node>""", "there is no layout 'Prefabs/Missing'")]
    [InlineData("""<Node><Template name="Row"><Node is="Bar"/></Template></Node>""", "Bar.Fill needs")]
    [InlineData("""<Node at="upper-left"/>""", "'upper' is no place")]
    public void TheCheckerNamesFileAndLine(string line, string message)
    {
        string path = Add($"<Node>\n{line}\n</Node>");
        var problem = Assert.Single(Layouts.Check(path));
        Assert.Contains(message, problem.Message);
        Assert.Equal((path + ".xml", 2), (problem.File, problem.Line));
    }

    private static string Add(string xml)
    {
        string path = $"Test/{++_count}";
        Assets.Add(path, () => LayoutFile.Parse(xml, path + ".xml"));
        return path;
    }
}

public enum Kind { FIRST, SECOND }

public sealed class Bar : Component
{
    public Node Fill = null!;
    public float Width;
}

public sealed class Signal : Component
{
    public BkEvent OnPressed { get; } = new();
    public BkEvent<string> OnChosen { get; } = new();
}

public sealed class Board : Component
{
    public Node Title = null!;
    public Node? Absent;
    public Template Entry = null!;
    public List<string> Names = [];
    public Node[] Marks = [];
    /// <summary>
    /// Private fields need [Layout] to be filled; the public ones here are filled without it.
    /// </summary>
    [Layout] private Bar First = null!;
    [Layout] private Bar Second = null!;
    public float Speed;
    public Kind Kind;

    public string SeenAtCreation { get; private set; } = "";
    public int Turned { get; private set; }
    public string Chosen { get; private set; } = "";

    /// <summary>
    /// Goes through the references, so it would fail on null if they were set after creation.
    /// </summary>
    protected override void OnCreate() => SeenAtCreation = $"{Title.Name}, then {First.Node.Name}, {Second.Node.Name}";

    /// <summary>
    /// The layout calls Turn and Choose by name, from on-pressed and on-chosen, so renaming them
    /// means changing the XML too.
    /// </summary>
    private void Turn(int step) => Turned = step;
    private void Choose(string name) => Chosen = name;
}
