using Klavern.Engine;

namespace Klavern;

/// <summary>The popup that lists all the player's horses in groups, with their totals. Choosing one leads to its page.</summary>
public sealed class PopupHorseList : UIPopupBase
{
    public Template HeaderRowTemplate = null!;
    public Template HorseRowTemplate = null!;
    public Template FreeStallTemplate = null!;
    public Node ScrollParent = null!;
    public CareerFigures Career = null!;

    public static void Open() => PopupLoader.LoadPopup(Popups.Popup_FullHorseList);

    protected override void PopupStart()
    {
        HorseSelectorRow.OnSelected += OnHorseSelected;
        var stable = User.Stable;
        (string Title, List<Horse> Horses)[] groups =
        [
            ("STABLE HORSES", stable.StableHorses),
            ("HORSES READY TO RACE", stable.PastureHorses.FindAll(horse => horse.GetModule<RacingModule>().RaceStatus == RacingStatus.NOT_IN_STABLE)),
            ("FOALS", stable.Foals),
            ("RETIRED HORSES", stable.RetiredHorses),
        ];
        foreach (var (title, horses) in groups.Where(group => group.Horses.Count > 0))
        {
            HeaderRowTemplate.Instantiate<ProTipRow>(ScrollParent).SetData(BkLoc.T(title), Theme.Current.Color("ink"));
            foreach (var horse in horses) HorseRowTemplate.Instantiate<HorseSelectorRow>(ScrollParent).SetData(horse);
        }
        if (groups is [_, { Horses.Count: 0 }, { Horses.Count: 0 }, _]) ShowFreeStall();
        Career.ShowSum(groups.SelectMany(group => group.Horses));
        StartRoutine(TakePortraits());
    }

    /// <summary>One a frame: a large stable would hold up the popup.</summary>
    private IEnumerator<Wait?> TakePortraits()
    {
        foreach (var row in ScrollParent.GetComponentsInChildren<HorseSelectorRow>().ToArray())
        {
            row.ShowPortrait();
            yield return null;
        }
    }

    /// <summary>Shows the first stall for which no horse waits or grows up, and how one comes to it.</summary>
    private void ShowFreeStall()
    {
        int free = User.Stable.StableSlots.FindIndex(slot => slot.State == Model.LeasableSlotStates.Available);
        if (free >= 0) FreeStallTemplate.Instantiate<Text>(ScrollParent).Value = BkLoc.T("stableStallWithNum", new BkLocHash("num", (free + 1).ToDigits()));
    }

    private void OnHorseSelected(HorseSelectorRow row) => ClosePopup();
}
