using static Klavern.TrainingType;

namespace Klavern;

internal sealed class TrainingGallery : GalleryPage
{
    public override string Title => "Training";

    public override Dictionary<string, Action> Views => new()
    {
        ["training"] = () => TrainingScreen.Open(),
        ["attribute-update"] = ShowAttributeUpdate,
        ["feeding"] = FeedingScreen.Open,
    };

    private static void ShowAttributeUpdate()
    {
        var horse = User.CurrentHorse!;
        var trained = TrainingManager.SimulateTrainedAttributes(horse, TrainingChoice.Compose(SURFACE_HILL, COMP_HEAD_2_HEAD, EXERTION_HEAVY), boostId: null);
        ScreenHorseAttribUpdate.Open(horse, horse.GetModule<RacingModule>().FullAttributes, trained, new BkAction(() => UIUtils.ReturnToMainMenu()));
    }
}
