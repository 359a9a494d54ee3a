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

    /// <summary>Reads the secret. The first call makes it, and stores it before the server hears it.</summary>
    /// <param name="introduce">Gets a new secret and the path of its file.</param>
    /// <exception cref="DamagedDataException">Both copies are damaged.</exception>
    public static string Load(Action<string, string>? introduce = null)
    {
        string path = DataFolder.PathOf("device.json");
        var kept = KeyFile.LoadOrCreate(path, (DeviceSecret read) => read.Secret?.Length >= Length, () => Create(path, introduce));
        Preferences.Delete(FormerPreference);
        return kept.Secret;
    }

    private static DeviceSecret Create(string path, Action<string, string>? introduce)
    {
        if (Preferences.Has(FormerPreference)) return new DeviceSecret(Preferences.GetText(FormerPreference));
        var made = new DeviceSecret(Convert.ToBase64String(RandomNumberGenerator.GetBytes(Length)));
        introduce?.Invoke(made.Secret, path);
        return made;
    }
}
