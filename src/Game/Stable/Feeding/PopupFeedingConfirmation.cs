using Klavern.Engine;

namespace Klavern;

/// <summary>The popup that confirms a feeding: effect and price first, then the new weight. It ends on the stable home.</summary>
public sealed class PopupFeedingConfirmation : UIPopupBase
{
    private const string OfferKey = "food_offer", WeightKey = "old_weight";
    private const double SecondsToWeight = 0.5, SecondsToDifference = 0.75, SecondsToEnd = 2.75;

    public Text Title = null!;
    public Node PhaseOne = null!, PhaseTwo = null!, TapArea = null!;
    public RawImage HorseImage = null!;
    public Image FoodIcon = null!;

    /// <summary>The horse with its food; and the food alone, for a window in which the horse itself stands beside the popup.</summary>
    public Node HorseWithFood = null!;
    public Image FoodAlone = null!;
    public Text FoodDetails = null!;
    public Text WeightBefore = null!, WeightAfter = null!, FinalWeight = null!;
    public Text WeightDiffBefore = null!, WeightDiffAfter = null!, FinalWeightDiff = null!;
    /// <summary>What the differences are counted from.</summary>
    public Text IdealWeight = null!;
    public Node InventoryGroup = null!, RealCostGroup = null!;
    public Text InventoryCount = null!, CostFromInventory = null!, CostLabel = null!;
    public Image CostIcon = null!;
    public AttributeWithIconDisplay WeightMeter = null!;

    private Meal? _meal;
    private bool _flashHasEnded, _didFeed;

    private static VarianceAttribute Weight => User.CurrentHorse!.GetModule<RacingModule>().Weight;

