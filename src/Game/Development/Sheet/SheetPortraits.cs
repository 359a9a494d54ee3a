using Klavern.Engine;

namespace Klavern;

/// <summary>Horses in all framings that the interface knows: live ones above, below them pictures taken once.</summary>
public sealed class SheetPortraits : Component
{
    public Node Live = null!;
    public Node Still = null!;
    public Template Portrait = null!;

    private readonly List<Horse> _horses = [];
    private readonly List<Texture> _stills = [];

    protected override void OnFirstFrame()
    {
        AddLive("flaxen", HorsePreviewParams.Sideways);
        AddLive("black", HorsePreviewParams.Sideways);
        AddLive("tobiano", HorsePreviewParams.AngledFacingLeft);
        AddLive("bay", HorsePreviewParams.AngledWithJockeyFacingRight);
        AddStill("flaxen", HorsePreviewParams.Sideways);
        AddStill("black", HorsePreviewParams.Sideways);
        AddStill("leopard", HorsePreviewParams.AngledFacingRight);
        AddStill("palomino", HorsePreviewParams.SidewaysWithJockeyRunning);
    }

    protected override void OnDestroyed()
    {
        foreach (var horse in _horses) PreviewManager.Instance.DeletePreview(horse);
        foreach (var still in _stills) still.Dispose();
    }

    private void AddLive(string coat, HorsePreviewParams framing)
    {
        var horse = Breed(coat);
        _horses.Add(horse);
        PreviewManager.Instance.RenderHorseToImage(horse, AddImage(Live, coat), framing);
    }

    private void AddStill(string coat, HorsePreviewParams framing)
    {
        var image = AddImage(Still, coat);
        image.Texture = PreviewManager.Instance.GenerateSnapshotOfHorse(Breed(coat), (int)image.Rect.Width, (int)image.Rect.Height, framing);
        _stills.Add(image.Texture);
    }

    private RawImage AddImage(Node grid, string coat)
    {
        var image = Portrait.Instantiate<RawImage>(grid);
        image.Node.Name = coat;
        return image;
    }

    private static Horse Breed(string coat)
    {
        var horse = new Horse(coat, coat) { CurrentJockey = new Jockey { Skin = "Skintone1" } };
        horse.AddModule(new GeneticsModule(NamedCoats.Breed(coat)));
        return horse;
    }
}
