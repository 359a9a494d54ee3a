/*
 * Checks rows, columns, grids, fitted content and kept aspect ratios by comparing sizes and
 * positions with sums worked out by hand. Line builds a group under Root, Sized adds an entry to
 * it, and Along reads a row's result. Most tests run no frames: reading a size brings the layout
 * up to date first, so a change can be followed directly by its assertion. Y grows upwards, so
 * later entries of a column have smaller values.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class LayoutPassTests : InterfaceTest
{
    [Fact]
    public void ARowSharesSpareRoomAndShrinksToTheLeastLengths()
    {
        var row = Line<Row>(300, 50);
        row.Gap = 10;
        row.Pad = new Edges(20, 5, 0, 5);
        var one = Sized(row, preferred: 60, min: 20);
        var two = Sized(row, preferred: 40, min: 40);
        // The left pad of 20 places the first entry, and 20 + 60 + 10 for the gap places the
        // second.
        Assert.Equal([(20, 60), (90, 40)], Along(row));

        two.FlexibleWidth = 1;
        // The only flexible entry takes the spare room: 300 - 20 - 60 - 10 = 210.
        Assert.Equal([(20, 60), (90, 210)], Along(row));

        row.Rect.Width = 110;
        // 80 is left for entries that want 100. The second is already at its least width, so the
        // first gives up all 20.
        Assert.Equal([(20, 40), (70, 40)], Along(row));

        one.LeaveOut = true;
        row.Align = Align.Right;
        // Flexible, the entry would fill the row and alignment would not show. Now its 40 sits at
        // the right end: 110 - 40 = 70.
        two.FlexibleWidth = 0;
        Assert.Equal(70, Along(row)[1].Item1);
    }

    [Fact]
    public void AColumnStacksDownwardsAndContentGrowsWithIt()
    {
        var column = Line<Column>(200, 10);
        column.Pad = 16;
        column.Gap = 8;
        column.Node.AddComponent<FitContent>();
        var first = Sized(column, 0, 0, height: 30).Node;
        var second = Sized(column, 0, 0, height: 50).Node;

        Assert.Equal(16 + 30 + 8 + 50 + 16, column.Rect.Height);
        Assert.True(first.Position.Y > second.Position.Y);
        // Entries are stretched across the column, 200 - 2 * 16, although they ask for a width of
        // 0.
        Assert.Equal(168, first.Rect!.Width);

        second.SetActive(false);
        // A hidden entry loses its gap along with its height: 16 + 30 + 16.
        Assert.Equal(62, column.Rect.Height);
        second.SetActive(true);
        first.Destroy();
        Assert.Equal(82, column.Rect.Height);
    }

    [Fact]
    public void WhatAGroupLeavesOutGrowsByItself()
    {
        var inner = Line<Column>(100, 10);
        inner.Node.SetParent(Line<Column>(200, 100).Node);
        // The outer column must neither size nor place this node, so its height can come only from
        // its own FitContent.
        inner.Node.AddComponent<LayoutElement>().LeaveOut = true;
        inner.Node.AddComponent<FitContent>();
        Sized(inner, 0, 0, height: 70);
        Assert.Equal(70, inner.Rect.Height);
    }

    [Fact]
    public void ChangesFarBelowReachAllGroupsAround()
    {
        var page = Line<Column>(400, 10);
        page.Node.AddComponent<FitContent>();
        // The card has no layout component itself; changes have to pass through it to reach the
        // page.
        var card = new Node("Card", page.Node, isInterface: true);
        var inner = new Node("Inner", card, isInterface: true).AddComponent<Column>();
        (inner.Rect.AnchorMin, inner.Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        // Stretched anchors with -20 make the inner column 20 smaller than the card. Its own
        // height is 40 + 2 * 5 = 50, so card and page need 70.
        inner.Rect.SizeDelta = new Vector2(-20, -20);
        inner.Pad = 5;
        var line = Sized(inner, 0, 0, height: 40);
        Assert.Equal((70, 70, 50), (page.Rect.Height, card.Rect!.Height, inner.Rect.Height));

        line.PreferredHeight = 100;
        Assert.Equal((130, 130, 110), (page.Rect.Height, card.Rect!.Height, inner.Rect.Height));
    }

    [Fact]
    public void AGridFillsLinesFromTheTopLeftAndGrows()
    {
        var node = new Node("Grid", Root, isInterface: true);
        var grid = node.AddComponent<Grid>();
        node.AddComponent<FitContent>();
        // Exactly three columns fit: 3 * 70 + 2 * 10. The fourth cell opens a second line, which
        // makes the height 40 + 10 + 40.
        node.Rect!.Width = 230;
        (grid.Cell, grid.Gap) = (new Vector2(70, 40), 10);
        var cells = Enumerable.Range(0, 4).Select(i => new Node($"{i}", node, isInterface: true)).ToArray();

        Assert.Equal(90, node.Rect.Height);
        Assert.Equal(cells[0].Position.X, cells[3].Position.X);
        Assert.Equal(50, cells[0].Position.Y - cells[3].Position.Y);
        Assert.Equal(80, cells[1].Position.X - cells[0].Position.X);

        grid.Columns = 2;
        // With two columns the last cell moves from below the first to below the second.
        Assert.Equal(cells[1].Position.X, cells[3].Position.X);
    }

    [Fact]
    public void ReadingASizeLaysOutFirstAndATreeAtRestIsLeftAlone()
    {
        var row = Line<Row>(300, 50);
        var part = row.Node.AddComponent<Participant>();
        Sized(row, 60, 60);
        // One frame settles the layout left over from building, so the count starts from a tree at
        // rest.
        Frames(1);
        int passes = part.Passes;

        Frames(3);
        row.Node.LocalPosition = new Vector3(30, 10, 0);
        Frames(1);
        // Moving a node changes no size and must not cause a new pass.
        Assert.Equal(passes, part.Passes);

        row.Rect.Width = 200;
        Assert.Equal(200, row.Rect.Width);
        // Reading the width above ran the layout without a frame, calling Arrange once for each
        // axis.
        Assert.Equal(passes + 2, part.Passes);
    }

    /// <summary>
    /// The ratio is width to height, in a frame of 400 by 300. Fitting is limited by the width,
    /// covering by the height, and the third rule ignores the frame and halves the node's own 100.
    /// </summary>
    [Theory]
    [InlineData(AspectRule.FitParent, 400, 200)]
    [InlineData(AspectRule.CoverParent, 600, 300)]
    [InlineData(AspectRule.HeightFollowsWidth, 100, 50)]
    public void AspectIsKept(AspectRule rule, float width, float height)
    {
        var frame = Box(Root, 0, 0, 400, 300);
        var node = Box(frame, 0, 0, 100, 10);
        node.AddComponent(new KeepAspect { Ratio = 2, Rule = rule });
        Assert.Equal(new Vector2(width, height), node.Rect!.Size);
    }

    private T Line<T>(float width, float height) where T : LayoutGroup, new()
    {
        var node = new Node(typeof(T).Name, Root, isInterface: true);
        node.Rect!.Size = new Vector2(width, height);
        return node.AddComponent<T>();
    }

    /// <summary>
    /// Entries line up in the order of these calls. Tests of columns pass 0 for both widths, since
    /// only the height matters there.
    /// </summary>
    private static LayoutElement Sized(LayoutGroup group, float preferred, float min, float height = 20)
    {
        var element = new Node("Entry", group.Node, isInterface: true).AddComponent<LayoutElement>();
        (element.PreferredWidth, element.MinWidth, element.PreferredHeight) = (preferred, min, height);
        return element;
    }

    /// <summary>Left edge, seen from the row's, and width of each child.</summary>
    private static (int, int)[] Along(LayoutGroup row) => row.Node.Children
        .Select(child => ((int)MathF.Round(child.LocalPosition.X + child.Rect!.LocalMin.X - row.Rect.LocalMin.X), (int)child.Rect.Width))
        .ToArray();

    /// <summary>
    /// Sits on a group's node and counts Arrange calls, which makes layout passes visible to the
    /// test.
    /// </summary>
    private sealed class Participant : Component, IArranger
    {
        public int Passes;
        public void Arrange(Axis axis) => Passes++;
    }
}