    public static void Open(DisplayOffer food, VarianceAttribute oldWeight, Action? onClose = null) => PopupLoader.LoadPopup(Popups.PopupFeedingConfirmation,
        new ScreenParams { [OfferKey] = food, [WeightKey] = oldWeight, [ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(onClose) });

    protected override void PopupStart()
    {
        PhaseOne.SetActive(true);
        PhaseTwo.SetActive(false);
        if (GetScreenParam<DisplayOffer>(OfferKey) is not { } offer) return;

        _meal = new Meal(offer);
        PreviewManager.Instance.RenderHorseToImage(User.CurrentHorse!, HorseImage, HorsePreviewParams.AngledFacingRight);
        Title.Value = _meal.Food.GetName();
        FoodIcon.Sprite = FoodAlone.Sprite = IconManager.SpriteFromFood(_meal.Food);
        Canvas.Moved += ShowHorseOnce;
        ShowHorseOnce();
        FoodDetails.Value = BkLoc.T(_meal.Food.FoodType + "_DETAILS");
        ShowWeights(Weight, _meal.Gain);
        ShowCost(_meal);
    }

    protected override void OnPopupDestroyed()
    {
        Canvas.Moved -= ShowHorseOnce;
        PreviewManager.EndPreviewIn(HorseImage);
    }

    public static void ShowWeightDiff(Text label, int difference)
    {
        label.Value = BkLoc.T("weightDifference", new BkLocHash("weight", difference == 0 ? BkLoc.T("IDEAL") : Pounds(difference)));
        label.Color = ColorManager.UIColors[difference == 0 ? ColorEnum.GREEN_NORMAL_03 : ColorEnum.RED_03];
    }

    public void OnConfirmButtonPressed()
    {
        if (_didFeed || _meal == null) return;
        SetFeeding(true);
        if (_meal.IsWater) DoPhaseTwo();
        else if (User.Inventory.FindBin(_meal.Food) is { } bin) Feed(bin.Id);
        else PurchaseManager.Purchase(_meal.Offer, (_, newItems) => Feed(newItems.Keys.First()), (_, _) => SetFeeding(false));
    }

    public void OnScreenTapped()
    {
        if (_flashHasEnded) OnPhaseTwoComplete();
    }

    private void Feed(string inventoryId) => Game.Feed(User.CurrentHorse!.ID, inventoryId, DoPhaseTwo, onFailure: () =>
    {
        SetFeeding(false);
        if (!Game.Failure.IsRefusal) UnfedHorse.LeaveToNextStart();
        if (IsAlive) ShowCost(_meal!);
        Game.Failure.ShowPopup();
    });

    /// <summary>Locks the popup while the horse is fed: there is no way back, unless the feeding fails.</summary>
    private void SetFeeding(bool isFeeding)
    {
        _didFeed = DISALLOW_ANDROID_BACK = isFeeding;
        UIManager.Instance.SetNetworkInputLock(isFeeding);
    }

    private void DoPhaseTwo()
    {
        UnfedHorse.Forget();
        _didFeed = DISALLOW_ANDROID_BACK = true;
        UIManager.Instance.SetNetworkInputLock(false);
        if (!IsAlive)
        {
            UIUtils.ReturnToMainMenu();
            return;
        }
        foreach (var hidden in (Node?[])[PhaseOne, CloseButton, FinalWeight.Node, FinalWeightDiff.Node]) hidden?.SetActive(false);
        PhaseTwo.SetActive(true);
        TapArea.SetActive(true);
        AudioManager.Instance?.PlayCameraFlash();
        CameraFlash.PlayFlash(() => _flashHasEnded = true);
        BkUtils.PunchScale(HorseImage.Node);
        BkUtils.PunchScale(FoodAlone.Node);
        WeightMeter.SetOneAttribute(HorseAttributes.WEIGHT, Weight, animate: false);
        CallAfter(SecondsToWeight, () => Reveal(FinalWeight, Sound.TICK));
        CallAfter(SecondsToDifference, () => Reveal(FinalWeightDiff, Sound.DING_NEIGH));
        CallAfter(SecondsToEnd, OnPhaseTwoComplete);
    }

    private void OnPhaseTwoComplete()
    {
        _flashHasEnded = false;
        StopRoutines();
        UIManager.Instance.LockHudButtons(false);
        ClosePopup();
        UIUtils.ReturnToMainMenu();
    }

    private void ShowHorseOnce()
    {
        bool isBeside = Canvas.PanelShare > 0;
        HorseWithFood.SetActive(!isBeside);
        FoodAlone.Node.SetActive(isBeside);
    }

    private void ShowWeights(VarianceAttribute weight, int gain)
    {
        WeightBefore.Value = Pounds(weight.Current);
        WeightAfter.Value = FinalWeight.Value = Pounds(weight.Current + gain);
        IdealWeight.Value = BkLoc.T("feeding_ideal", new BkLocHash("weight", Pounds(weight.Ideal)));
        ShowWeightDiff(WeightDiffBefore, weight.Offset);
        ShowWeightDiff(WeightDiffAfter, weight.Offset + gain);
        ShowWeightDiff(FinalWeightDiff, weight.Offset + gain);
    }

    private void ShowCost(Meal meal)
    {
        InventoryGroup.SetActive(meal.Owned > 0);
        RealCostGroup.SetActive(meal.Owned == 0);
        InventoryCount.Value = BkLoc.T("numOwnedOfItem", new BkLocHash("amount", meal.Owned.ToGrouped()));
        CostFromInventory.Value = BkLoc.T("costOfFeedingFromInventory", new BkLocHash("food", meal.Food.GetName()));
        CostIcon.Node.SetActive(!meal.Offer.IsFree);
        if (!meal.Offer.IsFree) CostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(meal.Offer.VcPrice);
        CostLabel.Value = UIUtils.VirtualCurrencyAmount(meal.Offer.VcPrice);
    }

    private static void Reveal(Text label, Sound sound)
    {
        AudioManager.Instance?.PlayClip(sound);
        label.Node.SetActive(true);
        BkUtils.PunchScale(label.Node);
    }

    private static string Pounds(int weight) => BkLoc.T("WEIGHT_IN_POUNDS_SHORT", new BkLocHash("weight", weight.ToGrouped()));
}
