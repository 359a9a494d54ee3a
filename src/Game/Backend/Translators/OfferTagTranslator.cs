namespace Klavern;

public static class OfferTagTranslator
{
    private static readonly TextTable<OfferTag> Table = new("Invalid source ",
    [
        .. new[]
        {
            OfferTag.premium, OfferTag.cash, OfferTag.featured, OfferTag.bundle, OfferTag.kits, OfferTag.food,
            OfferTag.actions, OfferTag.gacha_pack, OfferTag.jockeys, OfferTag.rejuvenation, OfferTag.lease,
        }.Select(tag => (tag.ToString(), tag)),
    ]);

    public static OfferTag FromApi(string? text) => Table.ToValue(text);
}
