/*
 * Names the views that open this folder's popups and screen; the horse view needs a current horse,
 * and the stud view takes the last key of the breeders' table.
 */
namespace Klavern;

internal sealed class InformationGallery : GalleryPage
{
    public override string Title => "Horse information";

    public override Dictionary<string, Action> Views => new()
    {
        ["horse-information"] = () => PopupHorseInformation.Open(User.CurrentHorse!),
        ["stud-information"] = () => PopupHorseInformation.OpenForStud(
            BreedingHorses.GetHorseByID(ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.Last())!),
        ["horse-list"] = PopupHorseList.Open,
        ["stable-info"] = StableInfoScreen.Open,
        ["rating"] = () => PopupLoader.CheckForRatingPrompt(force: true),
    };
}
