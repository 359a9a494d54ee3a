using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The pages, one for each horse in the stable's order, and what the screen shows for the current one.</summary>
public sealed partial class RaceHorseScreen
{
    private readonly List<RaceHorseLazyLoader> _horsePanes = [];
    private bool _hasShownOutOfEnergyPopup;

    public void PopulateListOfHorses()
    {
        _horsePanes.Clear();
        ScrollParent.RemovePages();
        bool allDone = true;
        foreach (var horse in User.Stable.OrderedHorses)
        {
            _horsePanes.Add(CreateHorseLazyLoadPlaceholder(horse, forceLoad: _horsePanes.Count == 0));
            allDone &= IsDone(horse);
        }
        OnPagesChanged();
        ShowBouncyArrow(allDone);
    }

    public RaceHorseLazyLoader CreateHorseLazyLoadPlaceholder(Horse horse, bool forceLoad)
    {
        var page = LazyLoader.Instantiate<RaceHorseLazyLoader>(ScrollParent.Content!);
        page.Node.Name = "LazyLoader-" + horse.Name;
        page.Initialize(horse, HorseButtonTemplate, HorseCardFull, forceLoad);
        PageDot.Instantiate(HorsePager);
        return page;
    }

    public void GoToSelectedHorsePage(string? horseId, bool animated = true)
    {
        int index = _horsePanes.FindIndex(page => page.MyHorse.ID == horseId);
        if (index < 0) return;
        ScrollParent.GoToPage(index, animated);
        User.Game.SelectedHorseID = horseId;
        OnSelectionChanged();
    }

    /// <summary>Shows what belongs to the current page, as soon as the pages move to it. Called by the layout when a finger has turned them.</summary>
    public void OnSelectionChanged()
    {
        int current = ScrollParent.CurrentPage;
        for (int i = 0; i < _horsePanes.Count; i++)
        {
            if (i != current) _horsePanes[i].MyListItem?.OnItemDeselected();
        }
        EndHintsOfOtherPages(current);
        if (current < _horsePanes.Count)
        {
            _horsePanes[current].LoadCards();
            _horsePanes[current].MyListItem!.OnItemSelected();
            Photo.LimitCamera(_horsePanes[current].MyHorse);
            OnHorseHighlighted(_horsePanes[current].MyHorse);
            LightNextStep();
        }
        PreviousButton?.SetActive(current != 0);
        NextButton?.SetActive(current + 1 < _horsePanes.Count);
    }

    /// <summary>What the presenter says of a horse's condition ends when the player turns to another: it would keep that one's next step dark.</summary>
    private void EndHintsOfOtherPages(int current)
    {
        if (!TutorialManager.IsMyTutorialDone() || UIManager.Instance.TutorialLock.Target is not { } target) return;
        if (!_horsePanes.Where((_, page) => page != current).Any(page => target.Node.IsWithin(page.Node))) return;
        PopupLoader.KillTutorialPopup();
        UIManager.Instance.ClearTutorialLocks();
    }

    /// <summary>Called by the layout. Beyond the last page comes the first one.</summary>
    public void OnToggleButtonPressed(int direction)
    {
        int count = _horsePanes.Count;
        if (count > 0) GoToSelectedHorsePage(_horsePanes[(ScrollParent.CurrentPage + direction + count) % count].MyHorse.ID);
    }

    public void OnHorseHighlighted(Horse horse)
    {
        ShowHorseMessage(horse);
        bool isFoal = horse.GetModule<AgingModule>().IsFoal;
        bool isBlocked = isFoal || User.CurrentHorse is { BredToday: true };
        AlreadyBredLabel.Value = BkLoc.T(isFoal ? "CANNOTBREED" : "ALREADYBRED").ToUpper();
        BreedingButton.SetActive(!isBlocked);
        AlreadyBred.SetActive(isBlocked);
        SilksButton.SetActive(User.Stable.StableHorses.Count == 0);
        CheckForOutOfEnergyOnHorse(horse);
    }

    /// <summary>Says what the horse is doing at present. Of horses out at grass there is no news.</summary>
    public void ShowHorseMessage(Horse horse)
    {
        var (aging, racing) = (horse.GetModule<AgingModule>(), horse.GetModule<RacingModule>());
        BottomTicker.Node.Parent!.SetActive(aging.IsFoal || racing.RaceStatus == RacingStatus.RACING);
        if (aging.IsFoal)
        {
            string months = (aging.AdultAge - aging.CurrentAge).ToDigits();
            BottomTicker.NewTickerNotification(new LocalizationKey("readyToRaceInMonths", new BkLocHash("months", months, "horse", horse.Name)));
        }
        else if (racing.RaceStatus == RacingStatus.RACING) BottomTicker.NewTickerNotification(NewsOf(horse, racing));
    }

    /// <summary>The way up for a horse, or why the calendar is lit and none of its work is.</summary>
    private static LocalizationKey NewsOf(Horse horse, RacingModule racing)
    {
        if (TutorialManager.IsMyTutorialDone() && horse is { RacedToday: false, TrainedToday: false, IsResting: false }
            && WorkAdvice.NeedsQuietMonth(MonthlyWork.ConditionOf(racing))) return new LocalizationKey("tickerQuietMonth");
        string tier = BkLoc.T(HorseUtils.GetNextRaceTier(racing.HorseTier).ToString()).ToUpper();
        return new LocalizationKey(racing.HorseTier == HorseTiers.EXPERT ? "tickerExpertTier" : "tickerNextTier", new BkLocHash("tier", tier));
    }

    public void CheckForOutOfEnergyOnHorse(Horse horse)
    {
        if (_hasShownOutOfEnergyPopup || horse.IsResting || horse.GetModule<RacingModule>().Energy.Current > 0) return;
        _hasShownOutOfEnergyPopup = true;
        RejuvenationPurchaseInterventionPopup.Open(horse, UpdateScreenData);
    }

    /// <summary>
    /// Shows the horses anew, which may be more than before, never fewer: the screen is built anew when one leaves. True when all have done their work.
    /// </summary>
    private bool RefreshPages()
    {
        bool allDone = true;
        foreach (var (i, horse) in User.Stable.OrderedHorses.Index())
        {
            if (i >= _horsePanes.Count)
            {
                _horsePanes.Add(CreateHorseLazyLoadPlaceholder(horse, forceLoad: false));
                OnPagesChanged();
            }
            _horsePanes[i].RefreshHorse(horse);
            allDone &= IsDone(horse);
        }
        return allDone;
    }

    private void OnPagesChanged()
    {
        HorsePager.GetComponent<PageDots>()?.Rebuild();
        bool areSeveral = _horsePanes.Count > 1;
        HorsePager.SetActive(areSeveral);
        ScrollParent.CanSwipe = areSeveral;
    }

    private static bool IsDone(Horse horse) => horse is { TrainedToday: true, RacedToday: true };
}
