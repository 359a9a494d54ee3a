using Klavern.Inventory;
using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The requests about horses.</summary>
public static partial class Game
{
    /// <summary>Horses that had to retire and foals that grew up are announced before the caller goes on.</summary>
    public static void AdvanceMonth(Action? onSuccess = null, Action? onFailure = null) =>
        Ask<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest(), Publish.AtOnce, reply =>
        {
            OnAdvanceMonth.Raise();
            foreach (string id in reply.RetiredHorseIds) User.Stable.HandleHorseRetired(id);
            foreach (string id in reply.MaturedHorseIds) User.Stable.HandleFoalMatured(id);
            foreach (var slot in User.Stable.StableSlots)
                if (slot.LeaseEndMonth == User.Game.MonthsPlayed) AnalyticsReporter.ReportEndLease();
            onSuccess?.Invoke();
        }, onFailure);

    public static void SetTeamColors(string horseId, string horseName, TeamColors colors, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<SetTeamColorsResponse>(GameActions.SetTeamColors,
            new SetTeamColorsRequest { HorseId = horseId, HorseName = horseName, TeamColors = colors.ToTeamColorsData() },
            Publish.AtOnce, onSuccess, onFailure);

    /// <param name="itemID">The inventory entry of a training boost, or null.</param>
    public static void TrainHorse(string horseId, TrainingConfig trainingConfig, string? itemID, Action? onSuccess = null, Action? onFailure = null)
    {
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, "Train");
        var request = new TrainHorseRequest
        {
            HorseId = horseId,
            Surface = TrainingTypeTranslator.ToApi(trainingConfig.Surface),
            Competition = TrainingTypeTranslator.ToApi(trainingConfig.Competition),
            Exertion = TrainingTypeTranslator.ToApi(trainingConfig.Exertion),
            ItemUsedID = itemID,
        };
        Ask<TrainHorseResponse>(GameActions.TrainHorse, request, Publish.AtOnce, _ =>
        {
            onSuccess?.Invoke();
            Report(horseId, horse => AnalyticsReporter.ReportTraining(horse, trainingConfig));
        }, onFailure);
    }

    /// <summary>Trains a horse from the developer menu. Surface, competition and exertion are wire names. Neither tutorial nor season takes part.</summary>
    public static void DebugTrain(string horseId, string surface, string comp, string exertion, Action? onSuccess = null, Action? onFailure = null)
    {
        var request = new TrainHorseRequest
        {
            HorseId = horseId, Surface = surface, Competition = comp, Exertion = exertion, UpdateTimeStamps = UpdateScheduler.LastUpdateTimestamps,
        };
        Service.Call<TrainHorseResponse>(GameActions.TrainHorse, request, reply =>
        {
            ServerCache.HandleDataUpdate(reply.Snapshot, notifyImmediately: true);
            onSuccess?.Invoke();
        }, onFailure);
    }

    public static void Feed(string horseId, string foodInventoryId, Action? onSuccess = null, Action? onFailure = null)
    {
        string food = User.Inventory.FindBin(foodInventoryId)?.Type.GetName() ?? "";
        Ask<FeedResponse>(GameActions.FeedHorse, new FeedRequest { HorseId = horseId, InventoryId = foodInventoryId }, Publish.AtOnce, _ =>
        {
            onSuccess?.Invoke();
            Report(horseId, horse => AnalyticsReporter.ReportFeeding(horse, food));
        }, onFailure);
    }

    public static void Rejuvenate(string horseId, string rejuvenationInventoryId, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<RejuvenateHorseResponse>(GameActions.RejuvenateHorse,
            new RejuvenateHorseRequest { HorseId = horseId, InventoryId = rejuvenationInventoryId }, Publish.AtOnce, _ =>
            {
                Report(horseId, horse => AnalyticsReporter.ReportOtherHorseUpdate(horse, HorseUpdateAction.Rejuvenating));
                onSuccess?.Invoke();
            }, onFailure);

    public static void MoveHorseToStable(string horseId, Action? onSuccess = null, Action? onFailure = null) =>
        ManageHorse(horseId, ManageHorseActions.MoveToStable, () =>
        {
            onSuccess?.Invoke();
            Report(horseId, AnalyticsReporter.ReportStableHorse);
        }, onFailure);

    public static void RetireHorse(string horseId, Action? onSuccess = null, Action? onFailure = null) =>
        ManageHorse(horseId, ManageHorseActions.Retire, () =>
        {
            onSuccess?.Invoke();
            Report(horseId, horse => AnalyticsReporter.ReportOtherHorseUpdate(horse, HorseUpdateAction.Retiring));
        }, onFailure);

    public static void SellHorse(string horseId, Action? onSuccess = null, Action? onFailure = null)
    {
        Report(horseId, AnalyticsReporter.ReportSellHorse);
        ManageHorse(horseId, ManageHorseActions.Sell, onSuccess, onFailure);
    }

    private static void ManageHorse(string horseId, string requestedAction, Action? onSuccess, Action? onFailure) =>
        Ask<ManageHorsesResponse>(GameActions.ManageHorses,
            new ManageHorsesRequest { HorseId = horseId, RequestedAction = requestedAction }, Publish.AtOnce, onSuccess, onFailure);

    /// <param name="breedingContractBinId">The inventory entry of the breeding right.</param>
    /// <param name="onSuccess">Gets the foal's id.</param>
    public static void BreedHorses(string userHorseId, string breedingContractBinId, Action<string>? onSuccess = null, Action? onFailure = null)
    {
        var stud = (User.Inventory.FindBin(breedingContractBinId)?.Type as BreedingContract)?.Horse;
        Ask<BreedingResponse>(GameActions.BreedHorses,
            new BreedingRequest { HorseId = userHorseId, BreedingContractId = breedingContractBinId }, Publish.AtOnce, reply =>
        {
            Report(userHorseId, horse => AnalyticsReporter.ReportBreeding(horse, stud, HorseFinder.FindHorse(reply.NewFoalID)));
            onSuccess?.Invoke(reply.NewFoalID);
        }, onFailure);
    }

    /// <param name="onSuccess">Gets the skill that is known now.</param>
    public static void RevealPhenotype(string horseID, string offerID, Action<string?>? onSuccess = null, Action? onFailure = null) =>
        Ask<RevealPhenotypeResponse>(GameActions.RevealPhenotype, new RevealPhenotypeRequest { HorseID = horseID, OfferId = offerID }, Publish.AtOnce,
            reply => onSuccess?.Invoke(reply.UnlockedSkill), onFailure, first: _ =>
            {
                // Before the price is paid: the report compares the balances.
                if (OfferManager.GetStaticOffer(offerID) is { } offer) AnalyticsReporter.ReportEconomyTransaction(offer);
            });

    /// <summary>
    /// Runs a race on the server. The stable stays as it was until the results screen publishes the state, so that prize and gains show only after the race was
    /// seen.
    /// </summary>
    public static void Race(Horse horse, OfflineRaceEvent race, bool exhaustHorse, Action<RaceResult>? onSuccess = null, Action? onFailure = null) =>
        Ask<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = horse.ID, RaceID = race.ID, ExhaustsHorse = exhaustHorse }, Publish.Later, reply =>
        {
            var result = ToRaceResult(race, reply);
            FrontEndRaceSimInterface.Instance.StoreOffRaceResult(result);
            onSuccess?.Invoke(result);
        }, onFailure);

    private static RaceResult ToRaceResult(OfflineRaceEvent race, RaceResponse reply)
    {
        var result = RaceResult.Of(race, reply, reply.StrongestEffect);

        result.IsFirstWin = result.UserResult is { WonRace: true } && User.Game.Wins == 0;
        // Levels and durability as before the race: the horse in the stable hasn't changed yet.
        var skills = User.CurrentHorse!.GetModule<RacingModule>().Skills;
        foreach (var name in reply.LearnedSkills.Select(HorseSkillNameTranslator.FromApi))
            result.LearnedSkills.Add(new HorseSkill(name, skills[name].Level, isKnown: true, skills[name].Durability));
        result.UnlockedTrainingSurfaces.AddRange(reply.UnlockedTrainingSurfaces.Select(TrainingTypeTranslator.FromApi));
        return result;
    }

    /// <summary>Reports a horse's action to the analytics, unless the horse is gone.</summary>
    private static void Report(string horseId, Action<Horse> report)
    {
        if (HorseFinder.FindHorse(horseId) is { } horse) report(horse);
    }
}
