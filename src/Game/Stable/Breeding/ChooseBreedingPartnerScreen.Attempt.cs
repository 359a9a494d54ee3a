/*
 * Leads from the selected right to the birth of a foal. TryBreeding only checks and asks; the OKAY
 * button runs ConfirmBreeding, which starts a chain of callbacks: consume the actions, fade to
 * black, request the foal, then ShowBirth or OnBreedingFailed. Input is locked before the fade, so
 * both ends of the chain have to unlock it. Horse and right are handed along as arguments, which
 * keeps the chain independent of later changes to the selection.
 */
using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Inventory;

namespace Klavern;

/// <summary>The breeding itself: from the breed button over its question and a black screen to the birth.</summary>
public sealed partial class ChooseBreedingPartnerScreen
{
    private const float FadeOutSeconds = 0.3f, FadeInSeconds = 0.5f;

    public void TryBreeding()
    {
        PopupLoader.CloseAllPopups();
        // Leaves silently when nothing is selected, as after ClearSelection, or when the contract
        // has no stud.
        if (_selectedContract is not { Type.Horse: { } stud } bin) return;
        if (bin.Count == 0)
        {
            var body = new LocalizationKey("NOREMAININGRIGHTS", new BkLocHash("horseName", stud.Name));
            PopupLoader.LoadGenericPop("NORIGHTSTITLE", body, new PopupButtonData("OKAY"));
            return;
        }
        var horse = User.CurrentHorse!;
        if (horse.GetModule<AgingModule>().IsFoal || horse.BredToday)
        {
            // For a foal that has also bred today, the reason given is that it has already bred.
            var (title, reason) = horse.BredToday ? ("ALREADYBRED", "alreadybredbody") : ("CANNOTBREED", "cannotbreedbody");
            PopupLoader.LoadGenericPop(title, new LocalizationKey(reason, new BkLocHash("horse", horse.Name)), new PopupButtonData("OKAY"));
            return;
        }
        // Captures the right that was checked above, so OKAY spends that one even if another card
        // is selected meanwhile.
        var okay = new PopupButtonData("OKAY", () => ConfirmBreeding(bin));
        bool mustAgree = !TutorialManager.IsV2TutorialDone();
        // A shared ancestry changes only the question: the warning carries the same OKAY action,
        // so the player may still go on.
        if (Inbreeding.ClosestGeneration(horse, stud) is { } generation)
        {
            string distance = BkLoc.T("generation", new BkLocHash("generation", generation.ToDigits()));
            var names = new BkLocHash("breedinghorse", stud.Name, "generation", distance, "userhorse", horse.Name);
            var icon = IconManager.SpriteForStoreItem("GeneIcon_Warning_DNA");
            PopupLoader.LoadImagePop("WARNING", new LocalizationKey("inbreedingbody", names), icon, okay, mustAgree);
        }
        else
        {
            var names = new BkLocHash("horseone", horse.Name, "horsetwo", stud.Name);
            PopupLoader.LoadGenericPop("breedTitle", new LocalizationKey("breedConfirmation", names), okay, mustAgree);
        }
    }

    public static void ConfirmBreeding(ItemBin<BreedingContract> bin)
    {
        var horse = User.CurrentHorse!;
        // Music, lock and fade wait inside the callback, so that nothing on the screen changes if
        // the purchase popup opens instead.
        ActionHelper.ConsumeActions(ActionTypes.BreedAction, () =>
        {
            AudioManager.Instance?.StopBackgroundMusic();
            UIManager.Instance.EnableInputLockScreenAndOverlay(true);
            BkCameraFade.DoFadeOut(FadeOutSeconds, () => AskForFoal(horse, bin), aboveUI: true);
        }, ActionPurchaseInterventionPopup.Open);
    }

    private static void AskForFoal(Horse horse, ItemBin<BreedingContract> bin)
    {
        CompleteV3Step(TutorialSteps.V3.ChooseBreedingHorse);
        // Looks the foal up by its ID, so the stable must already contain it when this callback
        // runs. The routine runs on the UIManager because it opens another screen and should not
        // depend on this one.
        Game.BreedHorses(horse.ID, bin.Id,
            foalId => UIManager.Instance.StartRoutine(ShowBirth(User.Stable.HorsesByID[foalId], horse, bin.Type.Horse!)), OnBreedingFailed);
    }

    private static void OnBreedingFailed()
    {
        // Undoes what ConfirmBreeding set up, namely lock, black picture and silence, before the
        // popup that the player has to answer.
        Unlock();
        BkCameraFade.DoFadeIn(FadeOutSeconds, aboveUI: true);
        AudioManager.Instance?.PlayBackgroundMusic();
        Game.Failure.ShowPopup();
    }

    /// <summary>Opens the screen of the birth. It stays black until foal and parents have their coats.</summary>
    private static IEnumerator<Wait?> ShowBirth(Horse foal, Horse parent, Horse stud)
    {
        // After a failed first try the picture and the music are back.
        AudioManager.Instance?.StopBackgroundMusic();
        BkCameraFade.SetBlack(aboveUI: true);
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        var coats = TextureManager.Instance.PaintCoats([foal, parent, stud]);
        yield return Wait.Until(() => coats.IsCompleted);
        Unlock();
        FoalIsBornScreen.Open(foal, parent, stud);
        AudioManager.Instance?.PlayWinStinger();
        // Gives the new screen a tenth of a second under the black before the picture fades in.
        yield return Wait.RealSeconds(0.1);
        BkCameraFade.DoFadeIn(FadeInSeconds, aboveUI: true);
    }
}
