using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>Base of the popups that step in when the player lacks something, and offer it on the spot: from the inventory, or for its price.</summary>
public abstract class PurchaseInterventionPopup : UIPopupBase
{
    protected const int Unlimited = -1;

    public OfferPresenter LowerModule = null!;
    public Template PurchaseButtonTemplate = null!;
    public Node PurchaseButtonParent = null!;

    private readonly List<StoreItem> _rows = [];
    private bool _areRowsLocked;

    /// <summary>No button answers to Enter: a row that costs no horseshoes buys without a question.</summary>
    protected internal override Button? DefaultButton => null;

    protected virtual void SetData() { }
    protected abstract List<DisplayOffer> GetOffers();

    /// <summary>How many of the offer's item the player has, or <see cref="Unlimited"/>.</summary>
    protected abstract int CheckAmountOwned(DisplayOffer offer);
    protected virtual void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems)
    {
        AudioManager.Instance?.PlayDingNeigh();
        UnlockRows();
    }

    protected abstract void UseFromInventory(DisplayOffer offer);

    /// <summary>Whether an award would help as much as these offers: one that the player has not collected yet comes first.</summary>
    protected virtual bool IsOfUse(AwardEnvelope award) => false;

    /// <summary>What the player pays in all, where more follows from the purchase.</summary>
    protected virtual VirtualCurrencyBundle PriceOf(DisplayOffer offer) => offer.VcPrice;

    protected virtual void AskBeforeBuying(DisplayOffer offer, Action buy) => PopupLoader.LoadConfirmPurchasePopup(offer.Title, buy, price: offer.VcPrice);

    protected sealed override void PopupStart()
    {
        SetData();
        ShowRows();
        LowerModule.Enter();
        StoreItem.OnSelected += OnButtonSelected;
        ServerCache.OnInventoryUpdate += OnInventoryUpdate;
    }

    /// <summary>
    /// Shows what the player has fetched from the popup to which the first row leads. What comes while the rows are locked was bought here, and is about to be
    /// used: new rows could be pressed again.
    /// </summary>
    private void OnInventoryUpdate(Model.Inventory? inventory)
    {
        if (_areRowsLocked) return;
        SetData();
        ShowRows();
    }

    /// <summary>Unlocks the rows, of which the item just bought now counts as owned, and tells what went wrong.</summary>
    protected void OnUseFailed()
    {
        if (IsAlive) ShowRows();
        if (Game.Failure.IsRefusal) PopupLoader.LoadGenericPop("ERROR", "itemNotUsed", new PopupButtonData("OKAY"));
        else Game.Failure.ShowPopup();
    }

    private void ShowRows()
    {
        BkUtils.DeleteChildren(PurchaseButtonParent);
        _rows.Clear();
        _areRowsLocked = false;
        if (Uncollected.Find(IsOfUse) is { } waiting)
            Layouts.Instantiate<UncollectedRow>("Prefabs/Components/Gifts/Uncollected", PurchaseButtonParent).Show(waiting);
        foreach (var offer in GetOffers())
        {
            var row = PurchaseButtonTemplate.Instantiate<StoreItem>(PurchaseButtonParent);
            row.SetData(offer);
            _rows.Add(row);
            int owned = CheckAmountOwned(offer);
            if (owned == Unlimited) row.ShowUnlimited();
            else if (owned > 0) row.ShowOwned(owned);
        }
    }

    private void OnButtonSelected(StoreItem row)
    {
        var (offer, price) = (row.MyOffer, PriceOf(row.MyOffer));
        if (CheckAmountOwned(offer) > 0)
        {
            LockRows();
            UseFromInventory(offer);
        }
        else if (!string.IsNullOrEmpty(offer.IapProductId) || offer.IsFree) Buy(offer);
        else if (!User.Wallet.HasSufficientFunds(price)) PopupLoader.LoadInsufficientFundsPopup(price);
        else if (price.Horseshoes.Value > 0) AskBeforeBuying(offer, () => Buy(offer));
        else Buy(offer);
    }

    private void Buy(DisplayOffer offer)
    {
        LockRows();
        PurchaseManager.Purchase(offer, OnPurchaseComplete, (_, _) => UnlockRows());
    }

    private void LockRows()
    {
        _areRowsLocked = true;
        _rows.ForEach(row => row.LockButton());
    }

    private void UnlockRows()
    {
        _areRowsLocked = false;
        _rows.ForEach(row => row.UnlockButton());
    }
}
