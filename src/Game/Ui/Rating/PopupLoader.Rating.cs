namespace Klavern;

public static partial class PopupLoader
{
    /// <summary>True when the prompt was waiting; a forced one opens either way.</summary>
    public static bool CheckForRatingPrompt(bool force = false)
    {
        bool isQueued = AppRateHelper.IsAppRatingPopupQueued;
        if (!isQueued && !force) return false;
        AppRateHelper.OnAppRatingPopupShown();
        LoadPopup(Popups.PopupRatingPrompt);
        return isQueued;
    }
}
