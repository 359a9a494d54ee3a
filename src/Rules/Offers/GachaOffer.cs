using System.Text.Json.Serialization;

namespace Klavern.Offers;

public enum GachaOfferTiers { None, Special, Diamond, Gold, Silver, Bronze }

/// <summary>A card pack. Some of its purchases can differ from the plain offer.</summary>
public record GachaOffer : StoreOffer
{
    /// <summary>By the number of earlier purchases.</summary>
    [JsonPropertyName("offerModifiers")] public IReadOnlyDictionary<uint, GachaOfferModifier>? OfferModifiers { get; set; }

    /// <summary>With a value, the modifiers start again after that many purchases and one more.</summary>
    [JsonPropertyName("resetEvery")] public uint? ResetAfterEvery { get; set; }

    [JsonPropertyName("specialDescription")] public string? SpecialDescription { get; set; }
    [JsonPropertyName("groupId")] public string? GroupID { get; set; }
    [JsonPropertyName("tier")] public GachaOfferTiers Tier { get; set; }

    /// <summary>Grade values that the pack shows on its front.</summary>
    [JsonPropertyName("dgr")] public IReadOnlyList<int>? GradesToDisplay { get; set; }

    public GachaOfferModifier? GetModifier(uint purchaseNumber)
    {
        if (ResetAfterEvery is { } period) purchaseNumber = (uint)(purchaseNumber % (period + 1L));
        return OfferModifiers?.GetValueOrDefault(purchaseNumber);
    }

    public StoreOffer ApplyModifier(uint purchaseNumber) => ApplyModifier(GetModifier(purchaseNumber));

    /// <summary>The offer as the next buyer sees it. This offer stays as it is.</summary>
    public StoreOffer ApplyModifier(GachaOfferModifier? modifier)
    {
        var offer = ToStoreOffer();
        if (modifier is null) return offer;

        offer.Description = modifier.SpecialDescription ?? offer.Description;
        offer.Title = modifier.SpecialTitle ?? offer.Title;
        offer.PurchaseCap = modifier.PurchaseCapDisplay;
        if (modifier.DiscountedPrice is { } price) (offer.StrikethroughVcPrice, offer.VcPrice) = (offer.VcPrice, price);

        // Written without an envelope it has no count, and would be paid for and never given.
        if (modifier.SpecialAward is { } award) offer.SetAwardEnvelopes([award with { Count = Math.Max(1, award.Count) }]);
        if (modifier.AdditionalAwards is { } additional) offer.AwardEnvelopes = [.. additional, .. AwardEnvelopes ?? []];
        if (modifier.AdditionalRollIDs is { } rollIds) AddRolls(offer, rollIds);
        return offer;
    }

    private void AddRolls(StoreOffer offer, IReadOnlyList<string> rollIds)
    {
        if (Awards.FirstOrDefault() is not GachaAward rolls)
        {
            Logger.Warning($"Offer {ID} has no rolls to add others to.");
            return;
        }
        var more = rolls with { RollIDs = [.. rolls.RollIDs, .. rollIds] };
        offer.SetAwardEnvelopes([more, .. Awards.Skip(1)]);
        offer.Count = (int)more.Count;
    }
}
