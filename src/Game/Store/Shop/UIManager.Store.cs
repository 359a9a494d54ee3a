namespace Klavern;

/// <summary>The ways into the store that belong to no screen.</summary>
public sealed partial class UIManager
{
    public bool InAppPurchaseScreenShown => LayerOverlay.GetComponentInChildren<InAppPurchasesPopup>(includeInactive: true) != null;

    private void OnPurchaseAttemptFailed(VirtualCurrencyBundle price) => PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);

    /// <summary>Follows a link to the store itself, or to an offer in it.</summary>
    private static void FollowStoreLink(IReadOnlyDictionary<string, string> values, bool leadsToOffer)
    {
        string tab = ValuesOf("tab").LastOrDefault(StoreTabs.IsValidStoreTab) ?? StoreTabs.breeding;
        string? id = ValuesOf("offer").LastOrDefault();
        if (!leadsToOffer) PopupLoader.LoadInAppPurchasesPopup(tab, gachaGroupId: ValuesOf("gachagroupid").LastOrDefault() ?? "", offerInView: id);
        else if (id != null && OfferManager.GetStoreOffer(id) is { } offer) PopupLoader.LoadInAppPurchasesPopup(tab, deepLinkOffer: offer);

        IEnumerable<string> ValuesOf(string key) => values.Where(pair => pair.Key.Equals(key, StringComparison.OrdinalIgnoreCase)).Select(pair => pair.Value);
    }
}
