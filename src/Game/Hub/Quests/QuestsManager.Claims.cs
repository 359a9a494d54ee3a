using Klavern.Model;

namespace Klavern;

/// <summary>How every screen claims a quest's awards.</summary>
public static partial class QuestsManager
{
    private static readonly HashSet<string> CreditedAhead = [];

    /// <summary>Shows the quest's money in the wallet before the server has paid it; once, however often a claim fails.</summary>
    public static void CreditAhead(Quest quest)
    {
        if (!CreditedAhead.Add(quest.ID)) return;
        foreach (var envelope in quest.Awards)
            if (envelope.Award is VirtualCurrencyBundleAward money) User.Wallet.AddCurrency(money);
    }

    /// <summary>Sends the claim behind the waiting overlay, and shows the cards that it brings. The list may be cleared as soon as this returns.</summary>
    /// <param name="onFailure">Runs before the player is told.</param>
    public static void ClaimRewards(IReadOnlyList<string> questIds, Action? onSuccess = null, Action? onFailure = null) =>
        Game.ClaimQuestRewards(questIds, () =>
        {
            onSuccess?.Invoke();
            CardRevealHandler.Reveal(returnToIAP: false);
        }, () =>
        {
            onFailure?.Invoke();
            Game.Failure.ShowPopup();
        });

    /// <summary>The server's balances have replaced the wallet's.</summary>
    internal static void ForgetCredits() => CreditedAhead.Clear();
}
