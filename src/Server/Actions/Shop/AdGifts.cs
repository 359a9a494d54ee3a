using Klavern.Model;

namespace Klavern.Server;

/// <summary>A watched ad. It is remembered after its gift was delivered: for the daily cap, and so that its notice pays once.</summary>
public sealed record AdView(string EventId, DateTime At, bool IsDelivered = false);

/// <summary>
/// The reward of an ad. Its notice comes outside of any request of the game, so the gift is only promised then, and delivered with the player's next
/// request.
/// </summary>
internal static class AdGifts
{
    public const string RewardName = "horseshoes";
    public const int Horseshoes = 3;

    private const int FilmsADay = 5, FreeGiftsAnHour = 3, RememberedDays = 30;

    public static bool IsCapped(PlayerNotes notes, DateTime now) => notes.AdViews.Count(view => view.At.Date == now.Date) >= FilmsADay;

    /// <summary>Notes the gift for a watched ad. False beyond the daily cap. A notice that comes again is confirmed again, and pays nothing.</summary>
    public static bool Promise(PlayerNotes notes, string eventId, DateTime now)
    {
        if (notes.AdViews.Any(view => view.EventId == eventId)) return true;
        if (IsCapped(notes, now)) return false;
        notes.AdViews = [.. notes.AdViews.Where(view => !view.IsDelivered || view.At > now.AddDays(-RememberedDays)), new AdView(eventId, now)];
        return true;
    }

    /// <summary>Gives the gift of an ad without its film, for developers.</summary>
    public static AddGiftToInboxResponse AddWithoutFilm(Turn turn, AddGiftToInboxRequest request)
    {
        PlayerNotes notes = turn.Player.Notes;
        DateTime now = turn.Now;
        if (!turn.Development.FreeGifts) throw new Refusal("Free gifts are switched off.");
        if (notes.AdViews.Count(view => view.At > now.AddHours(-1)) >= FreeGiftsAnHour || !Promise(notes, $"free-{notes.ActionNumber}", now))
            throw new Refusal("No more gifts for now.");
        return new AddGiftToInboxResponse();
    }

    public static void Deliver(Player player)
    {
        PlayerNotes notes = player.Notes;
        int due = notes.AdViews.Count(view => !view.IsDelivered);
        if (due == 0) return;
        notes.AdViews = [.. notes.AdViews.Select(view => view with { IsDelivered = true })];
        for (int i = 0; i < due; i++) GiftBox.Add(player, Reward, new GiftSource(GiftSourceTypes.Adwatch));
    }

    private static Gift Reward => new()
    {
        GlobalGiftID = "ad-reward",
        Title = "ad_gift_title",
        Description = "ad_gift_subtext",
        SpritePath = "gold01",
        Count = Horseshoes,
        AwardEnvelopes = [new AwardEnvelope(new VirtualCurrencyBundleAward { Horseshoes = Horseshoes, Count = 1 })],
    };
}
