using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern;

/// <summary>Posts, invitations, friends and app events: offered to layouts, and called by no screen so far.</summary>
public sealed partial class BkFacebookManager
{
    /// <summary>A player who is not signed in is asked to; the picture is not posted afterwards.</summary>
    public void Share(string message, Texture picture)
    {
        if (!IsLoggedIn)
        {
            AttemptLogin();
            return;
        }
        UIManager.Instance.SetNetworkInputLock(true, "lockFacebook");
        UploadPhoto(picture, message);
    }

    public void UploadPhoto(Texture picture, string message)
    {
        using var form = new MultipartFormDataContent
        {
            { new ByteArrayContent(picture.EncodePng()), "image", "klvscreenshot.png" },
            { new StringContent(message), "message" },
        };
        LocalAccounts.PostForm(_account, "me/photos", form, error =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            if (error.Length > 0) PopupLoader.LoadGenericPop("ERROR", "lblImagePostFail", new PopupButtonData("OKAY"));
            else PopupLoader.LoadGenericPop("SUCCESS!", new LocalizationKey("lblImagePostSuccess", new BkLocHash("text", BkLoc.T("fbAlbum").Text)),
                new PopupButtonData("OKAY"));
        });
    }

    /// <summary>The invitation is a text for the player to pass on.</summary>
    public static void SendInviteAppRequest() => PopupLoader.LoadCopyPop("fbRequestTitle1", "fbRequestCopy", BkLoc.T("fbRequestMessage1"));

    public void GetAppFriends(Action<JsonObject?> onResult) => LocalAccounts.Query(_account, "me/friends", onResult);

    public static void LogLowPremiumBalance(int balance) => LocalAccounts.LogAppEvent("low_premium_balance", balance, null);

    public static void LogExternalReferral(string link, string destination) =>
        LocalAccounts.LogAppEvent("external_referral", 0, new() { ["link"] = link, ["destination"] = destination });

    public static void LogAdCompleted() => LocalAccounts.LogAppEvent("fb_mobile_content_view", null, null);
}
