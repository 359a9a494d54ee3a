using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Renders portraits of horses into images of the interface: live, until the player moves on to another screen, or as a still picture
/// that the caller keeps.
/// </summary>
public sealed class PreviewManager : BkSingleton<PreviewManager>
{
    internal const string SnapshotCameraName = "SnapshotCamera";

    private readonly Dictionary<Horse, HorsePreviewer> _activePreviews = [];
    private readonly Dictionary<Screens, List<Horse>> _previewsPerScreen = [];
    private Camera _snapshotCamera = null!;

    private static Screens CurrentScreen => UIManager.Exists ? UIManager.Instance.CurrentScreen : Screens.SCREEN_NONE;

    protected override void OnCreate()
    {
        _snapshotCamera = new Camera { Enabled = false, Layers = RenderLayer.BarnHorse, Clear = CameraClear.Color };
        new Node(SnapshotCameraName, Node).AddComponent(_snapshotCamera);
        UIManager.OnScreenRefresh += CleanupPreviews;
    }

    protected override void OnSingletonDestroy() => UIManager.OnScreenRefresh -= CleanupPreviews;

    /// <summary>A horse in 3D on a node of its own, which the caller places and destroys.</summary>
    public static HorseActor PrepareModel(Horse horse)
    {
        var actor = new Node("").AddComponent<HorseActor>();
        actor.AssignHorse(horse);
        BkUtils.ResetToZero(actor.Node);
        actor.Node.Name = horse.Name;
        return actor;
    }

    /// <summary>A horse has one live portrait: a second image takes it over from the first.</summary>
    public void RenderHorseToImage(Horse horse, RawImage image, HorsePreviewParams framing)
    {
        var preview = PreparePreview(horse);
        preview.CreateCamera();
        preview.ApplyPreviewParams(framing);
        preview.AssignPreviewTarget(image, horse.Name);
        if (framing.IsJockeyShown) preview.MyModel.ShowWhenPainted();
    }

    public void AssignMultipleHorsesToMultipleImages(Dictionary<Horse, RawImage> images, HorsePreviewParams framing)
    {
        foreach (var (horse, image) in images) RenderHorseToImage(horse, image, framing);
    }

    /// <summary>
    /// The caller frees the texture. A live portrait of the horse ends. A coat that is still being painted shows in the
    /// same texture as soon as it is done.
    /// </summary>
    public Texture GenerateSnapshotOfHorse(Horse horse, int width, int height, HorsePreviewParams framing)
    {
        DeletePreview(horse);
        // Asked before drawing: a coat that is finished meanwhile has left the horse out of the picture all the same.
        var painting = TextureManager.Instance.PaintCoats([horse]);
        bool isPainted = painting.IsCompleted;
        var snapshot = new Texture(width, height, DrawStill(horse, width, height, framing));
        if (!isPainted) StartRoutine(DrawAgain());
        return snapshot;

        IEnumerator<Wait?> DrawAgain()
        {
            yield return Wait.Until(() => painting.IsCompleted);
            if (snapshot.IsAlive) snapshot.SetPixels(DrawStill(horse, width, height, framing));
        }
    }

    private Color32[] DrawStill(Horse horse, int width, int height, HorsePreviewParams framing)
    {
        // The horse may have an actor in the running scene, which goes on being its model.
        var shownBy = horse.Model;
        var stage = new HorsePreviewer();
        stage.AssignModel(PrepareModel(horse));
        stage.ActivateHeroLighting();
        stage.BorrowCamera(_snapshotCamera);
        stage.ApplyPreviewParams(framing);
        stage.MyModel.HorseAnimator.TakeStateAtOnce();
        stage.AssignPreviewTarget(new RenderTexture(width, height, isPremultiplied: true, smoothing: 2));
        _snapshotCamera.DrawOnce();
        var pixels = stage.AssignedRenderLocation!.GetPixels();
        stage.EndPreview(Node);
        horse.Model = shownBy;
        return pixels;
    }

    public void DeletePreview(Horse? horse)
    {
        if (horse == null || !_activePreviews.Remove(horse, out var preview)) return;
        preview.EndPreview(Node);
    }

    /// <summary>Ends the live portrait in an image that goes. One that another image has taken over stays.</summary>
    public static void EndPreviewIn(RawImage? image)
    {
        if (!Exists || image?.Texture is not { IsAlive: true } picture) return;
        Instance.DeletePreview(Instance._activePreviews.FirstOrDefault(entry => entry.Value.AssignedRenderLocation == picture).Key);
    }

    private HorsePreviewer PreparePreview(Horse horse)
    {
        if (!_activePreviews.TryGetValue(horse, out var preview))
        {
            preview = new HorsePreviewer();
            preview.AssignModel(PrepareModel(horse));
            _activePreviews[horse] = preview;
        }
        var screen = CurrentScreen;
        if (!_previewsPerScreen.TryGetValue(screen, out var horses)) _previewsPerScreen[screen] = horses = [];
        horses.Add(horse);
        preview.ActivateHeroLighting();
        return preview;
    }

    /// <summary>
    /// The selected horse's portrait outlives its screen, and is freed once another horse is selected. It may show the horse as it was before the server's last
    /// reply: a popup that is still closing must not lose it.
    /// </summary>
    private void CleanupPreviews(UIScreenBase screen, List<Screens> history)
    {
        string? selected = User.CurrentHorse?.ID;
        foreach (var (shownOn, horses) in _previewsPerScreen.ToArray())
        {
            if (shownOn == CurrentScreen) continue;
            foreach (var horse in horses.Where(horse => horse.ID != selected)) DeletePreview(horse);
            horses.RemoveAll(horse => horse.ID != selected || !_activePreviews.ContainsKey(horse));
            if (horses.Count == 0) _previewsPerScreen.Remove(shownOn);
        }
    }
}
