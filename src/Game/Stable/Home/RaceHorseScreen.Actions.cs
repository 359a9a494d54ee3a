using Klavern.Engine;
using Klavern.Scheduling;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>The ways from a horse's page to its work, and the advice that may stand in them.</summary>
public sealed partial class RaceHorseScreen
{
    private const int LastMonthOfHolds = 5, LastMonthOfOneFoal = 11, FarOffPounds = 50;

    private sealed record FitnessHint(string Preference, string Speech, TargetType Target, Func<RacingModule, bool> Applies);

    private static readonly IReadOnlyList<FitnessHint> FitnessHints =
    [
        new("SawFormHelp", "tut_under_form", TargetType.HORSE_CARD_FORM, racing => IsBelowHalf(racing.Form)),
        new("SawRestHelp", "tut_under_rest", TargetType.HORSE_CARD_REST, racing => IsBelowHalf(racing.Energy)),
        new("SawWeightHelp", "tut_under_weight", TargetType.HORSE_CARD_WEIGHT, racing => Math.Abs(racing.Weight.Offset) >= FarOffPounds),
    ];

    private void ListenToStrips()
    {
        HorseStableListItemComponent.OnRaceNowSelected += OnHorseRaceNowSelected;
        HorseStableListItemComponent.OnTrainNowSelected += OnHorseTrainNowSelected;
        HorseStableListItemComponent.OnInfoSelected += OnHorseInfoSelected;
        HorseStableListItemComponent.OnRetireSelected += OnHorseRetireSelected;
        HorseStableListItemComponent.OnSellSelected += OnHorseSellSelected;
        HorseStableListItemComponent.OnMoveToStableSelected += OnHorseMoveToStableSelected;
    }

    public void OnHorseRaceNowSelected(HorseStableListItemComponent strip, RaceEvent? race)
    {
        PopupLoader.KillTutorialPopup(); // the last hint, which no tap takes away
        User.Game.SelectedHorseID = strip.MyHorse.ID;
        if (CheckToShowFitnessHelp(strip.MyHorse.GetModule<RacingModule>())) return;
        if (!CheckEarlyRejuvenation(strip.MyHorse, () => GoToMap(race))) GoToMap(race);
    }

    /// <summary>
    /// Leads to the training, unless a new player should race first. The tutorial's first session is never held back, however fit the horse is.
    /// </summary>
    public void OnHorseTrainNowSelected(HorseStableListItemComponent strip)
    {
        if (User.Game.MonthsPlayed <= LastMonthOfHolds && !IsOpen(TutorialSteps.V3.LearnFirstTraining) && ShouldRaceFirst())
        {
            Refuse("dont-advance-yet");
            return;
        }
        var horse = strip.MyHorse;
        if (!CheckEarlyRejuvenation(horse, () => GoToTraining(horse))) GoToTraining(horse);
    }

    public void OnHorseInfoSelected(HorseStableListItemComponent strip)
    {
        User.Game.SelectedHorseID = strip.MyHorse.ID;
        PopupHorseInformation.Open(strip.MyHorse);
    }

    public void OnHorseListButtonPressed()
    {
        PopupLoader.CloseAllPopups();
        PopupHorseList.Open();
    }

    /// <summary>Called by the layout: the ticker at the bottom leads to the live races.</summary>
    public void OnOnlineHomeSelected() => OnlineHomeScreen.Open();

    public void OnHelpButtonPressed()
    {
        PopupLoader.CloseAllPopups();
        PopupHelp.Open();
    }

    private void OnHorseSelected(HorseSelectorRow row)
    {
        AudioManager.Instance?.PlayTightWhoosh();
        string id = User.Game.SelectedHorseID = row.MyHorse.ID;
        CallAfterUnscaled(SecondsUntilPageTurn, () => GoToSelectedHorsePage(id));
    }

    /// <summary>Called by the layout.</summary>
    public void OnTeamColorsSelected() => HorseStableListItemComponent.OpenTeamColors();

    /// <summary>Called by the layout. In its first year a new stable has its hands full with one foal.</summary>
    public void OnBreedingButtonClicked()
    {
        if (TutorialManager.Version == TutorialVersion.V3 && User.Stable.Foals.Count > 0 && User.Game.MonthsPlayed <= LastMonthOfOneFoal)
        {
            Refuse("dont-breed-so-often");
            return;
        }
        BreedingSlide.CloseSlideButton();
        ChooseBreedingPartnerScreen.Open();
    }

    /// <summary>Offers a tired horse a rest. True when the offer is open; however it closes, the continuation runs.</summary>
    public static bool CheckEarlyRejuvenation(Horse horse, Action continuation)
    {
        if (horse.GetModule<RacingModule>().Energy.Current >= TrainingManager.GetRestCutoff()) return false;
        OptionalRejuvenationPurchaseInterventionPopup.Open(continuation);
        return true;
    }

    /// <summary>Gives a hint about the horse's fitness: one at a time, and each once on a device. True when one was given.</summary>
    public bool CheckToShowFitnessHelp(RacingModule racing)
    {
        if (!TutorialManager.IsMyTutorialDone()) return false;
        if (FitnessHints.FirstOrDefault(each => each.Applies(racing) && !Preferences.Has(each.Preference)) is not { } hint) return false;
        Lock(hint.Target, ScrollParent.CurrentPageNode);
        PopupLoader.ShowTutorialPopup(hint.Speech, useScrim: false, yOffset: BelowEvents, onClose: UIManager.Instance.ClearTutorialLocks);
        Preferences.SetInt(hint.Preference, 1);
        return true;
    }

    public static void GoToMap(RaceEvent? race)
    {
        PopupLoader.KillTutorialPopup();
        RaceSelect.Open(race);
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "GoToMap");
    }

    /// <summary>Opens the training. In the second month the tutorial leads there, and no way leads back.</summary>
    private static void GoToTraining(Horse horse)
    {
        PopupLoader.KillTutorialPopup();
        User.Game.SelectedHorseID = horse.ID;
        TrainingScreen.Open(withWayBack: User.Game.MonthsPlayed != 1);
    }

    /// <summary>Whether a new player should race before he trains: the selected horse is as fit as it gets, and a race is open to it.</summary>
    private static bool ShouldRaceFirst() => TutorialManager.Version == TutorialVersion.V3
        && User.CurrentHorse is { } horse && MonthlyWork.ConditionOf(horse.GetModule<RacingModule>()).IsAtItsBest
        && ScheduleHelper.GetRecommendedRace(horse) != null;

    private static void Refuse(LocalizationKey speech)
    {
        AudioManager.Instance?.PlayErrorSmall();
        AudioManager.Instance?.PlayChatMessage();
        PopupLoader.ShowTutorialPopup(speech);
    }

    private static bool IsBelowHalf(ClampedAttribute attribute) => 2 * attribute.Current < attribute.Maximum;
}
