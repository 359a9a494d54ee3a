/*
 * Fills the scroll view with one entry per flag on the first Show; later calls just switch the
 * node on and off, so the entries are kept.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The flag picker: all countries' flags to choose from.</summary>
public sealed class FlagSelectionPane : Component
{
    public Template FlagSelectorTemplate = null!;
    public Node ScrollViewParent = null!;

    private bool _isFilled;

    public void Show()
    {
        Node.SetActive(true);
        if (_isFilled) return;
        _isFilled = true;
        var flags = GameData.GetFlagSprites();
        // Names that have no sprite get no entry.
        foreach (string country in flags.Names)
            if (flags[country] is { } flag) FlagSelectorTemplate.Instantiate<FlagIconSelector>(ScrollViewParent).SetData(flag);
    }

    public void Hide() => Node.SetActive(false);
}
