namespace Klavern;

/// <summary>One button of a popup; its label stands in the language that was current when it was made.</summary>
public sealed record PopupButtonData(LocalizedString LabelText, Action? ButtonAction, bool ShouldClosePopup)
{
    public PopupButtonData(LocalizationKey label, Action? action = null, bool closesPopup = true) : this(BkLoc.T(label), action, closesPopup) { }

    /// <summary>Whether the back key presses this button.</summary>
    public bool IsWayOut { get; init; }

    /// <summary>Whether what the button does cannot be undone: it is red, and no key presses it.</summary>
    public bool IsFinal { get; init; }
}
