using static Klavern.TrainingType;

namespace Klavern;

/// <summary>The gallery's page of the training views and films.</summary>
internal sealed class TrainingGallery : GalleryPage
{
    public override string Title => "Training";

    public override Dictionary<string, Action> Views => new(Films)
    {
        ["training"] = () => TrainingScreen.Open(),
        ["attribute-update"] = ShowAttributeUpdate,
        ["feeding"] = () => FeedingScreen.Open(),
    };

    /// <summary>A view for each film, named "film-dirt", "film-dirt-pair" and so on. Nothing is sent, so the bars stay as they are.</summary>
    private static IEnumerable<KeyValuePair<string, Action>> Films =>
        from surface in (TrainingType[])[SURFACE_DIRT, SURFACE_GRASS, SURFACE_SAND, SURFACE_HILL, SURFACE_GATE, SURFACE_WATER]
        from competition in (TrainingType[])[COMP_SOLO, COMP_HEAD_2_HEAD]
        select KeyValuePair.Create<string, Action>(
            "film-" + surface.ToString().Split('_')[1].ToLowerInvariant() + (competition == COMP_SOLO ? "" : "-pair"),
            () => TrainingSimulationManager.Instance.Initialize(User.CurrentHorse!, TrainingChoice.Compose(surface, competition, EXERTION_NORMAL)));

    private static void ShowAttributeUpdate()
    {
        var horse = User.CurrentHorse!;
        var trained = TrainingManager.SimulateTrainedAttributes(horse, TrainingChoice.Compose(SURFACE_HILL, COMP_HEAD_2_HEAD, EXERTION_HEAVY), boostId: null);
        ScreenHorseAttribUpdate.Open(horse, horse.GetModule<RacingModule>().FullAttributes, trained, new BkAction(() => UIUtils.ReturnToMainMenu()));
    }
}
