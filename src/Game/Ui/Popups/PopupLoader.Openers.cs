using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Offers;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Openers of the popups that many screens open the same way.</summary>
public static partial class PopupLoader
{
    public static void LoadGenericPop(LocalizationKey title, LocalizationKey body, PopupButtonData button, bool hideCloseButton = false) =>
        LoadGenericPop(title, body, [OnlyWayOn(button, hideCloseButton)], hideCloseButton);

    public static void LoadGenericPop(LocalizationKey title, LocalizationKey body, List<PopupButtonData> buttons, bool hideCloseButton = false)
    {
        AudioManager.Instance?.PlayPopSound();
        PopupGeneric.Open(title, body, buttons, hideCloseButton);
    }

    /// <summary>Shows a text that the player may need outside the game: the body has it as {text}, and a button copies it.</summary>
    public static void LoadCopyPop(LocalizationKey title, LocalizationKey body, string text) =>
        LoadGenericPop(title, new LocalizationKey(body, new BkLocHash("text", text)), [new("copy", () => Clipboard.Text = text), new("OKAY")]);

    public static void LoadImagePop(LocalizationKey title, LocalizationKey body, Sprite? sprite, PopupButtonData button, bool hideCloseButton = false) =>
        LoadImagePop(title, body, sprite, [OnlyWayOn(button, hideCloseButton)], hideCloseButton);

    public static void LoadImagePop(LocalizationKey title, LocalizationKey body, Sprite? sprite, List<PopupButtonData> buttons, bool hideCloseButton = false) =>
        PopupWithImage.Open(title, body, sprite, buttons, hideCloseButton);

    /// <summary>Lets the back key press the button of a notice that has no close button.</summary>
    private static PopupButtonData OnlyWayOn(PopupButtonData button, bool isAlone) => button with { IsWayOut = isAlone && button.ShouldClosePopup };

    /// <param name="offer">With the card of the stud whose breeding rights it holds.</param>
    /// <param name="price">Without one, the offer's.</param>
    public static void LoadConfirmPurchasePopup(string purchaseTitle, Action onConfirm, bool hideCloseButton = false, DisplayOffer? offer = null,
        VirtualCurrencyBundle? price = null)
    {
        var contract = offer?.FilterAwards<BreedingContractAward>().FirstOrDefault();
        string cost = UIUtils.VirtualCurrencyString(price ?? offer?.VcPrice ?? new());
        var names = new BkLocHash("item", purchaseTitle, "price", cost);
        var question = new LocalizationKey(cost.Length > 0 ? "ConfirmPurchaseForPrice" : "ConfirmPurchase", names);
        PopupWithImage.Open("purchaseTitle", question, IconManager.SpriteForTutorialLady(),
            [new PopupButtonData("Confirm", onConfirm)], hideCloseButton, contract == null ? null : (contract.HorseId, (int)contract.Count));
    }

    public static void LoadNonDismissableMessagePopup(LocalizationKey title, LocalizationKey message)
    {
        UIManager.Instance.CloseContactingAppStorePopup();
        PopupGeneric.OpenImmediately(title, message, [], debugMessage: "", isFailure: false);
    }

    /// <summary>Tells of a failed request by the text of its error type, if there is one. In a developer's build a mail with the details opens, too.</summary>
    public static void LoadServerFailurePopup(string errorType, List<PopupButtonData> buttons, string debugMessage)
    {
        UIManager.Instance.CloseContactingAppStorePopup();
        bool isMailed = debugMessage.Length > 0 && (BkUtils.IsDebugBuild() || VantorelSDK.Instance.IsTestDevice);
        if (isMailed) BkNativeUtils.Email(errorType, debugMessage);
        string body = !isMailed && BkLoc.Contains(errorType) ? errorType : "INVALID_REQUEST";
        PopupGeneric.OpenImmediately("UHOH", body, buttons, BkUtils.IsDebugBuild() ? debugMessage : "", isFailure: true);
    }

    public static void LoadFullScreenInfoPopup(InterstitialOffer? offer) => PopupFullScreenInfo.Open(offer);

    public static void LoadOptionsPopup() => LoadPopup(Popups.PopupOptions);

    public static void LoadAwardDisplayPop(uint earnedAtAmount, string icon, LocalizationKey name, int? count)
    {
        AudioManager.Instance?.PlayPopSound();
        PopupAwardDisplay.Open(earnedAtAmount, icon, name, count);
    }

    /// <summary>Lets the tutorial's presenter speak; the text is typed, or stands at once.</summary>
    public static void ShowTutorialPopup(LocalizationKey text, bool typeText = true, bool useScrim = true, float yOffset = 0,
        Action? onClose = null, float scrimAlpha = DefaultScrimAlpha, bool appear = false) =>
        PopupTutorial.Open(BkLoc.T(text), typeText, useScrim, yOffset, onClose, scrimAlpha, appear);

    /// <summary>Lets the tutorial's presenter slide in from below and type one text after the other.</summary>
    public static void ShowTutorialPopup(List<string> texts, bool typeText = true, bool useScrim = true) =>
        PopupTutorial.Open(typeText ? texts : [], useScrim);
}
