using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// Validates everything that is stored or sent, since one bad value can cost a player the whole stable, inventory or race. An empty answer means that
/// the record is sound.
/// </summary>
public sealed class Validator(ValidationContext context)
{
    public static bool IsValid(TeamColors? colors) =>
        Collect("", place => SilkChecks.Check(place, colors)).Count == 0;

    /// <summary>Tests the record of a data hunk; its path begins with the hunk's id.</summary>
    public IReadOnlyList<Violation> Check(string hunkId, object? record) => Collect(hunkId, place =>
    {
        switch (record)
        {
            case GameState game: PlayerChecks.Check(place, game, context); break;
            case Stable stable: StableChecks.Check(place, stable, context); break;
            case Inventory inventory: InventoryChecks.Check(place, inventory, context); break;
            case Inbox inbox: PlayerChecks.Check(place, inbox); break;
            case Ledger ledger: place["purchaseCounts"].RequireValue(ledger.PurchaseCounts); break;
            case Logbook logbook: place["loggedSeasons"].RequireValue(logbook.LoggedSeasons); break;
            case OnlineActivity activity: SeasonChecks.Check(place, activity); break;
            default: place.RequireValue(record); break;
        }
    });

    /// <summary>
    /// Tests a hunk's content as it is written: beyond the record itself, every member has to be there
    /// in exactly the form in which it is sent, dates above all.
    /// </summary>
    public IReadOnlyList<Violation> CheckContent(string hunkId, string content) =>
        DocumentForm.Read(hunkId, DataHunkIDs.RecordTypes[hunkId], content, out object? record) is { Count: > 0 } violations
            ? violations
            : Check(hunkId, record);

    public static IReadOnlyList<Violation> Check(RaceResponse reply, RaceEvent race) => Collect("race", place =>
        RaceChecks.Check(place, reply.Entrants, reply.Results, race, place["userSignature"], reply.UserSignature));

    /// <summary>A shard without results is a race not yet run: only its entrants are tested.</summary>
    public static IReadOnlyList<Violation> Check(Shard shard, RaceEvent race) => Collect("shard", place =>
    {
        if (shard.Results is null) RaceChecks.CheckEntrants(place["entrants"], shard.Entrants);
        else RaceChecks.Check(place, shard.Entrants, shard.Results, race, place["requesterSignature"], shard.RequesterSignature);
    });

    public static IReadOnlyList<Violation> Check(SeasonStateChunk chunk) => Collect("season", place => SeasonChecks.Check(place, chunk));

    private static List<Violation> Collect(string path, Action<Place> check)
    {
        var violations = new List<Violation>();
        check(new Place(path, violations));
        return violations;
    }
}
