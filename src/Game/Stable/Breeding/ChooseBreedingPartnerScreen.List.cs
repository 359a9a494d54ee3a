using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The list: its order, its filters, its loading and its selection.</summary>
public sealed partial class ChooseBreedingPartnerScreen
{
    public Template SelectorTemplate = null!;
    public Node ScrollViewParent = null!;
    public Node HighLite = null!;
    public Node NoBreedingRightsMessage = null!;
    public Node NoMatchMessage = null!;
    public Node StoreButtonRow = null!;

    /// <summary>The way to a breeding right that the player has earned and not collected.</summary>
    public UncollectedRow EarnedRight = null!;
    public Node Spinner = null!;
    public Toggle sToggle = null!, aToggle = null!, bToggle = null!, cToggle = null!, dToggle = null!;
    public Toggle activeToggle = null!, inactiveToggle = null!;

    private readonly List<BreedingRightSelector> _cards = [];
    private BreedingRightSelector? _selectedCard;
    private ItemBin<BreedingContract>? _selectedContract;
    private string _gradeFilter = "S";
    private bool _showEmptyOnly, _isRefreshing;

    /// <summary>What the tutorial does once the list has been loaded.</summary>
    private Action? _onLoadingFinished;

    private (string Letter, Toggle Toggle)[] GradeToggles => [("S", sToggle), ("A", aToggle), ("B", bToggle), ("C", cToggle), ("D", dToggle)];

    /// <summary>Used-up rights first, then the best grade, then by name. Studs that are no longer offered are left out.</summary>
    public static List<(BreedingContract Contract, uint Count)> GetSortedBreedingRights() =>
    [
        .. User.Inventory.GetBreedingContracts(includeToBeRenewed: true)
            .Where(right => BreedingHorses.Contains(right.Key.HorseID))
            .OrderBy(right => right.Value > 0)
            .ThenByDescending(right => Grade.FromLetter(right.Key.Horse!.LetterGrade.CompoundLetter).Value)
            .ThenBy(right => right.Key.Horse!.Name, StringComparer.Create(BkLoc.Culture, ignoreCase: true))
            .Select(right => (right.Key, right.Value)),
    ];

    public void FilterToggleS(bool isOn) => FilterByGrade(isOn, "S");
    public void FilterToggleA(bool isOn) => FilterByGrade(isOn, "A");
    public void FilterToggleB(bool isOn) => FilterByGrade(isOn, "B");
    public void FilterToggleC(bool isOn) => FilterByGrade(isOn, "C");
    public void FilterToggleD(bool isOn) => FilterByGrade(isOn, "D");
    public void FilterActiveOnly(bool isOn) => FilterByRights(isOn, emptyOnly: false);
    public void FilterEmptyOnly(bool isOn) => FilterByRights(isOn, emptyOnly: true);

    /// <summary>Loads the list anew. Does nothing during a load, which reads the filters as late as it can.</summary>
    public void RefreshBreedingRights()
    {
        if (_isRefreshing) return;
        ClearSelection();
        Spinner.SetActive(true);
        EarnedRight.Show(Uncollected.Find(award => award.BringsCards));
        PerformTutorialStep();
        foreach (var card in _cards) card.Node.Destroy();
        _cards.Clear();
        StartRoutine(Load());
    }

    public void LockInputDuringRefresh(bool isActive)
    {
        foreach (var (_, toggle) in GradeToggles) toggle.Usable = isActive;
        activeToggle.Usable = inactiveToggle.Usable = isActive;
    }

    /// <summary>Sets the filters so that the best stud with whom the player can breed shows; if there is none, the best that can be renewed.</summary>
    private void SetInitialFilters()
    {
        var rights = GetSortedBreedingRights();
        _showEmptyOnly = rights.Count > 0 && rights.TrueForAll(right => right.Count == 0);
        if (rights.Count > 0) _gradeFilter = rights.First(right => right.Count > 0 || _showEmptyOnly).Contract.Horse!.LetterGrade.Letter;
        activeToggle.SetSilently(!_showEmptyOnly);
        inactiveToggle.SetSilently(_showEmptyOnly);
        foreach (var (letter, toggle) in GradeToggles) toggle.SetSilently(letter == _gradeFilter);
    }

