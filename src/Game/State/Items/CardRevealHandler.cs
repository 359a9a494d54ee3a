using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>The queue of breeding rights that were won and not yet shown. The server's replies fill the queue before their callers hear of them.</summary>
public static partial class CardRevealHandler
{
    private static readonly List<BreedingContract> Waiting = [];
    private static readonly Dictionary<string, uint> Counts = [];

    /// <summary>The pack that the cards came from; null for those of quests and gifts.</summary>
    public static NamedOffer? CardSource { get; private set; }

    public static bool HasCards => Waiting.Count > 0;

    /// <summary>The breeding rights to show, one for each award, however many rights it gave.</summary>
    public static List<BreedingContract> Contracts => [.. Waiting];

    /// <summary>The rights won, by the stud's id.</summary>
    public static Dictionary<string, uint> CardsToReveal => new(Counts);

    public static void AddCards(IEnumerable<BreedingContractAward> cards)
    {
        foreach (var card in cards)
        {
            Counts[card.HorseId] = Counts.GetValueOrDefault(card.HorseId) + card.Count;
            Waiting.Add(new BreedingContract(card.HorseId));
        }
    }

    public static void AddCards(NamedOffer? source, IEnumerable<BreedingContractAward> cards)
    {
        AddCards(cards);
        if (CardSource == null) CardSource = source;
        else Logger.Warning("A card source is already recorded; it is kept.");
    }

    public static void Clear()
    {
        CardSource = null;
        Counts.Clear();
        Waiting.Clear();
    }
}
