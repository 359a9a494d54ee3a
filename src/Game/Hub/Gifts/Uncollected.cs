using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// An award that the player has earned and not yet collected. Whoever is about to sell him the same looks here first, and leads there.
/// </summary>
/// <param name="Quest">The finished quest that pays it; null for a gift in the inbox.</param>
public sealed record Uncollected(AwardEnvelope Award, Quest? Quest)
{
    public static Uncollected? Find(Func<AwardEnvelope, bool> isWanted) => All.FirstOrDefault(found => isWanted(found.Award));

    /// <summary>The most helpful money that waits, if all of it together brings a price within the player's means; else null.</summary>
    public static Uncollected? FindMoney(VirtualCurrencyBundle price)
    {
        (Uncollected? Found, ulong Help) best = default;
        var lacking = price - User.Wallet.Balances;
        var rest = lacking;
        foreach (var found in All)
        {
            if (found.Award is not { Type: AwardTypes.VirtualCurrencyBundle, Award: VirtualCurrencyBundleAward money }) continue;
            ulong help = SumOf(lacking) - SumOf(lacking - money);
            if (help > best.Help) best = (found, help);
            rest -= money;
        }
        return SumOf(rest) == 0 ? best.Found : null;
    }

    /// <summary>Opens the quests with the one in question on top, or the inbox.</summary>
    public void Open(Action? onClose = null)
    {
        if (Quest != null) QuestsScreen.Open(Quest, onClose);
        else PopupInbox.Open(onClose == null ? null : new BkAction(onClose));
    }

    /// <summary>A new player collects nothing yet.</summary>
    private static IEnumerable<Uncollected> All => !TutorialManager.IsMyTutorialDone() ? [] :
    [
        .. QuestsManager.ClaimableQuests.SelectMany(quest => quest.Awards.Select(award => new Uncollected(award, quest))),
        .. User.Inbox.UnclaimedGifts.SelectMany(gift => gift.AwardEnvelopes ?? []).Select(award => new Uncollected(award, null)),
    ];

    private static ulong SumOf(VirtualCurrencyBundle money) =>
        (ulong)money.Cash.Value + money.Horseshoes.Value + money.Actions.Value + money.VersusPoints.Value;
}