    private void FilterByGrade(bool isOn, string letter)
    {
        if (!isOn) return;
        LockInputDuringRefresh(false);
        AudioManager.Instance?.PlayTickSound();
        _gradeFilter = letter;
        RefreshBreedingRights();
    }

    private void FilterByRights(bool isOn, bool emptyOnly)
    {
        if (!isOn) return;
        AudioManager.Instance?.PlayTickSound();
        _showEmptyOnly = emptyOnly;
        RefreshBreedingRights();
    }

    /// <summary>Makes the cards, with some frames before them for the spinner, and some after them until they are settled.</summary>
    private IEnumerator<Wait?> Load()
    {
        const int spinnerFrames = 3;
        _isRefreshing = true;
        try
        {
            UIManager.Instance.EnableInputLockScreenAndOverlay(!TutorialManager.IsV2TutorialDone());
            for (int i = 0; i < spinnerFrames; i++) yield return Wait.EndOfFrame;
            PopulateBreedingRightSelectors(GetSortedBreedingRights());
            Spinner.SetActive(false);
            for (int i = 0; i < spinnerFrames; i++) yield return Wait.EndOfFrame;
            // A step of the tutorial lifts the lock when it has spoken.
            (_onLoadingFinished ?? Unlock)();
        }
        finally
        {
            (_isRefreshing, _onLoadingFinished) = (false, null);
            if (IsAlive) LockInputDuringRefresh(true);
        }
    }

    private void PopulateBreedingRightSelectors(List<(BreedingContract Contract, uint Count)> rights)
    {
        foreach (var (contract, count) in rights)
        {
            if (contract.Horse!.LetterGrade.Letter != _gradeFilter || count == 0 != _showEmptyOnly) continue;
            var card = SelectorTemplate.Instantiate<BreedingRightSelector>(ScrollViewParent);
            card.SetData(contract, (int)count);
            _cards.Add(card);
        }
        NoBreedingRightsMessage.SetActive(rights.Count == 0);
        StoreButtonRow.GetComponent<Panel>()!.Style = rights.Count == 0 && !EarnedRight.Node.Active ? "primary" : "on-ink";
        NoMatchMessage.SetActive(rights.Count > 0 && _cards.Count == 0);
        BreedingRightScrollRect.ScrollToTop();
        if (_cards.Count > 0) OnRightsSelected(_cards[0]);
    }

    private void OnRightsSelected(BreedingRightSelector card)
    {
        (_selectedCard, _selectedContract) = (card, User.Inventory.FindBin(card.Contract));
        Barn3DHelper.ShowBehind(this, card.MyHorse);
        BreedButton.SetActive(card.CanBreed);
        HighLite.SetParent(card.HighLiteMount!);
        BkUtils.StretchToMax(HighLite.Rect!);
        HighLite.SetActive(TutorialManager.IsV2TutorialDone());
        SubtitleLabel.Value = $"{User.CurrentHorse!.Name} <> {card.MyHorse.Name}";
    }

    /// <summary>Deselects the card and takes the frame off it, or that would be destroyed with the card.</summary>
    private void ClearSelection()
    {
        (_selectedCard, _selectedContract) = (null, null);
        BreedButton.SetActive(false);
        HighLite.SetActive(false);
        HighLite.SetParent(Node);
        SubtitleLabel.Value = BkLoc.T("chooseBreedingPartnerWithUserHorse");
    }

    private void OnHorseRenewed(BreedingRightSelector? card) => Recount(card, 1);
    private void OnHorseSold(BreedingRightSelector? card, int remaining) => Recount(card, remaining);

    /// <summary>Shows how many rights are left after a sale or a renewal. The card keeps its place, even where the filters would now leave it out.</summary>
    private void Recount(BreedingRightSelector? card, int amount)
    {
        if (card == null || !_cards.Contains(card)) return;
        card.SetData(card.Contract, amount, animateAmount: true);
        if (card == _selectedCard) OnRightsSelected(card);
    }

    private static void Unlock() => UIManager.Instance.EnableInputLockScreenAndOverlay(false);
}
