/*
 * Supplies sample popups, toasts and the waiting lock as named actions. Gallery finds the class by
 * reflection, creates it and merges its Views with those of the other pages, so nothing registers
 * it by hand. Most entries call PopupLoader or the inherited Manager directly and leave nothing
 * with Gallery.Replace.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The questions, notices and toasts that all features share.</summary>
internal sealed class MessagesGallery : GalleryPage
{
    /// <summary>
    /// Gallery.Pages sorts by this text in ordinal order, which puts "Messages" after "For
    /// developers" and before "Parts of screens".
    /// </summary>
    public override string Title => "Messages";

    /// <summary>
    /// Builds a new dictionary at each read; the actions run only when a view is shown, so texts
    /// are looked up then. A key must not occur on another page: Gallery.Show merges the pages with
    /// ToDictionary, which throws on a duplicate, and then no view would open. An entry named after
    /// a Popups value wins over the plain lookup of that name, so Popup_Help runs PopupHelp.Open
    /// instead of LoadPopup without parameters.
    /// </summary>
    public override Dictionary<string, Action> Views => new()
    {
        ["notice"] = () => PopupLoader.LoadGenericPop("UHOH", "INVALID_REQUEST", new PopupButtonData("OKAY")),
        ["only-answer"] = () => PopupLoader.LoadGenericPop("SUCCESS!", "lblLoggedOutOfFacebook", new PopupButtonData("OKAY"), hideCloseButton: true),
        ["question"] = () => PopupLoader.LoadGenericPop("CONFIRMATION",
            new LocalizationKey("backButtonExitConfirm", new BkLocHash("gameName", BkLoc.T("gameName"))), [new("YES"), new("NO")]),
        ["choice"] = () => PopupLoader.LoadGenericPop("environment-select-title", "environment-select-message",
            [new("environment-select-qa"), new("environment-select-prerelease"), new("environment-select-live")]),
        ["must-answer"] = () => PopupLoader.LoadGenericPop("ERROR", "startupfailedrestart", new PopupButtonData("TRYAGAIN"), hideCloseButton: true),
        ["must-choose"] = () => PopupLoader.LoadGenericPop("ERROR", "startupfailedrestart", [new("TRYAGAIN"), new("RESTARTAPP")],
            hideCloseButton: true),
        ["toast"] = () => Manager.ShowToaster(new ToasterMessage(BkLoc.T("longMonth3"))),
        ["toast-progress"] = () => Manager.ShowToaster(new ToasterMessage(BkLoc.T("longMonth3"), 2, 3, 3)),
        ["picture"] = () => PopupLoader.LoadImagePop("CONFIRMATION", "socialConnectWarning",
            IconManager.SpriteForTutorialLady() ?? Assets.Load<Sprite>("horse"), new PopupButtonData("OKAY")),
        ["level"] = () => PopupLevelTooLow.Open(4),
        ["award"] = () => PopupLoader.LoadAwardDisplayPop(1200, "gold01", "horseshoes", 25),
        ["event"] = () => PopupLoader.LoadFullScreenInfoPopup(new InterstitialOffer
        {
            EventTitle = "VERSUS RACING",
            DisplayCards = [new() { Title = "TRAINING", Body = "loading14", DeepLink = "" }, new() { Title = "BREEDING", Body = "loading8" }],
        }),
        ["speech"] = () => PopupLoader.ShowTutorialPopup("tut_v3_stable_intro"),
        ["picture-saved"] = () => PopupLoader.LoadCopyPop("SUCCESS!", "lblImagePostSuccess", DataFolder.PathOf("pictures", "2030-01-01-12.00.00.png")),
        ["link-not-opened"] = () =>
            PopupLoader.LoadCopyPop("linkNotOpened", "linkNotOpenedBody", "https://www.example.com/a/very/long/address/of/a/page?with=values"),
        ["waiting"] = () => Manager.SetNetworkInputLock(true, "advance-month", showImmediate: true),
        [nameof(Popups.Popup_Help)] = PopupHelp.Open,
        [nameof(Popups.PopupOptions)] = PopupLoader.LoadOptionsPopup,
        [nameof(Popups.PopupChangeHorseName)] = PopupChangeHorseName.Open,
    };
}
