/*
 * Places a group's members in equal cells and reports the room they need. The number of columns
 * comes from the node's current width, and the number of lines and the height follow from it. The
 * vertical Measure and Arrange therefore need the horizontal Arrange to have run first.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>A layout group of equal cells, filled line by line from the top left.</summary>
public sealed class Grid() : LayoutGroup(Align.Top)
{
    private Vector2 _cell = new(100, 100);
    private int _columns;
    private float _rowGap = -1;

    public Vector2 Cell { get => _cell; set => Set(ref _cell, value); }

    /// <summary>0 puts as many cells into a line as fit.</summary>
    public int Columns { get => _columns; set => Set(ref _columns, value); }

    /// <summary>Room between two lines; negative for the same as between two cells.</summary>
    public float RowGap { get => _rowGap; set => Set(ref _rowGap, value); }

    public override Extent Measure(Axis axis)
    {
        int count = Members().Count;
        if (axis == Axis.Vertical) return Extent.Fixed(Length(Lines(count), Cell.Y, LineGap) + Pad.Along(axis));
        float preferred = Length(Columns > 0 ? Math.Min(Columns, count) : count, Cell.X, Gap) + Pad.Along(axis);
        // With free columns the lines can wrap, so one cell is the least: five cells of 100 with a
        // gap of 10 prefer 540 and accept 100, plus padding.
        return new Extent(Columns > 0 ? preferred : Math.Min(preferred, Cell.X + Pad.Along(axis)), preferred);
    }

    public override void Arrange(Axis axis)
    {
        var members = Members();
        if (members.Count == 0) return;
        // With fewer members than columns, Align shifts only the cells in use.
        int columns = Math.Min(ColumnsThatFit, members.Count);
        bool horizontal = axis == Axis.Horizontal;
        float used = horizontal ? Length(columns, Cell.X, Gap) : Length(Lines(members.Count), Cell.Y, LineGap);
        float room = Rect.CurrentSize[(int)axis] - Pad.Along(axis);
        float start = Pad.Before(axis) + (room - used) * Align.Share(axis);
        for (int i = 0; i < members.Count; i++)
        {
            if (horizontal) members[i].Place(axis, start + i % columns * (Cell.X + Gap), Cell.X);
            else members[i].Place(axis, start + used - Cell.Y - i / columns * (Cell.Y + LineGap), Cell.Y);
        }
    }

    private float LineGap => RowGap < 0 ? Gap : RowGap;

    /// <summary>
    /// n cells have n - 1 gaps, hence the added Gap: a width of 320 with cells of 100 and a gap of
    /// 10 gives 330 / 110 = 3. The 0.01 keeps rounding from losing a column.
    /// </summary>
    private int ColumnsThatFit =>
        Columns > 0 ? Columns : Math.Max(1, (int)((Rect.CurrentSize.X - Pad.Along(Axis.Horizontal) + Gap + 0.01f) / (Cell.X + Gap)));

    private int Lines(int count) => (count + ColumnsThatFit - 1) / ColumnsThatFit;

    private static float Length(int cells, float cell, float gap) => cells == 0 ? 0 : cells * cell + (cells - 1) * gap;
}
