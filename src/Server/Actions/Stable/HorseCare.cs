/*
 * Trains, feeds and rests a horse of the player, each with an item from the inventory, which for
 * training is optional. Training and feeding change the horse at once. A rest may instead stay on
 * the horse as RejuvenationItem, which bars training and a further rest until MonthAdvance has
 * applied and cleared it.
 */
using Klavern.Configuration;
using Klavern.Model;
using Klavern.Training;

namespace Klavern.Server;

/// <summary>Training, feeding and resting.</summary>
internal static class HorseCare
{
    public static TrainHorseResponse Train(Turn turn, TrainHorseRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        if (horse.RacingStatus != RacingStatus.Racing) throw new Refusal("Only a horse in a stall can train.");
        if (horse.RejuvenationItem is not null) throw new Refusal("This horse is resting.");
        if (horse.LastTrainedMonth == horse.CurrentAgeMonths) throw new Refusal("This horse has trained this month.");
        if (!turn.Player.Stable.UnlockedTrainingSurfaces.Contains(request.Surface ?? "")) throw new Refusal("This surface is locked.");
        if (turn.Rules.FindTraining(request.Surface, request.Competition, request.Exertion) is not { } training)
            throw new Refusal("There is no such training.");

        TrainingBoost? boost = request.ItemUsedID is { } entry ? ItemBox.Take<TrainingBoost>(turn.Player, entry, InventoryTypes.TrainingBoost) : null;
        // Two separate charges: the training's own price, which can depend on horse and boost,
        // then the action points.
        Wallet.Charge(turn, training.PriceFor(horse, boost));
        Wallet.Charge(turn, ActionPoints.PriceOf(turn, ActionTypes.TrainHorseAction));
        horse.Attributes = training.ResultFor(horse, boost);
        // This bars a second training at the same age, and also makes MonthAdvance withhold the
        // rest bonus when the month ends.
        horse.LastTrainedMonth = horse.CurrentAgeMonths;
        turn.Count(Deeds.Train);
        return new TrainHorseResponse();
    }

    public static FeedResponse Feed(Turn turn, FeedRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        var food = ItemBox.Take<Model.Items.Food>(turn.Player, request.InventoryId, InventoryTypes.Food);
        horse.Change(HorseAttributes.Weight, (int)turn.Rules.Food.FoodEffects[food.FoodType].WeightGain);
        turn.Count(Deeds.Feed);
        return new FeedResponse();
    }

    public static RejuvenateHorseResponse Rest(Turn turn, RejuvenateHorseRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        if (horse.RejuvenationItem is not null) throw new Refusal("This horse is already resting.");
        var item = ItemBox.Take<RejuvenationItem>(turn.Player, request.InventoryId, InventoryTypes.Rejuvenation);
        // Zero months recharges energy now and stores nothing. With 2, MonthAdvance counts down to
        // 1, then to 0, and recharges on that second advance.
        if (item.MonthsTillEffect == 0) horse.Change(HorseAttributes.Energy, (int)item.RechargeAmount);
        else horse.RejuvenationItem = item;
        turn.Count(Deeds.RejuvenateHorse);
        return new RejuvenateHorseResponse();
    }
}
