using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Offers;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Openers of the popups that many screens open the same way.</summary>
public static partial class PopupLoader
{
    public static void LoadGenericPop(LocalizationKey title, LocalizationKey body, PopupButtonData button, bool hideCloseButton = false) =>
        LoadGenericPop(title, body, [button], hideCloseButton);

    public static void LoadGenericPop(LocalizationKey title, LocalizationKey body, List<PopupButtonData> buttons, bool hideCloseButton = false)
    {
        AudioManager.Instance?.PlayPopSound();
        LoadPopup(Popups.PopupGeneric, new ScreenParams
        {
            ["title"] = title,
            ["body"] = body,
            ["buttons"] = buttons,
            ["hide_close_button"] = hideCloseButton,
        });
    }

    /// <summary>A text that the player may need outside the game: the body shows it as {text}, and a button copies it.</summary>
    public static void LoadCopyPop(LocalizationKey title, LocalizationKey body, string text) =>
        LoadGenericPop(title, new LocalizationKey(body, new BkLocHash("text", text)), [new("copy", () => Clipboard.Text = text), new("OKAY")]);

    /// <param name="breedingContract">A stud's id and a number of rights, shown as a card.</param>
    public static void LoadImagePop(LocalizationKey title, LocalizationKey body, Sprite? sprite, PopupButtonData button,
        bool hideCloseButton = false, (string HorseId, int Count)? breedingContract = null)
    {
        var parameters = ImageParams(title, body, sprite, [button], hideCloseButton);
        if (breedingContract != null) parameters["breeding_contract"] = breedingContract;
        LoadPopup(Popups.PopupWithImage, parameters);
    }

    public static void LoadImagePop(LocalizationKey title, LocalizationKey body, Sprite? sprite, List<PopupButtonData> buttons, bool hideCloseButton = false) =>
        LoadPopup(Popups.PopupWithImage, ImageParams(title, body, sprite, buttons, hideCloseButton));

    /// <summary>With the card of the stud whose breeding rights the offer holds.</summary>
    public static void LoadConfirmPurchasePopup(string purchaseTitle, Action onConfirm, bool hideCloseButton = false, DisplayOffer? offer = null)
    {
        var contract = offer?.FilterAwards<BreedingContractAward>().FirstOrDefault();
        LoadImagePop("CONFIRMATION", new LocalizationKey("ConfirmPurchase", new BkLocHash("item", purchaseTitle)), IconManager.SpriteForTutorialLady(),
            new PopupButtonData("Confirm", onConfirm), hideCloseButton, contract == null ? null : (contract.HorseId, (int)contract.Count));
    }

    private static ScreenParams ImageParams(LocalizationKey title, LocalizationKey body, Sprite? sprite, List<PopupButtonData> buttons, bool hideCloseButton) =>
        new()
        {
            ["title"] = title,
            ["body"] = body,
            ["sprite"] = sprite,
            ["buttons"] = buttons,
            ["hide_close_button"] = hideCloseButton,
        };

    public static void LoadNonDismissableMessagePopup(LocalizationKey title, LocalizationKey message)
    {
        UIManager.Instance.CloseContactingAppStorePopup();
        LoadPopup(Popups.PopupGeneric, new ScreenParams
        {
            ["title"] = title,
            ["body"] = message,
            ["error"] = "",
            ["buttons"] = null,
            ["hide_close_button"] = true,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.DISAPPEAR,
        }, immediate: true);
    }

    /// <summary>Players read the text of the error type, where there is one; developers mail what is behind it.</summary>
    public static void LoadServerFailurePopup(string errorType, List<PopupButtonData> buttons, string debugMessage)
    {
        UIManager.Instance.CloseContactingAppStorePopup();
        bool isMailed = debugMessage.Length > 0 && (BkUtils.IsDebugBuild() || VantorelSDK.Instance.IsTestDevice);
        if (isMailed) BkNativeUtils.Email(errorType, debugMessage);
        LoadPopup(Popups.PopupGeneric, new ScreenParams
        {
            ["title"] = (LocalizationKey)"UHOH",
            ["body"] = (LocalizationKey)(!isMailed && BkLoc.Contains(errorType) ? errorType : "INVALID_REQUEST"),
            ["error"] = debugMessage,
            ["buttons"] = buttons,
            ["hide_close_button"] = true,
            ["network"] = true,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.DISAPPEAR,
        }, immediate: true);
    }

    public static void LoadDailyBonus(List<DailyBonusCollection> collections, BkAction? onClose, bool showInboxOnClose) =>
        LoadPopup(Popups.Popup_DailyBonus, new ScreenParams
        {
            ["hide_close_button"] = true,
            ["collections"] = collections,
            ["show_inbox_on_close"] = showInboxOnClose,
            [ScreenParamHelper.CLOSE_CALLBACK] = onClose,
        });

    public static void LoadFullScreenInfoPopup(InterstitialOffer? offer) =>
        LoadPopup(Popups.PopupFullScreenInfo, offer == null ? null : new ScreenParams { ["offer"] = offer });

    public static void LoadOptionsPopup() => LoadPopup(Popups.PopupOptions);

    public static void LoadAwardDisplayPop(uint earnedAtAmount, string icon, LocalizationKey name, int? count)
    {
        AudioManager.Instance?.PlayPopSound();
        LoadPopup(Popups.PopupAwardDisplay, new ScreenParams
        {
            ["earnedAtAmount"] = earnedAtAmount,
            ["icon"] = icon,
            ["name"] = name,
            ["count"] = count,
        });
    }

    /// <summary>The tutorial's presenter speaks; the text is typed, or stands at once.</summary>
    public static void ShowTutorialPopup(LocalizationKey text, bool typeText = true, bool useScrim = true, float yOffset = 0,
        Action? onClose = null, float scrimAlpha = DefaultScrimAlpha, bool appear = false)
    {
        string spoken = BkLoc.T(text);
        var parameters = new ScreenParams
        {
            ["y_offset"] = yOffset,
            ["use_scrim"] = useScrim,
            ["scrim_alpha"] = scrimAlpha,
            ["skip_y_move"] = appear,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.DISAPPEAR,
        };
        if (typeText) parameters["list_of_strings"] = new List<string> { spoken };
        else parameters["body_text"] = spoken;
        if (onClose != null) parameters[ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(onClose);
        LoadPopup(Popups.PopupTutorial, parameters);
    }

    /// <summary>She types one text after the other, sliding in from below.</summary>
    public static void ShowTutorialPopup(List<string> texts, bool typeText = true, bool useScrim = true)
    {
        var parameters = new ScreenParams
        {
            ["use_scrim"] = useScrim,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.SLIDE_IN_UP,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.SLIDE_OUT_DOWN,
        };
        if (typeText) parameters["list_of_strings"] = texts;
        LoadPopup(Popups.PopupTutorial, parameters);
    }
}
