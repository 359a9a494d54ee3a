using Klavern.Model;

namespace Klavern;

/// <summary>Money of claimed quests that the wallet shows ahead of the server.</summary>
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

    /// <summary>Forgets what was credited ahead, when the server's balances have replaced the wallet's.</summary>
    internal static void ForgetCredits() => CreditedAhead.Clear();
}
