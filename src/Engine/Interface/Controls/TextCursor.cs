using System.Numerics;

namespace Klavern.Engine;

/// <summary>The blinking cursor and the selection of an input field, drawn over its text.</summary>
internal sealed class TextCursor : Graphic
{
    private const float Width = 2, Height = 26;

    public required TextEditor Editor { get; init; }
    public required Text Label { get; init; }

    protected internal override void Paint(Painter painter)
    {
        if (Editor.Start != Editor.End)
        {
            var (from, to) = (Label.CaretAt(Editor.Start), Label.CaretAt(Editor.End));
            var (left, right) = (Math.Min(from.X, to.X), Math.Max(from.X, to.X));
            painter.Fill(new Vector2(left, from.Y - Height / 2), new Vector2(right, from.Y + Height / 2), Color.WithAlpha(0.22f));
        }
        var place = Label.CaretAt(Editor.Cursor);
        painter.Fill(place - new Vector2(Width / 2, Height / 2), place + new Vector2(Width / 2, Height / 2), Color);
    }
}
