using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern;

/// <summary>Posts, invitations, friends and app events: offered to layouts, and called by no screen so far.</summary>
public sealed partial class BkFacebookManager
{
    /// <summary>A player who is not signed in is asked to; the picture is not posted afterwards.</summary>
    public void Share(string message, Texture picture)
    {
        if (IsLoggedIn) UploadPhoto(picture, message);
        else AttemptLogin();
    }

    /// <summary>The account lives on this computer, so its album is the data folder's.</summary>
    public static void UploadPhoto(Texture picture, string message) => BkNativeUtils.ShareMedia(message, picture);

    /// <summary>The invitation is a text for the player to pass on.</summary>
    public static void SendInviteAppRequest() => PopupLoader.LoadCopyPop("fbRequestTitle1", "fbRequestCopy", BkLoc.T("fbRequestMessage1"));

    public void GetAppFriends(Action<JsonObject?> onResult) => LocalAccounts.Query(_account, "me/friends", onResult);

    public static void LogLowPremiumBalance(int balance) => LocalAccounts.LogAppEvent("low_premium_balance", balance, null);

    public static void LogExternalReferral(string link, string destination) =>
        LocalAccounts.LogAppEvent("external_referral", 0, new() { ["link"] = link, ["destination"] = destination });

    public static void LogAdCompleted() => LocalAccounts.LogAppEvent("fb_mobile_content_view", null, null);
}
