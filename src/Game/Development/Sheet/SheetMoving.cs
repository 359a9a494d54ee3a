using Klavern.Engine;

namespace Klavern;

public sealed class SheetMoving : Component
{
    private const int ListLength = 30;

    public Typewriter Typed = null!;
    public Node Rows = null!;
    public Template RowTemplate = null!;

    protected override void OnFirstFrame()
    {
        TypeAgain();
        for (int i = 1; i <= ListLength; i++)
        {
            var row = RowTemplate.Instantiate(Rows);
            row.Name = $"Row{i}";
            Entrance.OfRow(row, i - 1);
            foreach (var text in row.GetComponentsInChildren<Text>())
                text.Value = text.Node.Name switch { "Place" => $"{i}", "Title" => $"Horse {i}", _ => "" };
        }
    }

    /// <summary>A tap while it types shows the whole text.</summary>
    private void TypeAgain()
    {
        if (Typed.IsTyping) Typed.Skip();
        else Typed.Type(TextSource.Get("sheet_typed"));
    }
}
