using Klavern.Offers;

namespace Klavern;

/// <summary>An offer as a screen shows it: title and description are finished texts in the language of the moment.</summary>
public sealed record DisplayOffer : StoreOffer
{
    public DisplayOffer(StoreOffer offer) : base(offer)
    {
        Title = Translate(offer.Title, offer.Count);
        Description = string.IsNullOrEmpty(offer.Description) ? "" : BkLoc.T(offer.Description);
    }

    /// <summary>Dresses up an offer that the store itself doesn't show.</summary>
    public DisplayOffer(NamedOffer offer, int count, string title, string sprite)
    {
        (AwardEnvelopes, ID, Tags, VcPrice, IapProductId) = (offer.AwardEnvelopes, offer.ID, offer.Tags, offer.VcPrice, offer.IapProductId);
        (Count, Title, Sprite) = (count, Translate(title, count), sprite);
    }

    /// <summary>What a question before its purchase calls it: one card pack and five of them share a title.</summary>
    public string NameToBuy => Count > 1 && FilterAwards<GachaAward>().Any() ? $"{Title} x{Count.Value.ToDigits()}" : Title;

    private static string Translate(string title, int? count) =>
        BkLoc.T(title, new BkLocHash("countDisplay", count?.ToGrouped() ?? ""));
}
