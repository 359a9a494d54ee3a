using Klavern.Engine;

namespace Klavern;

/// <summary>The wheel of boosts. Until the tutorial is over it stands still on "no boost".</summary>
public sealed class TrainingBoostToggle : ChoiceWheel
{
    private const string NoBoostOffer = "training_boost_noboost";

    public static BkEvent OnToggle = new();

    public Node Arrows = null!;

    public void Init(List<DisplayOffer> offers, Template pageTemplate)
    {
        bool isOpen = TutorialManager.IsMyTutorialDone();
        if (!isOpen) offers = OfferManager.GetStoreOffer(NoBoostOffer) is { } none ? [none] : [];
        foreach (var offer in offers) pageTemplate.Instantiate<TrainingBoostScroller>(Container).SetData(offer);
        ScrollSnap.CanSwipe = isOpen;
        Arrows.SetActive(isOpen);
        if (isOpen) StartOn(offers.Count - 1);
    }

    public DisplayOffer? GetCurrentOffer() => ScrollSnap.CurrentPageNode?.GetComponent<TrainingBoostScroller>()?.Offer;

    /// <summary>Called by the layout: a tap anywhere on the row shows the next boost, and behind the last one "no boost" again.</summary>
    public void OnRowTapped() => ScrollSnap.GoToPage((ScrollSnap.CurrentPage + ScrollSnap.PageCount - 1) % ScrollSnap.PageCount);

    protected override void OnTurned() => OnToggle.RaiseFrom(this);
}
