namespace Klavern;

public static partial class PopupLoader
{
    /// <summary>Opens the rating prompt if it is due. True when it was; a forced one opens either way.</summary>
    public static bool CheckForRatingPrompt(bool force = false)
    {
        bool isQueued = AppRateHelper.IsAppRatingPopupQueued;
        if (!isQueued && !force) return false;
        AppRateHelper.OnAppRatingPopupShown();
        LoadPopup(Popups.PopupRatingPrompt);
        return isQueued;
    }
}
