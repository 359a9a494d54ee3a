using Klavern.Engine;

namespace Klavern;

public sealed class SheetButtons : Component
{
    private int _taps;

    public Text Title = null!;

    /// <summary>The title shows that a press has arrived.</summary>
    private void CountTap() => Title.Value = $"{TextSource.Get("sheet_buttons")}: {++_taps}";
}
