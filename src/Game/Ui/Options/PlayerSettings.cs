using Klavern.Engine;

namespace Klavern;

/// <summary>The player's settings, by the preference keys under which they are stored.</summary>
public static class PlayerSettings
{
    public const string DisableMusic = "SettingDisableMusic", DisableSFX = "SettingDisableSFX", DisableNotifs = "SettingDisableNotifs",
        BatterySaverMode = BkUtilsTime.BatterySaver, SkipTraining = "SettingSkipTraining", ReduceTextures = "SettingReduceTextures";

    private const int LevelsWithoutDetail = 3;

    public static bool IsOn(string setting) => Preferences.GetInt(setting, setting == BatterySaverMode ? 1 : 0) == 1;

    public static void Set(string setting, bool isOn)
    {
        Preferences.SetInt(setting, BkUtils.BoolToInt(isOn));
        Preferences.Save();
    }

    /// <summary>Applies the setting for smaller textures: horses painted from now on take an eighth of the memory.</summary>
    public static void ApplyTextureSize() => PackedTexture.SkippedLevels = IsOn(ReduceTextures) ? LevelsWithoutDetail : 0;
}
