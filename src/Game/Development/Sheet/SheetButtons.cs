using Klavern.Engine;

namespace Klavern;

public sealed class SheetButtons : Component
{
    private int _taps;

    public Text Title = null!;

    /// <summary>Counts presses in the title, so that one sees that they arrive.</summary>
    private void CountTap() => Title.Value = $"{TextSource.Get("sheet_buttons")}: {++_taps}";
}
