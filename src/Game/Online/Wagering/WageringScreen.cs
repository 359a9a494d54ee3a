/*
 * Runs the betting slip around one unfinished bet, _wager. Init builds the stall rows and
 * subscribes to the static events of the rows and the popup. Each handler changes _wager and calls
 * RefreshLabels, which writes the labels and decides whether BetButton can be used. OnBetNowTapped
 * asks for confirmation, and PlaceWager then gives the bet to WagerManager and starts a new one.
 * Init comes first, then AllowWagers and Show, as Init leaves the module switched off.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The betting slip for an online race: type, amount and picks. No lobby shows it yet.</summary>
public sealed class WageringScreen : Component
{
    private const int Stalls = 12;

    public Node WageringModuleContainer = null!;
    public Template HorseRowTemplate = null!;
    public Node HorseWagerScrollViewParent = null!;
    public WagerScrollComponent WagerPopup = null!;
    public MyWagersPane MyWagers = null!;
    public Text WagerTypeLabel = null!;
    public Text WagerAmountLabel = null!;
    public Text WagerTotalLabel = null!;
    public Text YourWagerText = null!;
    public Graphic YourWagerBacking = null!;
    public Color ValidWagerBackingColor;
    public Color InvalidWagerBackingColor;
    public Button BetButton = null!;

    private readonly List<WagerHorseSelectorRow> _horseRows = [];
    /// <summary>
    /// The bet being put together; it belongs to the slip until PlaceWager hands this same object
    /// to WagerManager.
    /// </summary>
    private Wager _wager = new();

    public Lobby? Lobby { get; private set; }
    public OnlinePreRacePresentationHelper? Gate { get; private set; }
    public IReadOnlyList<RegistrationData> Entrants { get; private set; } = [];

    /// <summary>A row for each stall. Whoever shows the slip gives them their horses.</summary>
    public IReadOnlyList<WagerHorseSelectorRow> HorseRows => _horseRows;

    /// <summary>
    /// To be called once for a slip: a second call would add twelve more rows and subscribe the
    /// handlers again. Stalls are numbered from 1 and start empty.
    /// </summary>
    public void Init(Lobby? lobby, OnlinePreRacePresentationHelper? gate)
    {
        (Lobby, Gate) = (lobby, gate);
        for (int post = 1; post <= Stalls; post++)
        {
            _horseRows.Add(HorseRowTemplate.Instantiate<WagerHorseSelectorRow>(HorseWagerScrollViewParent));
            _horseRows[^1].SetData(null, post);
        }
        _wager = new Wager();
        WagerPopup.Hide();
        DisableWagers();
        WagerScrollRow.OnWagerTypeTapped += OnWagerTypeTapped;
        WagerScrollRow.OnWagerAmountTapped += OnWagerAmountTapped;
        WagerHorseSelectorRow.OnWagerHorseSelected += OnWagerHorseSelected;
    }

    public void AllowWagers() => WageringModuleContainer.SetActive(true);

    public void DisableWagers() => WageringModuleContainer.SetActive(false);

    public void UpdateEntrants(IEnumerable<RegistrationData> entrants) => Entrants = [.. entrants];

    public void Show()
    {
        RefreshLabels();
        Node.SetActive(true);
    }

    public void OnMyWagersTapped() => MyWagers.Show();

    public void OnChooseTypeTapped() => WagerPopup.Show("Select a wager type", WagerScrollComponent.Kind.Type);

    public void OnChooseAmountTapped() => WagerPopup.Show("Select amount", WagerScrollComponent.Kind.Amount);

    public void OnBetNowTapped()
    {
        var slip = new BkLocHash(
            "type", WagerScrollRow.NameOf(_wager.WagerType).ToUpper(),
            "amount", UIUtils.ToKMB(_wager.WagerAmount),
            "horses", _wager.GetCommaListOfHorseIds().Trim(),
            "total", UIUtils.ToKMB(_wager.TotalWagerCost));
        PopupLoader.LoadGenericPop("CONFIRMATION", new LocalizationKey("wager-slip", slip), new PopupButtonData("CONTINUEBUTTON", PlaceWager));
    }

    private void PlaceWager()
    {
        WagerManager.Instance.AddWager(_wager);
        // A fresh object, or later taps would change the bet already placed. It begins with WIN,
        // 1000 and no picks.
        _wager = new Wager();
        // The marks must go because the new bet has no picks; a mark left on would make the next
        // tap a removal.
        foreach (var row in _horseRows) row.SetSelected(false);
        RefreshLabels();
    }

    private void OnWagerTypeTapped(WagerTypes type)
    {
        // The picks stay as they are: two picks that are valid for an EXACTA are not valid for a
        // TRIFECTA until a third is added.
        _wager.WagerType = type;
        WagerPopup.Hide();
        RefreshLabels();
    }

    private void OnWagerAmountTapped(double amount)
    {
        _wager.WagerAmount = amount;
        WagerPopup.Hide();
        RefreshLabels();
    }

    private void OnWagerHorseSelected(WagerHorseSelectorRow row)
    {
        // A pick is stored by post number at the end of the list, so the order is that of the
        // taps: 3 on, 7 on, 3 off, 3 on gives 7,3.
        if (row.IsSelected) _wager.HorseIds.Add(row.PostPosition.ToDigits());
        else _wager.HorseIds.Remove(row.PostPosition.ToDigits());
        RefreshLabels();
    }

    private void RefreshLabels()
    {
        WagerTypeLabel.Value = WagerScrollRow.NameOf(_wager.WagerType).ToUpper();
        WagerAmountLabel.Value = UIUtils.ToKMB(_wager.WagerAmount);
        WagerTotalLabel.Value = UIUtils.ToKMB(_wager.WagerAmount * _wager.HorseIds.Count);
        YourWagerText.Value = BkLoc.T("wager-picks", new BkLocHash("horses", _wager.GetCommaListOfHorseIds().Trim()));
        BetButton.Usable = _wager.IsValid;
        YourWagerBacking.Color = _wager.IsValid ? ValidWagerBackingColor : InvalidWagerBackingColor;
    }
}
