/*
 * Breeds a stable's horse with a stud, and lets the player sell or renew rights to studs. A right
 * is an inventory item naming a stud: TakeRights uses it up through ItemBox and StudOf finds the
 * stud in the rules. Breeding spends one right and action points before Heredity makes the foal.
 * Selling turns rights into exchange currency, and renewing buys back a single one. A broken rule
 * ends the request with a Refusal.
 */
using System.Globalization;
using Klavern.Configuration;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>Foals, and the trade in breeding rights.</summary>
internal static class Breeding
{
    public static BreedingResponse Breed(Turn turn, BreedingRequest request)
    {
        Player player = turn.Player;
        Horse parent = turn.OwnHorse(request.HorseId);
        if (parent.CurrentAgeMonths < parent.AdultAgeMonths) throw new Refusal("A foal cannot breed.");
        // Both values are the horse's age, not the game month, so the bar lifts when MonthAdvance
        // raises the age.
        if (parent.LastBredMonth == parent.CurrentAgeMonths) throw new Refusal("This horse has bred this month.");
        BreedingHorse stud = TakeRights(turn, request.BreedingContractId, count: 1);
        Wallet.Charge(turn, ActionPoints.PriceOf(turn, ActionTypes.BreedAction));

        string name = HorseNames.DrawNew([stud.Name, .. player.Stable.Horses.Select(horse => horse.Name)], turn.Random);
        // Each horse gives two entries here, one for either parent, null included. An id that is
        // not in the lookup yields an empty sequence instead of an exception.
        var parents = ParentsKnownTo(player);
        // The counter is raised before use: after horse 7 the foal gets id "8". Selling a horse
        // does not lower it, so ids are not reused.
        Horse foal = Heredity.FoalOf(parent, stud, (++player.Notes.LastHorseId).ToString(CultureInfo.InvariantCulture), name, turn.Random,
            Kinship.GenerationOf(stud.Id, parent.ID, id => parents[id]));
        foal.GameMonthBorn = (int)player.Game.CompletedMonths;
        player.Stable.Horses.Add(foal);
        parent.LastBredMonth = parent.CurrentAgeMonths;
        turn.Count(Deeds.Breed);
        foreach (string letter in Stats.Grade.CompoundLettersUpTo(foal.Rating().Maximum)) turn.Count(Deeds.BreedGrade, letter);
        return new BreedingResponse { NewFoalID = foal.ID };
    }

    public static SellBreedingRightsResponse SellRights(Turn turn, SellBreedingRightsRequest request)
    {
        RuntimeConfiguration rules = turn.Rules.Runtime;
        if (!rules.RightsSellingEnabled) throw new Refusal("Breeding rights cannot be sold.");
        BreedingHorse stud = TakeRights(turn, request.BreedingContractId, request.Amount);
        // Multiplied as ulong so that it cannot wrap: 50,000 rights at 100,000 make 5,000,000,000,
        // which the next line cuts to 4,294,967,295.
        ulong value = (ulong)rules.GetBreedingRightSellValue(stud.LetterGrade) * request.Amount;
        Wallet.Credit(turn.Player.Game, rules.InExchangeCurrency((uint)Math.Min(value, uint.MaxValue)));
        return new SellBreedingRightsResponse();
    }

    public static RenewBreedingRightResponse RenewRight(Turn turn, RenewBreedingRightRequest request)
    {
        RuntimeConfiguration rules = turn.Rules.Runtime;
        if (!rules.RightsRenewingEnabled) throw new Refusal("Breeding rights cannot be renewed.");
        BreedingHorse stud = StudOf(turn, request.BreedingContractId);
        var right = new Model.Items.BreedingContract { HorseId = stud.Id };
        if (!turn.Player.Inventory.AcquiredBreedingRights.Contains(stud.Id)) throw new Refusal("You never had a right to this stud.");
        // ItemBox drops an entry when its last item is used, so one remaining right is enough to
        // refuse here.
        if (ItemBox.Holds(turn.Player, InventoryTypes.BreedingContract, right)) throw new Refusal("Your rights to this stud are not used up.");

        Wallet.Charge(turn, rules.InExchangeCurrency(rules.GetBreedingRightRenewValue(stud.LetterGrade)));
        ItemBox.Add(turn.Player, InventoryTypes.BreedingContract, right, count: 1);
        return new RenewBreedingRightResponse();
    }

    /// <summary>The parents of each horse, for the family tree, in which sold horses stay.</summary>
    private static ILookup<string, string?> ParentsKnownTo(Player player) =>
        (player.Logbook.LoggedHorses ?? []).Select(sold => (sold.ID, sold.ParentOneID, sold.ParentTwoID))
            .Concat(player.Stable.Horses.Select(horse => (horse.ID, horse.ParentOneID, horse.ParentTwoID)))
            .SelectMany(horse => new[] { (horse.ID, Parent: horse.ParentOneID), (horse.ID, Parent: horse.ParentTwoID) })
            .ToLookup(horse => horse.ID, horse => horse.Parent);

    private static BreedingHorse TakeRights(Turn turn, string? entryId, uint count) =>
        StudOf(turn, ItemBox.Take<Model.Items.BreedingContract>(turn.Player, entryId, InventoryTypes.BreedingContract, count).HorseId);

    /// <summary>
    /// A dictionary lookup throws on a null key, so a missing id is replaced and ends in the
    /// Refusal.
    /// </summary>
    private static BreedingHorse StudOf(Turn turn, string? id) =>
        turn.Rules.Studs.BreedersByID.GetValueOrDefault(id ?? "") ?? throw new Refusal("There is no such stud.");
}
