using Klavern.Model;

namespace Klavern.Server;

/// <summary>Hands out awards and tells what arose: inventory entries in the order given, and the cards of packs.</summary>
internal sealed class Delivery
{
    private const int LeadOfSuitingStud = 50, SuitingStuds = 3;

    private readonly Turn _turn;

    public OrderedDictionary<string, uint> NewItems { get; } = [];
    public List<RollResult> Rolls { get; } = [];

    private Delivery(Turn turn) => _turn = turn;

    public static Delivery Of(Turn turn, IEnumerable<AwardEnvelope> awards)
    {
        var delivery = new Delivery(turn);
        foreach (AwardEnvelope envelope in awards) delivery.Give(envelope.Award);
        return delivery;
    }

    public static bool CanGive(Turn turn, IEnumerable<AwardEnvelope> awards) => awards.All(envelope => envelope.Type switch
    {
        AwardTypes.BreedingContract => envelope.Award is BreedingContractAward right && turn.Rules.Studs.BreedersByID.ContainsKey(right.HorseId),
        AwardTypes.TrainingBoost => envelope.Award is TrainingBoostAward boost && turn.Rules.Boosts.GetTrainingBoost(boost.BoostId) is not null,
        AwardTypes.GachaAward => envelope.Award is GachaAward pack && pack.RollIDs.All(turn.Rules.Rolls.ContainsKey),
        AwardTypes.VirtualCurrencyBundle or AwardTypes.Food or AwardTypes.RejuvenationItem or AwardTypes.ActionPack or AwardTypes.Lease => true,
        _ => false,
    });

    private void Give(Award? award)
    {
        Player player = _turn.Player;
        switch (award)
        {
            case VirtualCurrencyBundleAward money:
                for (uint i = 0; i < money.Count; i++) Wallet.Credit(player.Game, money);
                break;
            case FoodAward food:
                Keep(InventoryTypes.Food, new Model.Items.Food { FoodType = FoodName(food.Type) }, food.Count);
                break;
            case RejuvenationAward rest:
                Keep(InventoryTypes.Rejuvenation,
                    new RejuvenationItem { RechargeAmount = rest.RechargeAmount, MonthsTillEffect = rest.MonthsUntilEffect }, rest.Count);
                break;
            case ActionPackAward { UseInstantly: true } pack:
                Wallet.Credit(player.Game, new VirtualCurrencyBundle(actions: (uint)pack.AmountGained * pack.Count));
                break;
            case ActionPackAward pack:
                Keep(InventoryTypes.ActionPack, new ActionPack { AmountGained = pack.AmountGained }, pack.Count);
                break;
            case LeaseAward lease:
                Stalls.Lease(player.Stable, lease.NumberSlotsUnlocked * lease.Count, lease.DurationInMonths, player.Game.CompletedMonths);
                _turn.Count(Deeds.RenewLease);
                break;
            case TrainingBoostAward boost:
                Keep(InventoryTypes.TrainingBoost, _turn.Rules.Boosts.GetTrainingBoost(boost.BoostId)!, boost.Count);
                break;
            case BreedingContractAward right:
                Keep(InventoryTypes.BreedingContract, new Model.Items.BreedingContract { HorseId = right.HorseId }, right.Count);
                player.Inventory.AcquiredBreedingRights.Add(right.HorseId);
                break;
            case GachaAward pack:
                for (uint i = 0; i < pack.Count; i++)
                    foreach (string rollId in pack.RollIDs) Roll(_turn.Rules.Rolls[rollId]);
                break;
            default: throw new Refusal(PurchaseErrorMessages.BadAwardType);
        }
    }

    private void Keep(string type, object item, uint count)
    {
        string entry = ItemBox.Add(_turn.Player, type, item, count);
        NewItems[entry] = NewItems.GetValueOrDefault(entry) + count;
    }

    private void Roll(GachaRoll roll)
    {
        var (bucketId, drawn) = roll.SuitsStable ? DrawForStable(roll) : Draw(roll);
        Rolls.Add(new RollResult { BucketSelected = bucketId, GachaEnvelope = drawn });
        Give(drawn.Award);
    }

    /// <summary>
    /// Draws a stud somewhat better than the best horse of the stable, never a worse one: there is something to gain at every stage, and no stage is skipped.
    /// It is one that the player has never had, as long as any of them suits.
    /// </summary>
    private (string BucketId, AwardEnvelope Drawn) DrawForStable(GachaRoll roll)
    {
        int best = _turn.Player.Stable.Horses.Max(horse => horse.Rating().Maximum);
        var byFit = roll.BucketChances.Keys.SelectMany(id => _turn.Rules.Buckets[id].Contents.Select(right => (id, right)))
            .OrderBy(entry => Math.Abs(RatingOf(entry.right) - best - LeadOfSuitingStud)).ToArray();
        var better = byFit.Where(entry => RatingOf(entry.right) > best).ToArray();
        var suiting = (better.Length > 0 ? better : byFit).Take(2 * SuitingStuds).ToArray(); // No stud is above the very best horses.
        var unknown = suiting.Where(entry => !_turn.Player.Inventory.AcquiredBreedingRights.Contains(StudOf(entry.right))).ToArray();
        var drawn = unknown.Length > 0 ? unknown : suiting;
        return drawn[_turn.Random.Next(Math.Min(SuitingStuds, drawn.Length))];

        int RatingOf(AwardEnvelope right) => _turn.Rules.Studs.BreedersByID[StudOf(right)].MeanMaximum();
        static string StudOf(AwardEnvelope right) => ((BreedingContractAward)right.Award!).HorseId;
    }

    /// <summary>One card: first the bucket by its chance, then one of its contents, each as likely as the others.</summary>
    private (string BucketId, AwardEnvelope Drawn) Draw(GachaRoll roll)
    {
        double luck = _turn.Random.NextDouble() * roll.BucketChances.Values.Sum();
        string bucketId = roll.BucketChances.Keys.Last();
        foreach (var (id, chance) in roll.BucketChances)
            if ((luck -= chance) < 0)
            {
                bucketId = id;
                break;
            }
        var contents = _turn.Rules.Buckets[bucketId].Contents;
        return (bucketId, contents[_turn.Random.Next(contents.Count)]);
    }

    /// <summary>The inventory's name for a food that an award names differently.</summary>
    private static string FoodName(string awardName) => awardName switch
    {
        Klavern.FoodTypes.Water => Model.FoodTypes.Water,
        Klavern.FoodTypes.Hay => Model.FoodTypes.Hay,
        Klavern.FoodTypes.Oats => Model.FoodTypes.Oats,
        Klavern.FoodTypes.Treats => Model.FoodTypes.Treats,
        _ => throw new Refusal(PurchaseErrorMessages.BadAwardType),
    };
}
