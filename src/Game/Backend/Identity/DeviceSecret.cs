using System.Security.Cryptography;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The secret with which this device signs in, and the only way back to the player's stable. It has a file of its own, which nothing ever rewrites.
/// </summary>
internal sealed record DeviceSecret(string Secret)
{
    private const string FormerPreference = "DeviceSecret";
    private const int Length = 32;

    /// <summary>Made at the first call, and on the disk before the server hears it.</summary>
    /// <exception cref="DamagedDataException">Both copies are damaged.</exception>
    public static string Load()
    {
        var kept = KeyFile.LoadOrCreate(DataFolder.PathOf("device.json"), (DeviceSecret read) => read.Secret?.Length >= Length,
            () => new DeviceSecret(Preferences.GetText(FormerPreference, Convert.ToBase64String(RandomNumberGenerator.GetBytes(Length)))));
        Preferences.Delete(FormerPreference);
        return kept.Secret;
    }
}
