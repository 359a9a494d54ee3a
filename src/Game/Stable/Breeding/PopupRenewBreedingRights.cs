using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The popup that buys one more right to a stud whose rights are used up.</summary>
public sealed class PopupRenewBreedingRights : UIPopupBase
{
    private const string SelectorKey = "selector", ContractKey = "contract";

    /// <summary>Raised after the purchase, with the card that opened the popup.</summary>
    public static BkEvent<BreedingRightSelector?> OnHorseRenewed = new();

    public AnimatedButton ConfirmButton = null!;
    public Node NotEnoughCurrency = null!;
    public BreedingRightSelector BreedingRightDisplay = null!;
    public Text RenewCost = null!;
    public Text UserBalance = null!;
    public Image RenewCurrencyIcon = null!;
    public Image BalanceIcon = null!;

    private string _rightId = "";

    public static void Open(BreedingRightSelector? selector, BreedingContract contract) =>
        PopupLoader.LoadPopup(Popups.Popup_RenewBreedingRights, new ScreenParams { [SelectorKey] = selector, [ContractKey] = contract });

    protected override void PopupStart()
    {
        RightsExchange.ShowBalance(UserBalance, BalanceIcon, RenewCurrencyIcon);
        if (GetScreenParam<BreedingContract>(ContractKey) is not { } contract) return;
        _rightId = contract.HorseID;
        BreedingRightDisplay.SetData(contract, amount: 0);
        var stud = BreedingRightDisplay.MyHorse;
        BreedingRightDisplay.ForceHorseRender(stud);
        uint price = ConfigurationManager.RuntimeConfiguration.GetBreedingRightRenewValue(stud.LetterGrade.CompoundLetter);
        RenewCost.Value = price.ToGrouped();
        bool canAfford = User.Wallet.HasSufficientFunds(RightsExchange.Amount(price));
        ConfirmButton.Node.SetActive(canAfford);
        NotEnoughCurrency.SetActive(!canAfford);
    }

    public void OnRenewButtonPressed()
    {
        ConfirmButton.Usable = false;
        Game.RenewBreedingRight(_rightId, ShowDoobersAndExit);
    }

    public void ShowDoobersAndExit()
    {
        AudioManager.Instance?.PlayDingNeigh();
        OnHorseRenewed.Raise(GetScreenParam<BreedingRightSelector>(SelectorKey));
        if (IsAlive) CallAfter(0.5, ClosePopup);
    }
}
