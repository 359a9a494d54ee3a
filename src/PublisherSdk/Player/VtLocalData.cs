using System.Globalization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The data that the SDK keeps on the device.</summary>
public static class VtLocalData
{
    public static string Vtdid
    {
        get => Preferences.GetText(VtSystemNames.PlayerPrefs_Vtdid);
        set => Preferences.SetText(VtSystemNames.PlayerPrefs_Vtdid, value);
    }

    public static bool HasPersistedTestDeviceFlag
    {
        get => Preferences.Has(VtSystemNames.PlayerPrefs_IsTestDevice);
        set
        {
            if (value) Preferences.SetInt(VtSystemNames.PlayerPrefs_IsTestDevice, 1);
            else Preferences.Delete(VtSystemNames.PlayerPrefs_IsTestDevice);
        }
    }

    /// <summary>True for the first reader of the first launch only.</summary>
    public static bool IsFirstLaunch
    {
        get
        {
            if (Preferences.Has(VtSystemNames.PlayerPrefs_PreviouslyLaunched)) return false;
            Preferences.SetInt(VtSystemNames.PlayerPrefs_PreviouslyLaunched, 1);
            return true;
        }
    }

    public static string LocalCurrencyIsoCode
    {
        get => Preferences.GetText(VtSystemNames.PlayerPrefs_LocalCurrencyIsoCode);
        set => Preferences.SetText(VtSystemNames.PlayerPrefs_LocalCurrencyIsoCode, value);
    }

    public static string CurrentLevel
    {
        get => Preferences.GetText(VtSystemNames.PlayerPrefs_CurrentLevel);
        set => Preferences.SetText(VtSystemNames.PlayerPrefs_CurrentLevel, value);
    }

    /// <summary>Adds to what the player has spent, and tells the sum.</summary>
    public static double UpdateLocalSpendAmount(double amount)
    {
        double sum = double.Parse(Preferences.GetText(VtSystemNames.PlayerPrefs_LocalSpendAmount, "0"), CultureInfo.InvariantCulture) + amount;
        Preferences.SetText(VtSystemNames.PlayerPrefs_LocalSpendAmount, sum.ToString(CultureInfo.InvariantCulture));
        return sum;
    }

    /// <summary>A random id, made when it is first asked for.</summary>
    public static string GetLocalGuidWithKey(string key)
    {
        if (!Preferences.Has(key)) Preferences.SetText(key, Guid.NewGuid().ToString());
        return Preferences.GetText(key);
    }
}
