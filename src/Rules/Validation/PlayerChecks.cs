using System.Text.Json;
using Klavern.Model;

namespace Klavern;

/// <summary>The validator's checks of the game state and the inbox.</summary>
internal static class PlayerChecks
{
    private static readonly string[] TutorialVersions = ["V2", "V3"];

    public static void Check(Place place, GameState game, ValidationContext context)
    {
        place["tv"].RequireOneOf(game.TutorialVersion, TutorialVersions);
        place["tut_steps"].RequireValue(game.TutorialStepsCompleted);
        place["lastDripTime"].Require(new BkDateTime(game.LastDripTime) <= context.Now, "lies in the future");
        foreach (var (at, id, _) in place["activeQuests"].Entries(game.ActiveQuests))
            at.Require(context.QuestIds.Contains(id), "is no quest of the configuration");
    }

    public static void Check(Place place, Inbox inbox)
    {
        CheckGifts(place["unclaimedGifts"], inbox.UnclaimedGifts);
        CheckGifts(place["newGifts"], inbox.NewGifts);
        place["collectionProgresses"].RequireValue(inbox.CollectionProgresses);
    }

    /// <summary>Checks one list of gifts. New gifts are unclaimed ones too, so ids are unique in each list, not in both together.</summary>
    private static void CheckGifts(Place place, List<Gift>? gifts)
    {
        var ids = new HashSet<string>();
        foreach (var (at, gift) in place.Items(gifts))
        {
            at["src"].RequireValue(gift.Source);
            at["playergiftID"].RequireDistinct(ids, gift.PlayerGiftID);
            CheckAwards(at["awards"], gift);
        }
    }

    public static void CheckAwards(Place place, Gift gift)
    {
        foreach (var (at, envelope) in place.Items(gift.AwardEnvelopes))
        {
            try
            {
                at.Require(envelope.Award is not null, "holds no award");
            }
            catch (Exception e) when (e is JsonException or InvalidOperationException)
            {
                at.Require(false, "cannot be decoded: " + e.Message);
            }
        }
    }
}
