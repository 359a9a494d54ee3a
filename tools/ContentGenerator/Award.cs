namespace Klavern.ContentGenerator;

/// <summary>Short forms for what offers, quests and gifts give.</summary>
internal static class Award
{
    public static object Cash(int cash) => Of("vcBundle", new { cash });
    public static object Horseshoes(int horseshoes) => Of("vcBundle", new { horseshoes });
    public static object Actions(int actions) => Of("vcBundle", new { actions });
    public static object CashAndActions(int cash, int actions) => Of("vcBundle", new { cash, actions });
    public static object Food(string type, int count) => Of("food", new { type }, count);
    public static object Rest(int recharge, int wait, int count = 1) => Of("rejuvenationItem", new { recharge, wait }, count);
    public static object ActionPack(int amountGained, bool useInstantly = false, int count = 1) => Of("actionPack", new { amountGained, useInstantly }, count);
    public static object Lease(int numSlots, int duration) => Of("lease", new { numSlots, duration });
    public static object Boost(string id, int count = 1) => Of("trainingBoost", new { id }, count);
    public static object BreedingRight(string horseId) => Of("breedingContract", new { horseId });
    public static object Rolls(params string[] rollIDs) => Of("gachaAward", new { rollIDs });

    private static object Of(string type, object data, int count = 1) => new { type, data, count };
}
