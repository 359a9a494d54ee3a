using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Which buttons a horse has, by its racing status, and the drawer with the rarer ones.</summary>
public sealed partial class HorseStableListItemComponent
{
    public bool MoreButtonsActive { get; private set; }

    public void InitializeButtonModules()
    {
        Hide(FoalButtonsContainer, RaceHorseButtonsContainer, MoreButtonsContainer, RetiredHorseButtonsContainer);
        MoreButtonsActive = false;
        SetMoreButtonContent(false);

        switch (MyHorse.GetModule<RacingModule>().RaceStatus)
        {
            case RacingStatus.FOAL:
                ShowFoalButtons(isGrown: false);
                var aging = MyHorse.GetModule<AgingModule>();
                ReadyToRaceLabel.Value = BkLoc.T("readyToRaceInMonths", new BkLocHash("months", (aging.AdultAge - aging.CurrentAge).ToDigits()));
                break;
            case RacingStatus.NOT_IN_STABLE:
                ShowFoalButtons(isGrown: true);
                break;
            case RacingStatus.RACING:
                RaceHorseButtonsContainer.SetActive(true);
                UpdateRaceHorseButtons();
                break;
            case RacingStatus.RETIRED:
                RetiredHorseButtonsContainer.SetActive(true);
                var career = MyHorse.GetModule<HistoryModule>();
                RetiredCareer.Value = BkLoc.T("retiredCareer",
                    new BkLocHash("starts", career.Starts.ToGrouped(), "wins", career.Wins.ToGrouped(), "places", career.Places.ToGrouped()));
                break;
        }
    }

    public void UpdateRaceHorseButtons()
    {
        RaceButton.Usable = !MyHorse.RacedToday && !MyHorse.IsResting;
        TrainButton.Usable = !MyHorse.TrainedToday && !MyHorse.IsResting;
        if (MyHorse.AttachedRejuvenationItem is { } item) ShowRest(item);
        ShowEither(AlreadyTrained, TrainButton.Node, MyHorse.TrainedToday);
        ShowEither(AlreadyRaced, RaceButton.Node, MyHorse.RacedToday);
        ShowPlace();
    }

    /// <summary>
    /// Tells how the horse has run in its race of the month, whatever else it ran in. Who leaves the game during a race has not seen it, and a live race
    /// may still be to come.
    /// </summary>
    private void ShowPlace()
    {
        uint age = MyHorse.GetModule<AgingModule>().CurrentAge;
        var race = MyHorse.GetModule<HistoryModule>().RaceHistory
            .FindLast(race => race.MonthsOld == age && (race.WasOnline || ScheduleHelper.IsOfTheMonth(race.RaceName)));
        RacedLabel?.Value = BkLoc.T(race == null ? "entered" : "alreadyraced");
        RacedPlace?.Node.SetActive(race != null);
        if (race != null) RacedPlace?.Value = RaceTexts.PlaceWithPlace(race.FinishPosition);
    }

    /// <summary>Whether a button of the month's work can be pressed.</summary>
    public bool HasWork => RaceButton.Node.Active || TrainButton.Node.Active;

    /// <summary>Lights what the presenter points at; while she is silent, the horse's next work.</summary>
    public void Light(Node? pointedAt)
    {
        var next = pointedAt ?? MonthlyWork.Next(MyHorse) switch
        {
            TutorialTarget.TargetType.HORSE_RACE_BUTTON => RaceButton.Node,
            TutorialTarget.TargetType.HORSE_TRAIN_BUTTON when TrainButton.Node.Active => TrainButton.Node,
            TutorialTarget.TargetType.HORSE_TRAIN_BUTTON => RaceButton.Node, // the first lesson has no other
            _ => null,
        };
        foreach (var button in (AnimatedButton[])[RaceButton, TrainButton])
            button.Node.GetComponent<Panel>()!.Style = button.Node == next ? "primary" : "secondary";
    }

    public void SetMoreButtonContent(bool open)
    {
        MoreButtonContent.SetActive(!open);
        CloseButtonContent.SetActive(open);
    }

    public void OnMoreButtonsPressed()
    {
        if (MoreButtonsActive) HideMoreButtonsContainer();
        else ShowMoreButtonsContainer();
    }

    public void ShowMoreButtonsContainer()
    {
        MoreButtonsActive = true;
        AudioManager.Instance?.PlayTickSound();
        MoreButtonsContainer.KillTweens();
        BkUtils.SetLocalScale(MoreButtonsContainer, 1);
        MoreButtonsContainer.SetActive(true);
        BkUtils.SetLocalScale(MoreButtonsArrow, 0);
        MoreButtonsArrow.SetActive(true);
        MoreButtonsArrow.ScaleTo(1, 0.07).After(0.1);
        MoreButtonsContainer.Punch(new(0.04f), 0.3);
        SetMoreButtonContent(true);
    }

    public void HideMoreButtonsContainer()
    {
        MoreButtonsActive = false;
        AudioManager.Instance?.PlayTickSound();
        MoreButtonsArrow.SetActive(false);
        MoreButtonsContainer.CompleteTweens();
        MoreButtonsContainer.ScaleTo(new Vector3(1, 0, 1), 0.1).OnEnd(() =>
        {
            MoreButtonsContainer.SetActive(false);
            SetMoreButtonContent(false);
        });
    }

    private void ShowFoalButtons(bool isGrown)
    {
        FoalButtonsContainer.SetActive(true);
        FoalSellButton.Node.SetActive(true);
        FoalMoveToStableButton.Node.SetActive(isGrown);
        ReadyToRace.SetActive(!isGrown);
    }

    private void ShowRest(Inventory.RejuvenationItem item)
    {
        ExhaustedContainer.SetActive(true);
        string wait = item.WaitTimeInMonths is 1 or 2 ? " - " + BkLoc.T($"wait {item.WaitTimeInMonths} mo.").ToUpper() : "";
        RejuvenationTitle.Value = BkLoc.T("EXHAUSTED").ToUpper() + wait;
        RejuvenationItemImage.Sprite = IconManager.SpriteForRejuvenationItem(item);
        RejuvenationItemRestAmount.Value = BkLoc.T("restBoostWithAmount", new BkLocHash("amount", item.RechargeAmount.ToDigits()));
    }

    /// <summary>Shows a button, or in its place a note that its action is done for this month.</summary>
    private static void ShowEither(Node? note, Node button, bool isDone)
    {
        if (note == null) return;
        note.SetActive(isDone);
        button.SetActive(!isDone);
    }
}
