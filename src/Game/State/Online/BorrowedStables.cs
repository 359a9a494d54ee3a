using Klavern.Model;

namespace Klavern;

/// <summary>
/// The cache of the stables of other players that were looked at. Their horses have ids of the form "player:horse", so they never mix with the
/// player's own.
/// </summary>
public static class BorrowedStables
{
    private static readonly Dictionary<string, UserStable> Borrowed = [];

    /// <summary>The stables by their owners' tokens.</summary>
    public static IReadOnlyDictionary<string, UserStable> Stables => Borrowed;

    public static void Borrow(string userToken, Stable stable, Logbook logbook)
    {
        var borrowed = new UserStable(stable, logbook);
        foreach (var horse in borrowed.LivingHorses.Concat(borrowed.RemovedHorses))
        {
            horse.ID = IdOf(horse.ID);
            var bloodline = horse.GetModule<BloodlineModule>();
            (bloodline.Parent1, bloodline.Parent2) = (ParentOf(bloodline.Parent1), ParentOf(bloodline.Parent2));
        }
        Borrowed[userToken] = borrowed;

        string IdOf(string id) => $"{userToken}:{id}";
        string? ParentOf(string? id) => string.IsNullOrEmpty(id) || IsEverybodys(id) ? id : IdOf(id);
        bool IsEverybodys(string id) => id.Contains("breeding", StringComparison.Ordinal) || id.Contains("bloodline", StringComparison.Ordinal);
    }

    public static Horse? Fetch(string horseId) => horseId.Split(':') is [var token, var id, ..] && Borrowed.TryGetValue(token, out var stable)
        ? stable.HorsesByID.GetValueOrDefault(id)
        : null;
}
