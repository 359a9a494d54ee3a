using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>What the game asks of the device itself.</summary>
public sealed class BkNativeUtils : BkSingleton<BkNativeUtils>
{
    private const string AndroidIdPreference = "brackwell.androidId", LaunchedPreference = "brackwell.haslaunched";
    private const string CountryPreference = "CountryCodeOverride", NotificationPreference = "UniqueLocalNotifId";

    private BkLocale? _localeInfo;

    /// <summary>Asked of the device until it knows one, then never again.</summary>
    public static string GetAndroidId()
    {
        if (Preferences.Has(AndroidIdPreference)) return Preferences.GetText(AndroidIdPreference);
        string id = NativeUtils.GetAndroidID();
        if (id.Length > 0) Preferences.SetText(AndroidIdPreference, id);
        return id;
    }

    /// <summary>True once on a device.</summary>
    public static bool IsFirstLaunch()
    {
        if (Preferences.Has(LaunchedPreference)) return false;
        Preferences.SetInt(LaunchedPreference, 1);
        return true;
    }

    /// <summary>With the country that a developer set in place of the device's.</summary>
    public BkLocale GetLocaleInfo()
    {
        _localeInfo ??= new BkLocale();
        if (Preferences.Has(CountryPreference)) _localeInfo = _localeInfo with { Region = Preferences.GetText(CountryPreference) };
        return _localeInfo;
    }

    /// <summary>Hands out ids only: a computer that is off shows no reminders.</summary>
    public static int ScheduleLocalNotification()
    {
        int id = Preferences.GetInt(NotificationPreference) + 1;
        Preferences.SetInt(NotificationPreference, id);
        return id;
    }

    /// <summary>A mail to the game's support.</summary>
    public static void Email(string subject, string body) => Email(BuildSettings.Current.SupportMail, subject, body);

    public static void Email(string emailAddress, string subject, string body) =>
        BkUtils.OpenUrl($"mailto:{emailAddress}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
}
