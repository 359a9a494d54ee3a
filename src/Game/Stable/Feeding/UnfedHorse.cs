using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The horse that has trained and not eaten yet, noted on the device: the server knows of no meal that is owed. Whoever closes the game before it is given
/// comes home to the trough. The note holds for this age and weight, so it ends with the month, and with a meal whose answer was lost.
/// </summary>
internal static class UnfedHorse
{
    private const string Preference = "UnfedHorse";

    private static bool _mayHaveEaten;

    public static void Remember(Horse horse)
    {
        _mayHaveEaten = false;
        Preferences.SetText(Preference, Describe(horse));
        Preferences.Save();
    }

    public static void Forget()
    {
        Preferences.Delete(Preference);
        Preferences.Save();
    }

    /// <summary>
    /// For a meal without an answer: the weight known here may be from before it, and the horse would eat twice. The next start knows the server's.
    /// </summary>
    public static void LeaveToNextStart() => _mayHaveEaten = true;

    public static Horse? Find() => _mayHaveEaten ? null : User.Stable.StableHorses.Find(horse => Describe(horse) == Preferences.GetText(Preference));

    private static string Describe(Horse horse) =>
        $"{horse.ID}/{horse.GetModule<AgingModule>().CurrentAge}/{horse.GetModule<RacingModule>().Weight.Current}";
}
