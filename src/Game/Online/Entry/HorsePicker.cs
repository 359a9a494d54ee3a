/*
 * Builds one card for each horse in the stable and keeps track of which one is chosen. SetData
 * shows the race and its price, then creates the cards, and the first horse that may enter is
 * selected at once. A click on a card goes through HandleCardClicked to the same Select, which
 * moves the highlight, turns on the enter button and, online, prices the race anew. The form
 * enters nothing itself: it raises OnEnter with the chosen horse and leaves the rest to the
 * subscriber.
 */
using Klavern.Engine;
using Klavern.Scheduling;
using RaceType = Klavern.OnlineHorseCardComponent.RaceType;

namespace Klavern;

/// <summary>The entry form of online races and live events: the race, the stable's horses to choose from, the fee and the button that enters.</summary>
public sealed class HorsePicker : Component
{
    /// <summary>Where the presenter speaks when nobody may run: the reasons below the first two horses can be read meanwhile.</summary>
    private const float SpeechBelowHorse = -120;

    public OnlineRaceCardDetails CardDetails = null!;
    public Template HorseCardTemplate = null!;
    public Node ScrollViewParent = null!;
    public Button EnterRaceButton = null!;
    public Text CountdownLabel = null!;
    public Node SelectedHorseHighlight = null!;
    public Text SelectedHorseName = null!;
    public Image EntryIcon = null!;
    public Text EntryCostLabel = null!;
    public Node ActionCost = null!;
    public Text ActionCostLabel = null!;

    private RaceEvent _race = null!;
    private RaceType _type;

    public BkEvent<Horse> OnEnter { get; set; } = new();
    /// <summary>
    /// Stays null as long as no horse has been selected, which is how SortAndPopulateHorses knows
    /// that nobody may run.
    /// </summary>
    public Horse? SelectedHorse { get; private set; }

    /// <summary>Fills the form for a race; call it once. Online, fee and purse follow the chosen horse's grade, and a horse runs once a month.</summary>
    public void SetData(RaceEvent race, RaceType type)
    {
        (_race, _type) = (race, type);
        HorseCardInputCatcher.OnInputCatchEvent += HandleCardClicked;
        CardDetails.SetData(race);
        // Must follow CardDetails.SetData, which writes the race's plain purse that Show replaces.
        // A live event keeps the plain purse and fee whichever horse is chosen.
        if (type == RaceType.Online) Show(OnlineTerms.Of(race));
        else ShowFee(race.EntryFee);
        // Has to come before the cards are made, since selecting the first fit horse turns the
        // button on again.
        EnterRaceButton.Usable = false;
        SortAndPopulateHorses();
    }

    public void OnRaceEnterButtonSelected()
    {
        Logger.Debug("try to load " + _race.Name);
        // Relies on the button being usable only after Select has set a horse.
        OnEnter.Raise(SelectedHorse!);
    }

    /// <summary>
    /// Takes away the horse that Select put behind the form.
    /// </summary>
    protected override void OnDestroyed() => Barn3DHelper.ShowBehind(this, null);

    private void SortAndPopulateHorses()
    {
        // True sorts before false and the sort is stable, so fit horses come first and each group
        // keeps the stable's order: A unfit, B fit, C fit gives B, C, A.
        foreach (var horse in User.Stable.StableHorses.OrderByDescending(IsQualified)) CreateHorseCard(horse);
        if (SelectedHorse != null) return;
        SelectedHorseHighlight.SetActive(false);
        AudioManager.Instance?.PlayErrorSmall();
        PopupLoader.ShowTutorialPopup("noHorseQualified", yOffset: SpeechBelowHorse);
    }

    /// <summary>
    /// Decides only the order of the cards; whether a horse may enter is the answer of its card's
    /// SetData. A live event overlooks that the horse has raced already, just as the card does.
    /// </summary>
    private bool IsQualified(Horse horse) =>
        RaceDebugUtils.ShouldIgnoreRaceRequirements() || HorseUtils.IsHorseQualifiedForRace(horse, _race, ignoreRacedToday: _type == RaceType.LiveEvent);

    private void CreateHorseCard(Horse horse)
    {
        var card = HorseCardTemplate.Instantiate<OnlineHorseCardComponent>(ScrollViewParent);
        card.HorseCard.SetData(horse);
        bool mayEnter = card.SetData(horse, _race.Requirements, _type);
        card.Catcher.InputBlocker!.SetActive(true);
        card.Catcher.AttachToHorse(horse);
        // Only the first horse that may enter is picked; later ones must not take the selection
        // from it.
        if (mayEnter && SelectedHorse == null) Select(card.Catcher);
    }

    private void HandleCardClicked(HorseCardInputCatcher catcher)
    {
        foreach (var node in (Node[])[catcher.Node, SelectedHorseName.Node])
        {
            // A quick second click would otherwise start the punch from a half-scaled node, so the
            // running tween is stopped and the scale set back to 1 first.
            node.KillTweens();
            BkUtils.SetLocalScale(node, 1);
            BkUtils.PunchScale(node);
        }
        Select(catcher);
        AudioManager.Instance?.PlayButtonSound();
    }

    /// <summary>
    /// Shared by the automatic first choice and by clicks; the punch and the sound stay in
    /// HandleCardClicked, so that opening the form is quiet. It does not check whether the horse
    /// may enter.
    /// </summary>
    private void Select(HorseCardInputCatcher catcher)
    {
        var horse = SelectedHorse = catcher.AttachedHorse!;
        SelectedHorseName.Value = horse.Name;
        EnterRaceButton.Usable = true;
        AttachHighlightToCatcher(catcher);
        Barn3DHelper.ShowBehind(this, horse);
        if (_type == RaceType.Online) Show(OnlineTerms.For(horse, _race));
    }

    private void Show(OnlineTerms terms)
    {
        CardDetails.OverrideRacePurse(terms.Purse);
        ShowFee(terms.Fee);
    }

    private void AttachHighlightToCatcher(HorseCardInputCatcher catcher)
    {
        SelectedHorseHighlight.SetActive(true);
        // One highlight serves all cards and moves from one to the next, so its position and scale
        // are reset once it hangs under the new card.
        SelectedHorseHighlight.SetParent(catcher.Node);
        SelectedHorseHighlight.SetAsFirstSibling();
        BkUtils.ResetToZero(SelectedHorseHighlight, resetScale: true);
    }

    /// <summary>Action points stand beside the money, unless they are the whole fee.</summary>
    private void ShowFee(VirtualCurrencyBundle fee)
    {
        // Without money the fee itself supplies icon and amount. A fee of 500 money and 3 actions
        // shows 500 with 3 beside it; a fee of 3 actions alone shows them in the main place and
        // hides ActionCost.
        var money = fee.Money.FirstOrDefault();
        EntryIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(money ?? fee);
        EntryCostLabel.Value = UIUtils.VirtualCurrencyAmount(money ?? fee, useKmb: true);
        ActionCost.SetActive(money != null && fee.Actions.Value > 0);
        ActionCostLabel.Value = fee.Actions.Value.ToDigits();
    }
}
