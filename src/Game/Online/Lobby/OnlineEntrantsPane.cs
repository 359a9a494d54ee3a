using Klavern.Engine;

namespace Klavern;

/// <summary>A row for every stall of an online race, filled in the order in which the entrants came.</summary>
public sealed class OnlineEntrantsPane : Component
{
    public Template HorseRowTemplate = null!;
    public ScrollView HorseListScrollView = null!;
    public Node RowMount = null!;

    private readonly List<OnlineHorseRow> _allSelectorRows = [];
    private List<RegistrationData> _entrants = [];

    public void Init(Lobby lobby)
    {
        for (int i = 0; i < lobby.Race.Requirements.MaxEntrants; i++)
        {
            _allSelectorRows.Add(HorseRowTemplate.Instantiate<OnlineHorseRow>(RowMount));
            _allSelectorRows[i].SetData(null);
        }
    }

    public void UpdateEntrants(IEnumerable<RegistrationData> entrants)
    {
        _entrants = [.. entrants];
        RefreshHorseRows();
    }

    public void Show()
    {
        RefreshHorseRows();
        Node.SetActive(true);
    }

    /// <summary>Puts new entrants into empty rows; each keeps his row. The list scrolls to a newcomer, but not at its first filling.</summary>
    private void RefreshHorseRows()
    {
        bool isFirstFilling = _allSelectorRows.TrueForAll(row => row.Signature == "");
        foreach (var entrant in _entrants)
        {
            if ((RowOf(entrant.Signature) ?? RowOf("")) is not { } row)
            {
                Logger.Error("Failed to find an empty row to fill in for entrant");
                continue;
            }
            if (row.Signature == "" && !isFirstFilling) HorseListScrollView.Reveal(row.Rect);
            row.SetData(entrant);
        }
    }

    private OnlineHorseRow? RowOf(string signature) => _allSelectorRows.Find(row => row.Signature == signature);
}
