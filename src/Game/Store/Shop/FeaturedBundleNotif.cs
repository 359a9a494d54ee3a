using Klavern.Engine;

namespace Klavern;

/// <summary>A badge that marks the store's featured tab while it holds an offer that this device has not shown yet.</summary>
public sealed class FeaturedBundleNotif : UIComponentBase
{
    public Toggle FeatureToggle = null!;
    public Node AlertNotif = null!;

    private static IEnumerable<string> SeenKeys => OfferManager.GetStoreOffers(OfferTag.featured).Select(offer => "iap_seen_" + offer.ID);

    protected override void OnCreate()
    {
        AlertNotif.SetActive(!SeenKeys.All(Preferences.Has));
        FeatureToggle.OnChange += OnNotifTapped;
    }

    private void OnNotifTapped(bool isOn)
    {
        if (!isOn) return;
        foreach (string key in SeenKeys) Preferences.SetInt(key, 1);
        Preferences.Save();
        AlertNotif.SetActive(false);
    }
}
