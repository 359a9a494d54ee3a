using Klavern.Inventory;

namespace Klavern;

/// <summary>Opens the reveal screen for the queued cards.</summary>
public static partial class CardRevealHandler
{
    public static void Init() => UserInbox.OnClaimingCompleted += RevealInPlace;

    /// <summary>Shows the cards that wait, if any, and then comes back to the current screen.</summary>
    /// <param name="returnToIAP">The store opens again afterwards.</param>
    public static void Reveal(bool returnToIAP)
    {
        if (!HasCards) return;
        PopupLoader.CloseAllPopups();
        PopupLoader.CloseAllOverlayPopups();
        UIManager.Instance.Doobers?.PutAway(); // the reveal is a screen
        Waiting.Sort((first, second) => RatingOf(second).CompareTo(RatingOf(first)));
        CardRevealScreen.Open(WayOn.BackHere(returnToIAP));
    }

    private static void RevealInPlace() => Reveal(returnToIAP: false);

    private static double RatingOf(BreedingContract contract) => contract.Horse?.GetModule<RacingModule>().OverallRating.Maximum ?? 0;
}
