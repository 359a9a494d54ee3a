using Klavern.Engine;

namespace Klavern;

/// <summary>The rating popup: five stars lead to the game's page in the store, fewer to a mail that says what is missing.</summary>
public sealed class PopupRatingPrompt : UIPopupBase
{
    public Button[] Stars = [];

    protected override void PopupStart() { }

    /// <summary>Lights up the stars as far as the one under the pointer; until it points at one, nothing is chosen.</summary>
    protected override void OnFrame()
    {
        int last = Array.FindLastIndex(Stars, star => star.IsHovered || star.IsFocused);
        foreach (var (i, star) in Stars.Index()) BkUtils.SetAlpha(star.Node.GetComponentInChildren<Image>()!, i <= last ? 1 : 0.3f);
    }

    public void OnOneToFourStarsTapped()
    {
        BkNativeUtils.Email("Klavern Turf Suggestions", "");
        ClosePopup();
    }

    public void OnFiveStarsTapped()
    {
        BkUtils.OpenUrl(BuildSettings.Current.StorePage);
        ClosePopup();
    }
}
