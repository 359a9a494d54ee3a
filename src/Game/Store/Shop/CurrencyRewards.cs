using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The amounts in a store row whose offer gives nothing but money.</summary>
public sealed class CurrencyRewards : UIComponentBase
{
    public Node HolderHorseShoes = null!;
    public Text HorseshoesAmount = null!;
    public Node HolderCash = null!;
    public Text CashAmount = null!;
    public Node HolderActions = null!;
    public Text ActionsAmount = null!;

    public void Show(Offer offer)
    {
        var award = offer.Awards.ToList() is [VirtualCurrencyBundleAward only] ? only : null;
        Node.SetActive(award != null);
        if (award == null) return;
        VirtualCurrencyBundle money = award;
        Show(HolderHorseShoes, HorseshoesAmount, money.Horseshoes, "x");
        Show(HolderCash, CashAmount, money.Cash, "x");
        Show(HolderActions, ActionsAmount, money.Actions, "");
    }

    private static void Show(Node holder, Text label, VirtualCurrency amount, string prefix)
    {
        holder.SetActive(amount.Value > 0);
        label.Value = prefix + UIUtils.ToKMB(amount);
    }
}
