/*
 * Exercises the SDK's support, Android permission, local notification and native dialog calls,
 * each from its own button. Calls that answer at once are logged on the spot, while the
 * notification count and the permission results come back through the events wired in ListenToSdk.
 * The remaining buttons clear preferences, throw an exception or change the scene.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The buttons for support, permissions, notifications and the rest.</summary>
public sealed partial class SampleRunner
{
    /// <summary>
    /// One constant serves both the status and the request button, and one tag both adding and
    /// removing, so each pair acts on the same thing.
    /// </summary>
    private const string Permission = AndroidPermissions.WRITE_EXTERNAL_STORAGE, SampleTag = "fast-learner";

    public void OnCsPrepareBtn() => LogToUI($"[Customer Support] Prepare CS success: {Sdk.PrepareCustomerSupport()}");
    public void OnCsShowFaqBtn() => LogToUI($"[Customer Support] Show Help success: {Sdk.ShowCustomerSupport()}");
    public void OnCsGetNotificationCountBtn() => Sdk.RequestCustomerSupportNotificationCount();
    public void OnCsAddMetadataTag() => VantorelSDK.AddCustomerSupportTags(SampleTag);
    public void OnCsRemoveMetadataTag() => VantorelSDK.RemoveCustomerSupportTags(SampleTag);
    /// <summary>
    /// A null AppConfig adds nothing to the string, which leaves "/pages/store" as the address.
    /// </summary>
    public void OnShowAppReviewBtn() =>
        Sdk.ShowAppRatingDialog(Sdk.AppConfig?.PartnerHost + "/pages/store", answer => LogToUI($"[Customer Support] App review {answer}"));

    public void OnAndroidPermissionsStatusBtn() =>
        LogToUI($"[Android Permissions] WRITE_EXTERNAL_STORAGE status: {VantorelSDK.GetAndroidPermissionStatus(Permission)}");

    public void OnAndroidPermissionsRequestBtn()
    {
        LogToUI("[Android Permissions] Requesting Android permission: " + Permission);
        // The player's answer is logged by OnPermissionResults, not here.
        VantorelSDK.RequestAndroidPermissions(Permission);
    }

    public void OnLocalNotifInFiveSecondsBtn() => VantorelSDK.ScheduleLocalNotification("Sample", "Five seconds have passed.", 5);
    public void OnLocalNotifInTenSecondsBtn() => VantorelSDK.ScheduleLocalNotification("Sample", "Ten seconds have passed.", 10);
    public void OnClearAlLocalNotificationsBtn() => VantorelSDK.ClearAllLocalNotifications();
    public void OnRequestNotifPermissionsBtn() => Sdk.RequestNotificationPermissions();
    public void OnCustomPushIconBtn() => VantorelSDK.SetCustomLocalNotificationIcon("notify_icon_small");

    public void OnOtherGotoAppSettingsBtn() => VantorelSDK.GotoAndroidAppSettings();

    public void OnShowNativeAlertBtn() => VantorelSDK.ShowNativeAlert("A sample alert", "Is the going good?", "Yes", "No",
        () => LogToUI("[Native] Native Alert response: Yes"), () => LogToUI("[Native] Native Alert response: No"));

    /// <summary>
    /// This also deletes "ftu_step", so the next tutorial step tracked is 2 again.
    /// </summary>
    public void OnOtherClearPlayerPrefsBtn() => Preferences.DeleteAll();
    public void OnOtherForceEngineExceptionBtn() => throw new InvalidOperationException("SampleRunner threw this on purpose");
    public void OnFBLoginBtn() => VtLogger.LogWarning("ENABLE_FB_TESTING scripting define is not set");
    public void OnFBShareBtn() => OnFBLoginBtn();
    public void OnLoadSceneBtn() => LoadScene(SecondScene);
}
