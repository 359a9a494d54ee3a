using Klavern.Engine;
using Klavern.Model;
using static Klavern.QuestCategory;

namespace Klavern;

/// <summary>
/// An award that the player has earned and not yet collected. Whoever is about to sell him the same looks here first, and leads there.
/// </summary>
/// <param name="Quest">The finished quest that pays it; null for a gift in the inbox.</param>
public sealed record Uncollected(AwardEnvelope Award, Quest? Quest)
{
    public static Uncollected? Find(Func<AwardEnvelope, bool> isWanted) => All.FirstOrDefault(found => isWanted(found.Award));

    /// <summary>Where money waits that would bring a price within the player's means; null when it would not do.</summary>
    public static Uncollected? FindMoney(VirtualCurrencyBundle price)
    {
        Uncollected? first = null;
        var lacking = price - User.Wallet.Balances;
        foreach (var found in All)
        {
            if (found.Award is not { Type: AwardTypes.VirtualCurrencyBundle, Award: VirtualCurrencyBundleAward money }) continue;
            var rest = lacking - money;
            if (SumOf(rest) < SumOf(lacking)) first ??= found;
            if (SumOf(rest) == 0) return first;
            lacking = rest;
        }
        return null;
    }

    /// <summary>Opens the quests with the one in question on top, or the inbox.</summary>
    public void Open(Action? onClose = null)
    {
        if (Quest != null) QuestsScreen.Open(Quest, onClose);
        else PopupInbox.Open(onClose == null ? null : new BkAction(onClose));
    }

    /// <summary>A new player collects nothing yet. The prizes of seasons and events are handed out on their own pages.</summary>
    private static IEnumerable<Uncollected> All => !TutorialManager.IsMyTutorialDone() ? [] :
    [
        .. QuestsManager.ClaimableQuests.Where(quest => QuestsManager.GetCategory(quest) is not (Season or Series))
            .SelectMany(quest => quest.Awards.Select(award => new Uncollected(award, quest))),
        .. User.Inbox.UnclaimedGifts.SelectMany(gift => gift.AwardEnvelopes ?? []).Select(award => new Uncollected(award, null)),
    ];

    private static ulong SumOf(VirtualCurrencyBundle money) =>
        (ulong)money.Cash.Value + money.Horseshoes.Value + money.Actions.Value + money.VersusPoints.Value;
}
