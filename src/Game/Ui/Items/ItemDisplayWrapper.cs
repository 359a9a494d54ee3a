using System.Text.Json;

namespace Klavern;

/// <summary>An award as the icon and the count beside it show it.</summary>
public sealed record ItemDisplayWrapper(string? ItemName, string? ImagePath, int? ItemCount)
{
    private static readonly (string, string) Default = ("reward", "DefaultLogo");

    /// <summary>Then the name is the stud's.</summary>
    public bool IsBreedingRight { get; private init; }

    /// <summary>What the icon shows, in a word or two.</summary>
    public string Caption
    {
        get
        {
            LocalizationKey? key = ItemName switch
            {
                _ when IsBreedingRight => "breedingCard",
                "cash" => (LocalizationKey)"cashlabel", // "in cash", as many languages say in a sentence, is no name
                "horseshoes" => "horseshoes",
                "VersusPoints" => "versuspoints",
                "action_pack" => "actionslabel",
                "gacha" => "studCard",
                "spa visit" => "spa visit",
                "food_water" => "food_water",
                "food_hay" => "food_hay",
                "food_oats" => "food_oats",
                "food_treats" => "food_treats",
                _ => null,
            };
            // Boosts are named already.
            return key == null ? ItemName ?? "" : BkLoc.Form(key, BkLoc.LabelEnding, new BkLocHash("amount", ItemCount?.ToGrouped() ?? ""));
        }
    }

    public static ItemDisplayWrapper Of(AwardEnvelope envelope)
    {
        var award = Read(envelope);
        if (award is VirtualCurrencyBundleAward bundle) return Of(((VirtualCurrencyBundle)bundle).GetPrimaryCurrency());
        var (name, path) = award switch
        {
            ActionPackAward => ("action_pack", "action_full_recharge"),
            BreedingContractAward contract => Describe(contract),
            FoodAward food => Describe(food),
            GachaAward => ("gacha", "GachaSingle"),
            RejuvenationAward => ("spa visit", "rest_large"),
            TrainingBoostAward boost => Describe(boost),
            _ => Unknown($"No handling for award of type {envelope.Type}. Using default."),
        };
        // A pack of action points counts what is in it: "x1" would promise a single one.
        int? count = award is ActionPackAward pack ? (int)pack.Count * pack.AmountGained : (int?)award?.Count;
        return new ItemDisplayWrapper(name, path, count) { IsBreedingRight = award is BreedingContractAward };
    }

    /// <summary>Reads an award. One from a newer server that this game cannot read is shown as some reward.</summary>
    private static Award? Read(AwardEnvelope envelope)
    {
        try { return envelope.Award; }
        catch (Exception e) when (e is InvalidOperationException or JsonException) { return null; }
    }

    private static ItemDisplayWrapper Of(VirtualCurrency currency)
    {
        var (name, path) = currency switch
        {
            Actions => ("action_pack", "action_full_recharge"),
            Horseshoes => ("horseshoes", "gold01"),
            Cash => ("cash", "cash01"),
            _ => ("VersusPoints", "versusPointsIcon"),
        };
        return new ItemDisplayWrapper(name, path, (int)currency);
    }

    private static (string?, string?) Describe(BreedingContractAward contract)
    {
        if (BreedingHorses.GetHorseByID(contract.HorseId) is { } stud) return (stud.Name, stud.ID);
        Logger.Error("NO BREEDING CONTRACT FOUND!!! " + contract.HorseId);
        return (null, null);
    }

    private static (string?, string?) Describe(FoodAward food)
    {
        string? name = food.Type is FoodTypes.Water or FoodTypes.Hay or FoodTypes.Oats or FoodTypes.Treats ? food.Type.ToLowerInvariant() : null;
        return (name, name);
    }

    private static (string?, string?) Describe(TrainingBoostAward award) => TrainingManager.GetBoost(award.BoostId) is { } boost
        ? (boost.GetName(), boost.GetUnlocalizedID())
        : Unknown($"There is no training boost {award.BoostId}. Using default.");

    private static (string?, string?) Unknown(string problem)
    {
        Logger.Error(problem);
        return Default;
    }
}
