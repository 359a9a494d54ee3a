using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>The queue of breeding rights that were won and not yet shown. The server's replies fill the queue before their callers hear of them.</summary>
public static class CardRevealHandler
{
    private static readonly List<BreedingContract> Waiting = [];
    private static readonly Dictionary<string, uint> Counts = [];

    /// <summary>The pack that the cards came from; null for those of quests and gifts.</summary>
    public static NamedOffer? CardSource { get; private set; }

    public static bool HasCards => Waiting.Count > 0;

    /// <summary>One for each award, however many rights it gave.</summary>
    public static List<BreedingContract> Contracts => [.. Waiting];

    /// <summary>The rights won, by the stud's id.</summary>
    public static Dictionary<string, uint> CardsToReveal => new(Counts);

    public static void Init() => UserInbox.OnClaimingCompleted += RevealInPlace;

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

    /// <summary>Shows the cards that wait, if any, and then comes back to the current screen.</summary>
    /// <param name="returnToIAP">The store opens again afterwards.</param>
    public static void Reveal(bool returnToIAP)
    {
        if (!HasCards) return;
        PopupLoader.CloseAllPopups();
        PopupLoader.CloseAllOverlayPopups();
        Waiting.Sort((first, second) => RatingOf(second).CompareTo(RatingOf(first)));
        var current = UIManager.Instance.CurrentScreen;
        CardRevealScreen.Open(new WayOn(CanReturnTo(current) ? current : Screens.Screen_RaceHorses, returnToIAP));
    }

    public static void Clear()
    {
        CardSource = null;
        Counts.Clear();
        Waiting.Clear();
    }

    private static void RevealInPlace() => Reveal(returnToIAP: false);

    /// <summary>The other screens are steps of a race or a training, and cannot be loaded again without what they were showing.</summary>
    private static bool CanReturnTo(Screens screen) => screen is Screens.Screen_ZAVORHome or Screens.Screen_OnlineHome or Screens.Screen_LiveEvent
        or Screens.Screen_ChooseBreedingPartner or Screens.Screen_RaceSelect or Screens.Screen_Training or Screens.Screen_Stats;

    private static double RatingOf(BreedingContract contract) => contract.Horse?.GetModule<RacingModule>().OverallRating.Maximum ?? 0;
}
