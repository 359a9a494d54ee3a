using System.Security.Cryptography;
using Klavern.Engine;

namespace Klavern;

/// <summary>An account of a social network, as this computer plays it.</summary>
public sealed record LocalAccount(string Id, string Token, string Name)
{
    /// <summary>Where this computer delivers the player's mail.</summary>
    public string Email => $"{Name}@{Environment.MachineName}";
}

/// <summary>
/// Stands in for the social networks: one account of each on this computer, reached without a network. The player is
/// asked before an account is used for the first time.
/// </summary>
public static class LocalAccounts
{
    public const string Facebook = "facebook", Google = "google";

    /// <summary>Asks the player; the answer is null when he would rather not. Tests answer themselves.</summary>
    public static Action<string, Action<LocalAccount?>> SignIn { get; set; } = AskPlayer;

    /// <summary>A question is open, and nobody knows how long the player thinks about it.</summary>
    public static bool IsAsking { get; private set; }

    public static LocalAccount? Remembered(string network) => IsSignedIn(network) ? Get(network) : null;

    public static void SignOut(string network) => Preferences.Delete(SessionKey(network));

    private static void AskPlayer(string network, Action<LocalAccount?> onAnswer)
    {
        IsAsking = true;
        PopupLoader.LoadGenericPop("localAccountTitle", new LocalizationKey("localAccountBody", new BkLocHash("name", Get(network).Name)),
        [
            new PopupButtonData("CONTINUE", () =>
            {
                Preferences.SetInt(SessionKey(network), 1);
                Answer(Get(network));
            }),
            new PopupButtonData("CANCEL", () => Answer(null)) { IsWayOut = true },
        ], hideCloseButton: true);

        void Answer(LocalAccount? account)
        {
            IsAsking = false;
            onAnswer(account);
        }
    }

    private static LocalAccount Get(string network)
    {
        string secret = Preferences.GetText($"LocalAccount-{network}");
        if (secret.Length == 0)
        {
            secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));
            Preferences.SetText($"LocalAccount-{network}", secret);
        }
        return new LocalAccount(secret[..16], secret[16..], Environment.UserName);
    }

    private static bool IsSignedIn(string network) => Preferences.Has(SessionKey(network));
    private static string SessionKey(string network) => $"LocalAccount-{network}-session";
}
