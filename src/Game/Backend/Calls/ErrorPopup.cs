using Klavern.Engine;

namespace Klavern;

/// <summary>The error popups: what the player can do about a failed request.</summary>
internal static class ErrorPopup
{
    public static void Open(string? errorType, string? message, Action retry)
    {
        var tryAgain = new PopupButtonData("TRYAGAIN", retry);
        var restart = new PopupButtonData("RESTARTAPP", GameLoop.Quit, closesPopup: false);
        var support = new PopupButtonData("CUSTOMERSUPPORTBUTTON", () => BkUtils.OpenUrl(BuildSettings.Current.SupportLink), closesPopup: false);
        switch (errorType)
        {
            case ErrorTypes.Authorization or ErrorTypes.InvalidAction or ErrorTypes.InvalidRequest or ErrorTypes.MalformedRequest:
                Show(restart, support);
                break;
            case WebService.UnknownRecord:
                Show(new PopupButtonData("GOTOAPPPAGE", BkUtils.GoToAppStore));
                break;
            case ErrorTypes.Authentication or ErrorTypes.System or nameof(HttpState.TimedOut) or nameof(HttpState.ConnectionTimedOut):
                Show(tryAgain);
                break;
            case "Forbidden" when message?.Contains("Signature expired", StringComparison.Ordinal) == true:
                PopupLoader.LoadServerFailurePopup("OUTOFSYNCERROR", [restart], "May be a synchronization error, check your system clock.");
                break;
            default:
                Show(tryAgain, support);
                break;
        }

        void Show(params List<PopupButtonData> buttons)
        {
            if (BuildSettings.Current.SupportLink.Length == 0) buttons.Remove(support);
            // "Unknown" is a text about horses.
            PopupLoader.LoadServerFailurePopup(errorType is null or "Unknown" ? "" : errorType, buttons, message ?? "");
        }
    }
}
