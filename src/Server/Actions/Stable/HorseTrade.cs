/*
 * Sells a horse, retires it or moves it into a stall, as Manage picks by the requested action.
 * Selling and retiring first pass CheckSuccessor, which keeps the stable from being without a
 * runner for too long, then free the stall through Stalls. A sold horse leaves the stable for the
 * logbook, while a retired one stays in it.
 */
using Klavern.Model;

namespace Klavern.Server;

/// <summary>Selling, retiring and housing horses.</summary>
internal static class HorseTrade
{
    /// <summary>The longest that a stable may be left without a horse to run, in months.</summary>
    private const int LongestQuiet = 12;

    private const string MoveOffer = "move_horse_to_stable";

    public static ManageHorsesResponse Manage(Turn turn, ManageHorsesRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        switch (request.RequestedAction)
        {
            case ManageHorseActions.Sell: Sell(turn, horse); break;
            case ManageHorseActions.Retire: Retire(turn, horse); break;
            case ManageHorseActions.MoveToStable: MoveToStable(turn, horse); break;
            default: throw new Refusal("There is no such way to manage a horse.");
        }
        return new ManageHorsesResponse();
    }

    private static void Sell(Turn turn, Horse horse)
    {
        Stable stable = turn.Player.Stable;
        if (stable.Horses.Count == 1) throw new Refusal("The last horse cannot be sold.");
        // Retired horses count as adults here, since IsAdult looks at age alone. It must be worked
        // out while the horse is still in the list.
        bool isOnlyAdult = IsAdult(horse) && stable.Horses.Count(IsAdult) == 1;
        CheckSuccessor(stable, horse);
        // Once the only adult is gone, a grown foal still needs this price to get a stall. The
        // check comes before the credit, so the money from the sale does not count.
        if (isOnlyAdult && !Wallet.Covers(turn.Player.Game, MovePrice(turn))) throw new Refusal("Without this horse there would be none to race.");

        Wallet.Credit(turn.Player.Game, cash: horse.Value);
        Stalls.Leave(stable, horse.ID);
        // The log entry that follows keeps the parent ids, from which Breeding still traces the
        // family of a sold horse.
        stable.Horses.Remove(horse);
        (turn.Player.Logbook.LoggedHorses ??= []).Add(new HorseLog
        {
            Version = 1,
            Name = horse.Name,
            ID = horse.ID,
            LetterGrade = Stats.Grade.ToCompoundLetter(horse.GradeValue()),
            Genome = horse.Genome,
            Runstyle = horse.RunStyle,
            ParentOneID = horse.ParentOneID,
            ParentTwoID = horse.ParentTwoID,
        });
        turn.Count(Deeds.SellHorse);
    }

    private static void Retire(Turn turn, Horse horse)
    {
        // NotInStable passes too, so a horse without a stall can retire; Leave then finds no stall
        // and does nothing.
        if (horse.RacingStatus is not (RacingStatus.Racing or RacingStatus.NotInStable)) throw new Refusal("Only an active adult can retire.");
        CheckSuccessor(turn.Player.Stable, horse);
        horse.RacingStatus = RacingStatus.Retired;
        Stalls.Leave(turn.Player.Stable, horse.ID);
        turn.Count(Deeds.RetireHorse);
    }

    private static void MoveToStable(Turn turn, Horse horse)
    {
        if (horse.RacingStatus != RacingStatus.NotInStable) throw new Refusal("This horse does not wait for a stall.");
        Wallet.Charge(turn, MovePrice(turn));
        if (!Stalls.Enter(turn.Player.Stable, horse)) throw new Refusal("There is no free stall.");
        turn.Count(Deeds.MoveFoalToStable);
    }

    /// <summary>Whether the stable would have no horse to run without this one.</summary>
    public static bool IsLastRacer(Stable stable, Horse horse) => CanRun(horse) && !stable.Horses.Exists(other => other != horse && CanRun(other));

    private static void CheckSuccessor(Stable stable, Horse leaving)
    {
        // A foal that is adult at 36 months counts from age 24, with 12 months to go, but not at
        // 23.
        bool hasSuccessor = stable.Horses.Exists(foal => foal.RacingStatus == RacingStatus.Foal && foal.AdultAgeMonths - foal.CurrentAgeMonths <= LongestQuiet);
        // A leaving foal or retired horse is no last racer, so it passes without a successor.
        if (IsLastRacer(stable, leaving) && !hasSuccessor) throw new Refusal("The stable would have no horse to run for more than a year.");
    }

    private static bool CanRun(Horse horse) => horse.RacingStatus is RacingStatus.Racing or RacingStatus.NotInStable;

    private static bool IsAdult(Horse horse) => horse.CurrentAgeMonths >= horse.AdultAgeMonths;

    private static VirtualCurrencyBundle MovePrice(Turn turn) => turn.Rules.StaticOffer(MoveOffer).VcPrice;
}
