using Klavern.Configuration;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>A game month passes: horses rest, age, grow up and retire, leases end.</summary>
internal static class MonthAdvance
{
    public static AdvanceMonthResponse Run(Turn turn, AdvanceMonthRequest request)
    {
        if (request.CompletedTutorialSteps is null) throw new Refusal("The tutorial steps are missing.");
        Wallet.Charge(turn, ActionPoints.PriceOf(turn, ActionTypes.AdvanceMonthAction));
        turn.Player.Game.CompletedMonths++;

        var reply = new AdvanceMonthResponse { MaturedHorseIds = [], RetiredHorseIds = [] };
        foreach (Horse horse in turn.Player.Stable.Horses)
        {
            Recover(horse, turn.Rules.Runtime);
            horse.CurrentAgeMonths++;
            horse.Value = HorseMaker.ValueOf(horse);
            if (horse.RacingStatus == RacingStatus.Foal && horse.CurrentAgeMonths >= horse.AdultAgeMonths)
            {
                horse.RacingStatus = RacingStatus.NotInStable;
                reply.MaturedHorseIds.Add(horse.ID);
            }
            else if (horse.RacingStatus is RacingStatus.Racing or RacingStatus.NotInStable && horse.CurrentAgeMonths >= horse.RetirementAgeMonths)
            {
                if (HorseTrade.IsLastRacer(turn.Player.Stable, horse))
                {
                    // It stays until another is grown: a yard without a horse to run has nothing to do for years.
                    horse.RetirementAgeMonths = horse.CurrentAgeMonths + 1;
                    continue;
                }
                horse.RacingStatus = RacingStatus.Retired;
                Stalls.Leave(turn.Player.Stable, horse.ID);
                reply.RetiredHorseIds.Add(horse.ID);
            }
        }
        Stalls.EndLeases(turn.Player.Stable, turn.Player.Game.CompletedMonths);
        return reply;
    }

    private static void Recover(Horse horse, RuntimeConfiguration runtime)
    {
        bool rested = horse.LastRacedMonth != horse.CurrentAgeMonths && horse.LastTrainedMonth != horse.CurrentAgeMonths;
        horse.Change(HorseAttributes.Energy, runtime.EnergyChangePerMonth + (rested ? runtime.EnergyRestBonusChange : 0));
        horse.Change(HorseAttributes.Weight, runtime.WeightChangePerMonth + (rested ? runtime.WeightRestBonusChange : 0));
        // A foal has no work to miss: it comes to its stall as fit as a horse that was bought.
        if (horse.RacingStatus != RacingStatus.Foal) horse.Change(HorseAttributes.Form, runtime.FormChangePerMonth);

        if (horse.RejuvenationItem is not { } item) return;
        if (item.MonthsTillEffect > 0) item.MonthsTillEffect--;
        if (item.MonthsTillEffect > 0) return;
        horse.Change(HorseAttributes.Energy, (int)item.RechargeAmount);
        horse.RejuvenationItem = null;
    }
}
