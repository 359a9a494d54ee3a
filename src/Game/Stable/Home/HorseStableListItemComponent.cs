using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// The action strip below a horse's card: where it lives, what can be done with it, and why something cannot. A press only
/// raises an event; the screen decides.
/// </summary>
public sealed partial class HorseStableListItemComponent : Component
{
    private const int OwnedStalls = 2;

    public static BkEvent<HorseStableListItemComponent, RaceEvent?> OnRaceNowSelected = new();
    public static BkEvent<HorseStableListItemComponent> OnTrainNowSelected = new();
    public static BkEvent<HorseStableListItemComponent> OnInfoSelected = new();
    public static BkEvent<HorseStableListItemComponent> OnRetireSelected = new();
    public static BkEvent<HorseStableListItemComponent> OnSellSelected = new();
    public static BkEvent<HorseStableListItemComponent> OnMoveToStableSelected = new();

    /// <summary>The stall's name with its icon, which moves into the horse's card.</summary>
    public Node Location = null!;
    public Text StableDescription = null!;
    public Image StableIcon = null!;
    public Node FoalButtonsContainer = null!;
    public AnimatedButton FoalSellButton = null!;
    public AnimatedButton FoalMoveToStableButton = null!;
    public Text FoalMoveToStablePrice = null!;
    public Image FoalMoveToStablePriceIcon = null!;
    public Node ReadyToRace = null!;
    public Text ReadyToRaceLabel = null!;
    public Node RaceHorseButtonsContainer = null!;
    public AnimatedButton RaceButton = null!;
    public AnimatedButton TrainButton = null!;
    public Node? AlreadyRaced;
    public Text? RacedLabel, RacedPlace;
    public Node? AlreadyTrained;
    public AnimatedButton MoreButton = null!;
    public AnimatedButton InfoButton = null!;
    public Node MoreButtonsContainer = null!;
    public Node MoreButtonsArrow = null!;
    public AnimatedButton RaceHorseRetireButton = null!;
    public AnimatedButton RaceHorseSellButton = null!;
    public Node MoreButtonContent = null!;
    public Node CloseButtonContent = null!;
    public Node ExhaustedContainer = null!;
    public Image RejuvenationItemImage = null!;
    public Text RejuvenationItemRestAmount = null!;
    public Text RejuvenationTitle = null!;
    public Node RetiredHorseButtonsContainer = null!;
    public AnimatedButton RetiredHorseSellButton = null!;
    public Text RetiredCareer = null!;
    public Graphic TeamColorJersey = null!;
    public Node HorseCardMount = null!;

    [Layout] private float _iconOffset = 10;

    private Offers.NamedOffer? _moveOffer;

    public Horse MyHorse { get; set; } = null!;

    protected override void OnCreate() => User.Stable.OnStableUpdateFinished += UpdateHorse;
    protected override void OnDestroyed() => User.Stable.OnStableUpdateFinished -= UpdateHorse;

    /// <summary>Takes over the horse's new object: the stable makes new ones with each update. One that has just been sold stays as it was.</summary>
    public void UpdateHorse()
    {
        if (User.Stable.FindLivingHorse(MyHorse.ID) is { } horse) SetData(horse);
    }

    public void SetData(Horse horse)
    {
        MyHorse = horse;
        TeamColorJersey.Color = ColorManager.UIColors[User.Game.Colors.BaseColor];
        ExhaustedContainer.SetActive(false);
        ShowMovePrice();
        InitializeButtonModules();
        ShowLocation();
    }

    public void OnItemSelected()
    {
        Node.KillTweens();
        User.Game.SelectedHorseID = MyHorse.ID;
        Barn3DHelper.Instance?.LookAtHorse(MyHorse);
    }

    public void OnItemDeselected() => Node.KillTweens();

    /// <summary>Hides the buttons of which the tutorial has not spoken yet.</summary>
    public void HideEarlyGameElements(bool hideRaceButton, bool hideTrainButton)
    {
        MoreButton.Node.SetActive(false);
        InfoButton.Node.SetActive(false);
        Location.SetActive(false);
        if (hideTrainButton) Hide(AlreadyTrained, TrainButton.Node);
        if (hideRaceButton) Hide(AlreadyRaced, RaceButton.Node);
    }

    public void OnRaceNowPressed() => OnRaceNowSelected.RaiseFrom(this, this, null);
    public void OnTrainNowPressed() => OnTrainNowSelected.RaiseFrom(this);
    public void OnHorseInfoButtonPressed() => OnInfoSelected.RaiseFrom(this);
    public void OnRetirePressed() => OnRetireSelected.RaiseFrom(this);
    public void OnSellPressed() => OnSellSelected.RaiseFrom(this);
    public void OnMoveToStablePressed() => OnMoveToStableSelected.RaiseFrom(this);
    public void OnTeamColorsSelected() => OpenTeamColors();

    /// <summary>Opens the silks' screen on a grown horse: it shows them on a rider, whom a foal cannot carry.</summary>
    internal static void OpenTeamColors()
    {
        if (User.Stable.AdultHorses is not [var firstAdult, ..])
        {
            PopupLoader.LoadGenericPop("UHOH", "NOTEAMCOLORSWARNING", new PopupButtonData("OKAY"));
            return;
        }
        if (User.CurrentHorse!.GetModule<AgingModule>().IsFoal) User.Game.SelectedHorseID = firstAdult.ID;
        TeamColorsScreen.Open();
    }

    private void ShowMovePrice()
    {
        _moveOffer = OfferManager.GetStaticOffer("move_horse_to_stable");
        if (_moveOffer == null)
        {
            Logger.Error("No Move To Store Offer Found");
            return;
        }
        FoalMoveToStablePrice.Value = UIUtils.VirtualCurrencyAmount(_moveOffer.VcPrice);
        FoalMoveToStablePriceIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(_moveOffer.VcPrice);
    }

    private void ShowLocation()
    {
        var status = MyHorse.GetModule<RacingModule>().RaceStatus;
        bool hasStall = status == RacingStatus.RACING;
        StableIcon.Enabled = hasStall;
        BkUtils.SetLocalPosX(StableDescription.Node, hasStall ? _iconOffset : 0);
        StableDescription.Value = hasStall ? DescribeStall() : BkLoc.T("stableStallPasture").ToUpper() + DescribePastureHorse(status);
    }

    private string DescribeStall()
    {
        int slot = User.Stable.GetStableSlotForHorse(MyHorse);
        var stall = BkLoc.T("stableStallWithNum", new BkLocHash("num", (slot + 1).ToDigits()));
        var lease = slot < OwnedStalls
            ? BkLoc.T("stableStallLeasePermanent")
            : BkLoc.T("stableStallLeaseRemaining", new BkLocHash("months", (User.Stable.StableSlots[slot].LeaseEndMonth - User.Game.MonthsPlayed).ToDigits()));
        return (stall + " | " + lease).ToUpper();
    }

    private string DescribePastureHorse(RacingStatus status) =>
        MyHorse.GetModule<AgingModule>().IsFoal ? " | " + BkLoc.T("FOAL")
        : status == RacingStatus.RETIRED ? " | " + BkLoc.T("retired")
        : "";

    private static void Hide(params Node?[] nodes)
    {
        foreach (var node in nodes) node?.SetActive(false);
    }
}
