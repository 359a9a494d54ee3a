using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The popup that sells some or all of the rights to one stud.</summary>
public sealed class PopupSellBreedingRights : UIPopupBase
{
    private const string SelectorKey = "selector", ContractKey = "contract", AmountKey = "amount";
    private const int AmountPerDoober = 10;

    /// <summary>Raised after the sale, with the card that opened the popup and the number of rights that are left.</summary>
    public static BkEvent<BreedingRightSelector?, int> OnHorseSold = new();

    public BreedingRightSelector BreedingRightDisplay = null!;
    public Text SellValue = null!;
    public Text CurSliderValue = null!;
    public Text UserBalance = null!;
    public Slider SellSlider = null!;
    public Node SellButton = null!;
    public Node SliderContainer = null!;
    public Image RenewCurrencyIcon = null!;
    public Image BalanceIcon = null!;

    private ItemBin<BreedingContract>? _bin;
    private uint _sliderValue, _saleAmount;
    private bool _isAwake;

    private int RightsHeld => GetScreenParam<int>(AmountKey);

    public static void Open(BreedingRightSelector? selector, BreedingContract contract, int amount) =>
        PopupLoader.LoadPopup(Popups.Popup_SellBreedingRights, new ScreenParams { [SelectorKey] = selector, [ContractKey] = contract, [AmountKey] = amount });

    protected override void PopupStart()
    {
        RightsExchange.ShowBalance(UserBalance, BalanceIcon, RenewCurrencyIcon);
        if (GetScreenParam<BreedingContract>(ContractKey) is not { } contract) return;
        BreedingRightDisplay.SetData(contract, RightsHeld);
        BreedingRightDisplay.ForceHorseRender(BreedingRightDisplay.MyHorse);
        (SellSlider.Maximum, SellSlider.Value) = (RightsHeld, RightsHeld);
        SliderContainer.SetActive(RightsHeld > 1);
        _bin = User.Inventory.FindBin(contract);
        _isAwake = true;
        OnSliderChange();
    }

    public void OnSliderChange()
    {
        if (!_isAwake) return;
        _sliderValue = (uint)SellSlider.Value;
        _saleAmount = CalculateSaleAmount();
        CurSliderValue.Value = _sliderValue.ToGrouped();
        SellValue.Value = _saleAmount.ToGrouped();
    }

    public uint CalculateSaleAmount() =>
        ConfigurationManager.RuntimeConfiguration.GetBreedingRightSellValue(BreedingRightDisplay.MyHorse.LetterGrade.CompoundLetter) * _sliderValue;

    public void OnSellButtonPressed()
    {
        if (_bin == null) return;
        SellButton.SetActive(false);
        SellSlider.Usable = false;
        Game.SellBreedingRights(_bin.Id, _sliderValue, ShowDoobersAndExit);
    }

    public void ShowDoobersAndExit()
    {
        AudioManager.Instance?.PlayDingNeigh();
        OnHorseSold.Raise(GetScreenParam<BreedingRightSelector>(SelectorKey), RightsHeld - (int)_sliderValue);
        if (!IsAlive) return;
        DooberManager.Instance.SpawnDoobers(RightsExchange.Doobers, (int)(_saleAmount / AmountPerDoober), SellButton.Position);
        CallAfter(0.5, ClosePopup);
    }
}
