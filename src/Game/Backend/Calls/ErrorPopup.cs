using Klavern.Engine;

namespace Klavern;

/// <summary>The error popups: what the player can do about a failed request. Each of them leads back to the game, whatever the server says.</summary>
internal static class ErrorPopup
{
    public static void Open(string? errorType, string? message, Action retry)
    {
        var tryAgain = new PopupButtonData("TRYAGAIN", retry);
        var restart = new PopupButtonData("RESTARTAPP", GameLoop.Quit, closesPopup: false);
        var wayBack = HasHome ? new PopupButtonData("TOTHESTABLE", GoHome) { IsWayOut = true } : tryAgain;
        var support = new PopupButtonData("CUSTOMERSUPPORTBUTTON", AskSupport, closesPopup: false);
        switch (errorType)
        {
            case ErrorTypes.Authorization or ErrorTypes.InvalidAction or ErrorTypes.InvalidRequest or ErrorTypes.MalformedRequest:
                Show(wayBack, restart, support);
                break;
            case WebService.UnknownRecord:
                Show(new PopupButtonData("GOTOAPPPAGE", BkUtils.GoToAppStore), wayBack);
                break;
            case ErrorTypes.Authentication or ErrorTypes.System or nameof(HttpState.TimedOut) or nameof(HttpState.ConnectionTimedOut):
                Show(tryAgain, wayBack);
                break;
            case "Forbidden" when message?.Contains("Signature expired", StringComparison.Ordinal) == true:
                PopupLoader.LoadServerFailurePopup("OUTOFSYNCERROR", [restart, wayBack], "May be a synchronization error, check your system clock.");
                break;
            default:
                Show(tryAgain, wayBack, support);
                break;
        }

        void Show(params List<PopupButtonData> buttons)
        {
            if (BuildSettings.Current is { SupportLink: "", SupportMail: "" }) buttons.Remove(support);
            // "Unknown" is a text about horses.
            PopupLoader.LoadServerFailurePopup(errorType is null or "Unknown" ? "" : errorType, [.. buttons.Distinct()], message ?? "");
        }
    }

    /// <summary>Opens the support page, or a mail to support where the build has no page.</summary>
    private static void AskSupport()
    {
        if (BuildSettings.Current.SupportLink is { Length: > 0 } page) BkUtils.OpenUrl(page);
        else UIUtils.LoadCustomerSupportEmail();
    }

    /// <summary>Whether there is a barn to go back to: during the start there is none.</summary>
    private static bool HasHome => Barn3DHelper.Instance != null;

    /// <summary>
    /// Closes all views and the race and opens the main menu: the view that sent the request may wait for its answer for ever. When only the reply was lost,
    /// the server's next one brings what has changed.
    /// </summary>
    private static void GoHome()
    {
        PopupLoader.CloseAllPopups();
        PopupLoader.CloseAllOverlayPopups();
        // A race that was still loading would have uncovered the picture at its end.
        RacetrackManager.Instance.Cleanup();
        UIManager.Instance.HideLoadingScreen();
        LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining: false, isOvercast: false);
        UIUtils.ReturnToMainMenu();
        Game.RefreshOnlineStateSilently();
    }
}
