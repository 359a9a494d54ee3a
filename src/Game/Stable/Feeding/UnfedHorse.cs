using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The horse that has trained and not eaten yet, noted on the device: the server knows of no meal that is owed. Whoever closes the game before it is given
/// comes home to the trough. The note holds for this age and weight, so it ends with the month, and with a meal whose answer was lost.
/// </summary>
internal static class UnfedHorse
{
    private const string Preference = "UnfedHorse";

    public static void Remember(Horse horse)
    {
        Preferences.SetText(Preference, Describe(horse));
        Preferences.Save();
    }

    public static void Forget()
    {
        Preferences.Delete(Preference);
        Preferences.Save();
    }

    public static Horse? Find() => User.Stable.StableHorses.Find(horse => Describe(horse) == Preferences.GetText(Preference));

    private static string Describe(Horse horse) =>
        $"{horse.ID}/{horse.GetModule<AgingModule>().CurrentAge}/{horse.GetModule<RacingModule>().Weight.Current}";
}
