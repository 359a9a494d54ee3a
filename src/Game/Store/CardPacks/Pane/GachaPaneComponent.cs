/*
 * Fills a carousel with one page and one dot for each group of packs. RefreshOffers does the work:
 * it chooses and groups the offers, rebuilds the pages and restores the page number. Season
 * updates, the daily rollover and a new filter all lead to it. The list _groups runs parallel to
 * the pages and turns a group's id into a page number, so both must be rebuilt together.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The store's breeding tab: a page for each group of card packs.</summary>
public sealed class GachaPaneComponent : UIComponentBase
{
    private const double SwitchDelay = 0.25;

    public Template OfferTemplate = null!;
    public Template PageDotTemplate = null!;
    public PageDots Pager = null!;
    public Node OfferContainer = null!;
    public Carousel ScrollParent = null!;
    public Node? LeftButton;
    public Node? RightButton;
    public UiRect Filters = null!;
    public GachaFilterButton? ActiveFilter;
    public Text VersusPoints = null!;

    /// <summary>The group of each page.</summary>
    private List<string> _groups = [];
    /// <summary>
    /// Used by one refresh and then emptied, so that later refreshes do not pull the player back to
    /// this group.
    /// </summary>
    private string _linkedGroup = "";

    /// <param name="groupId">The group to turn to once there are pages; may be empty.</param>
    public void Init(string groupId)
    {
        OnlineState.OnGlobalSeasonStateUpdate += RefreshOffers;
        OnlineState.OnDailyRollover += RefreshOffers;
        _linkedGroup = groupId;
        UpdateButtons();
    }

    /// <summary>Builds all pages anew, and stays on the page of the same number.</summary>
    public void RefreshOffers()
    {
        // The events can arrive while the tab is inactive. Nothing is built then, and the linked
        // group goes on waiting for a refresh that does run.
        if (!IsActiveAndEnabled) return;
        // Has to be read before the pages are removed.
        int page = ScrollParent.CurrentPage;
        ScrollParent.RemovePages();
        BkUtils.DeleteChildren(Pager.Node);
        var groups = InGroups(ChooseOffers());
        _groups = [.. groups.Select(group => group.Key)];
        groups.ForEach(AddPage);
        Pager.Rebuild();
        // The new list can be shorter: index 4 with only 3 pages left wraps to 0.
        ScrollParent.GoToPage(Wrap(page), animated: false);
        UpdateButtons();
        if (_linkedGroup.Length > 0) SwitchToOfferID(_linkedGroup);
        _linkedGroup = "";
    }

    public void SwitchToOfferID(string groupId)
    {
        // An unknown group is ignored. The index is looked up when the delay ends, since a refresh
        // in between can move or remove the group; a removed one gives -1, which becomes page 0.
        if (_groups.Contains(groupId)) CallAfterUnscaled(SwitchDelay, () => GoToPage(Math.Max(0, _groups.IndexOf(groupId))));
    }

    public void OnPageButtonPressed(int direction) => GoToPage(ScrollParent.CurrentPage + direction);

    public void GoToPage(int page)
    {
        ScrollParent.GoToPage(Wrap(page));
        UpdateButtons();
    }

    public void OnPageChanged(int page) => UpdateButtons();

    public void UpdateButtons()
    {
        LeftButton?.SetActive(ScrollParent.CurrentPage > 0);
        RightButton?.SetActive(ScrollParent.CurrentPage < ScrollParent.PageCount - 1);
    }

    /// <summary>Groups the packs for the pages: featured packs first, then the finest; a group stands where its first pack does.</summary>
    internal static List<IGrouping<string, GachaOffer>> InGroups(IEnumerable<GachaOffer> offers) =>
    [
        .. offers.OrderByDescending(offer => offer.Tags.Contains(nameof(OfferTag.featured)))
            .ThenBy(offer => offer.Tier)
            .ThenBy(offer => offer.ID, StringComparer.CurrentCultureIgnoreCase)
            .GroupBy(offer => offer.GroupID ?? offer.ID),
    ];

    protected override void OnCreate()
    {
        GachaFilterButton.OnFilterButtonSelected += OnFilterSelected;
        // Lights the starting filter. OnFilterSelected hears the event too, but returns at once
        // because this button is already the active one, so no refresh starts here.
        ActiveFilter?.Select();
    }

    private List<GachaOffer> ChooseOffers()
    {
        // Until the steps of both tutorial versions are complete, the first pack is the only offer
        // and the filter is not applied.
        if (!TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.ChooseBreedingHorse)
            || !TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.AddBreedingHorses))
            return OfferManager.GetGachaOffer(FirstPack.Id) is { } first ? [first] : [];
        // After the tutorial the first pack is left out. Without an active filter all the others
        // are shown.
        var offers = OfferManager.GetGachaOffers().FindAll(offer => offer.ID != FirstPack.Id);
        return ActiveFilter?.Filter(offers) ?? offers;
    }

    private void AddPage(IGrouping<string, GachaOffer> group)
    {
        var card = OfferTemplate.Instantiate<GachaOfferComponent>(OfferContainer);
        card.Node.Name = "Pack_" + group.Key;
        // Must come before AddOffer, as it hides the expiry and the sprite that an offer may
        // switch on.
        card.Initialize();
        foreach (var offer in group) card.AddOffer(offer);
        PageDotTemplate.Instantiate(Pager.Node);
    }

    /// <summary>
    /// Wraps to the opposite end rather than by remainder: with 5 groups, -1 gives 4, and both 5
    /// and 7 give 0.
    /// </summary>
    private int Wrap(int page) => page < 0 ? _groups.Count - 1 : page >= _groups.Count ? 0 : page;

    private void OnFilterSelected(GachaFilterButton button)
    {
        if (button == ActiveFilter) return;
        ActiveFilter = button;
        RefreshOffers();
    }
}
