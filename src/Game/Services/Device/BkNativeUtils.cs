using System.Globalization;
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>What the game asks of the device itself.</summary>
public sealed class BkNativeUtils : BkSingleton<BkNativeUtils>
{
    private const string AndroidIdPreference = "brackwell.androidId", GaidPreference = "brackwell.gaid";
    private const string LaunchedPreference = "brackwell.haslaunched", IpAddressPreference = "brackwell.ipaddress";
    private const string CountryPreference = "CountryCodeOverride", NotificationPreference = "UniqueLocalNotifId";

    private BkLocale? _localeInfo;

    /// <summary>The device's Android id: asked until the device knows one, then remembered.</summary>
    public static string GetAndroidId() => Remember(AndroidIdPreference, NativeUtils.GetAndroidID);

    /// <inheritdoc cref="GetAndroidId"/>
    public static string GetGoogleAdvertisingId() => Remember(GaidPreference, NativeUtils.GetGoogleAdvertisingIdSynchronous);

    /// <summary>An advertising id that is new with each call, so that it recognises nobody.</summary>
    public static string GetIDFA() => Guid.NewGuid().ToString();

    /// <inheritdoc cref="GetIDFA"/>
    public static string GetIDFV() => Guid.NewGuid().ToString();

    public static string GetIpAddress() => Preferences.GetText(IpAddressPreference, "0.0.0.0");

    public static bool HasAndroidPermissions(params string[] permissions) =>
        permissions.All(static permission => VantorelSDK.GetAndroidPermissionStatus(permission) == AndroidPermissionStatusResponse.PERMISSION_RESPONSE_GRANTED);

    /// <summary>
    /// Asks the player for permissions. The answer comes with <see cref="VantorelSDK.OnAndroidPermissionCallback"/>. After a refusal for good only the settings
    /// can help.
    /// </summary>
    public static void RequestPermissions(params string[] permissions)
    {
        if (User.Game.HasDeniedAndroidPermissions) GoToAndroidSettings();
        else VantorelSDK.RequestAndroidPermissions(permissions);
    }

    public static void GoToAndroidSettings() => VantorelSDK.GotoAndroidAppSettings();

    public static void OnAndroidPermissionCallback(IReadOnlyList<AndroidPermissionRequestResult> requestResult)
    {
        EngineLog.Information("received Android Permission callback, " + string.Join(", ", requestResult));
        if (requestResult.Any(result => result.NeverAskAgain)) User.Game.HasDeniedAndroidPermissions = true;
        Logger.Info($"Permissions checks: acts {Granted(AndroidPermissions.GET_ACCOUNTS)} write {Granted(AndroidPermissions.WRITE_EXTERNAL_STORAGE)}"
            + $" read {Granted(AndroidPermissions.READ_EXTERNAL_STORAGE)}");

        bool Granted(string permission) => requestResult.TakeWhile(result => !result.NeverAskAgain)
            .Any(result => result.Permission == permission && result.Status == NativeAndroidPermissionStatus.PERMISSION_GRANTED);
    }

    /// <summary>Whether this is the first start on the device. The first call decides: later ones are false.</summary>
    public static bool IsFirstLaunch()
    {
        if (Preferences.Has(LaunchedPreference)) return false;
        Preferences.SetInt(LaunchedPreference, 1);
        return true;
    }

    /// <summary>The device's locale, with the country that a developer set in its place.</summary>
    public BkLocale GetLocaleInfo()
    {
        _localeInfo ??= new BkLocale();
        Logger.Info("GetLocaleInfo()!");
        if (Preferences.Has(CountryPreference)) _localeInfo = _localeInfo with { Region = Preferences.GetText(CountryPreference) };
        return _localeInfo;
    }

    /// <summary>Gives an id for a notification, and schedules none: reminders go through <see cref="NotificationManager"/>.</summary>
    public static int ScheduleLocalNotification()
    {
        int id = Preferences.GetInt(NotificationPreference) + 1;
        Preferences.SetInt(NotificationPreference, id);
        return id;
    }

    /// <summary>A mail to the game's support.</summary>
    public static void Email(string subject, string body) => Email(BuildSettings.Current.SupportMail, subject, body);

    /// <summary>Opens a mail. Address, subject and body are encoded, so that an address from elsewhere cannot add anything to it.</summary>
    public static void Email(string emailAddress, string subject, string body)
    {
        string recipient = Uri.EscapeDataString(emailAddress).Replace("%40", "@");
        BkUtils.OpenUrl($"mailto:{recipient}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }

    /// <summary>A computer has no list of programs to share with: the picture is saved, and the player told where.</summary>
    /// <returns>Done when a worker has written the file; the player is told in the frame after that.</returns>
    public static Task ShareMedia(string msg, Texture tex)
    {
        string file = DataFolder.PathOf("pictures", Clock.UtcNow().ToLocalTime().ToString("yyyy-MM-dd-HH.mm.ss'.png'", CultureInfo.InvariantCulture));
        var copy = new Texture(tex.Width, tex.Height, [.. tex.GetPixels()]);
        return Lockstep.Await(Task.Run(() => MainThread.Post(Save(copy, file))));
    }

    private static Action Save(Texture picture, string file)
    {
        try
        {
            DataFolder.Replace(file, picture.EncodePng());
            return () => PopupLoader.LoadCopyPop("SUCCESS!", "lblImagePostSuccess", file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return () =>
            {
                Logger.Error("A picture could not be saved: " + e.Message);
                PopupLoader.LoadGenericPop("ERROR", "lblImagePostFail", new PopupButtonData("OKAY"));
            };
        }
    }

    private static string Remember(string preference, Func<string> ask)
    {
        if (Preferences.Has(preference)) return Preferences.GetText(preference);
        string id = ask();
        if (id.Length > 0) Preferences.SetText(preference, id);
        return id;
    }
}
