/*
 * Makes the filter buttons work as a group of which one is lit, and narrows a list of packs by the
 * button's tiers or tags. Select lights the button and raises a static event; the other created
 * buttons hear it and put out their glow.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>One of the buttons above the card packs; it lets through either some tiers or some tags.</summary>
public sealed class GachaFilterButton : Component
{
    public static BkEvent<GachaFilterButton> OnFilterButtonSelected = new();

    private static readonly EngineLogger Log = new(nameof(GachaFilterButton));

    public Node SelectedGlow = null!;
    public List<GachaOfferTiers> TiersToShow = [];
    public List<string> TagsToShow = [];

    public void Select()
    {
        SelectedGlow.SetActive(true);
        OnFilterButtonSelected.Raise(this);
    }

    public void Deselect() => SelectedGlow.SetActive(false);

    /// <summary>
    /// Tiers win when both lists are filled. With both empty the tag filter runs with no tags and
    /// lets nothing through.
    /// </summary>
    public List<GachaOffer> Filter(List<GachaOffer> offers) =>
        TiersToShow.Count == 0 ? GachaFilterer.Filter(offers, TagsToShow) : GachaFilterer.Filter(offers, TiersToShow);

    protected override void OnCreate()
    {
        OnFilterButtonSelected += OnAnySelected;
        if (TiersToShow.Count > 0 && TagsToShow.Count > 0) Log.Error("Filter only by tiers or by tags, not both.");
    }

    private void OnAnySelected(GachaFilterButton button)
    {
        if (button != this) Deselect();
    }
}
