/*
 * Chooses the store to search from the text of the id. The order of the tests matters: an id with
 * "bloodline" or "breeding" goes to that store even if it also has a colon. An id with none of
 * these marks is looked up in the player's stable, which gives null when it is absent.
 */
namespace Klavern;

/// <summary>Finds any horse that the game shows, by the form of its id.</summary>
public static class HorseFinder
{
    public static Horse? FindHorse(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (id.Contains("bloodline", StringComparison.Ordinal)) return FindBloodlineHorse(id);
        if (id.Contains("breeding", StringComparison.Ordinal)) return FindBreedingHorse(id);
        return id.Contains(':') ? FindBorrowedHorse(id) : FindUserHorse(id);
    }

    public static Horse FindBloodlineHorse(string id) => BloodlineHorses.GetBloodlineHorse(id);
    public static Horse? FindBreedingHorse(string id) => BreedingHorses.GetHorseByID(id);
    public static Horse? FindBorrowedHorse(string id) => BorrowedStables.Fetch(id);
    public static Horse? FindUserHorse(string id) => User.Stable.HorsesByID.GetValueOrDefault(id);
}
