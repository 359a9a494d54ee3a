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
        Waiting.Sort((first, second) => RatingOf(second).CompareTo(RatingOf(first)));
        var current = UIManager.Instance.CurrentScreen;
        CardRevealScreen.Open(new WayOn(CanReturnTo(current) ? current : Screens.Screen_RaceHorses, returnToIAP));
    }

    private static void RevealInPlace() => Reveal(returnToIAP: false);

    /// <summary>The other screens are steps of a race or a training, and cannot be loaded again without what they were showing.</summary>
    private static bool CanReturnTo(Screens screen) => screen is Screens.Screen_ZAVORHome or Screens.Screen_OnlineHome or Screens.Screen_LiveEvent
        or Screens.Screen_ChooseBreedingPartner or Screens.Screen_RaceSelect or Screens.Screen_Training or Screens.Screen_Stats;

    private static double RatingOf(BreedingContract contract) => contract.Horse?.GetModule<RacingModule>().OverallRating.Maximum ?? 0;
}
