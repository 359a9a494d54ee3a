/*
 * Checks how long live portraits of horses last and where their stages stand. Each test first
 * receives a stable, because Show looks the horse up there, and then has PreviewManager render it
 * into a new image. The texture that Show returns tells by IsAlive whether the portrait still
 * runs, and the actors left in the world tell whether its stage was cleared away. Time has to pass
 * before a change of screen or framing is judged.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class PortraitTests : InterfaceRun
{
    /// <summary>Only the selected horse's is taken along to the next screen, until another horse is selected.</summary>
    [Fact]
    public void PortraitsAreFreedWithTheirScreen()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Record("1"), Record("2")] });
        User.Game.SelectedHorseID = "1";
        Manager.LoadScreen(Screens.Screen_Login);
        var (first, second) = (Show("1"), Show("2"));
        // Cameras with a target are those that render portraits. A second horse within reach of
        // one could show up in the wrong picture.
        Assert.All(World.FindAll<Camera>().Where(camera => camera.Target != null), OneHorseIsInReach);

        Manager.LoadScreen(Screens.Screen_AgeSelect);
        Pass(0.5);
        // Horse 1 is selected and goes along to the next screen; the portrait of horse 2 ends with
        // the screen it was made for.
        Assert.Equal((true, false), (first.IsAlive, second.IsAlive));

        // The selection changes before the screen does, so the portrait of horse 1 is no longer
        // the one to be kept, and no horse remains.
        User.Game.SelectedHorseID = "2";
        Manager.LoadScreen(Screens.Screen_TeamColors);
        Pass(0.5);
        Assert.False(first.IsAlive);
        Assert.Empty(World.FindAll<HorseActor>());
    }

    /// <summary>Stages that moved ever farther out would lose the precision that a horse's outline needs.</summary>
    [Fact]
    public void ANewStageTakesThePlaceThatAnotherHasLeft()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Record("1"), Record("2"), Record("3")] });
        Show("1");
        Show("2");
        // Frees the place at 1000. Horse 3 takes it, and horse 1, shown again while 1000 and 2000
        // are taken, gets 3000.
        PreviewManager.Instance.DeletePreview(User.Stable.HorsesByID["1"]);
        Show("3");
        Show("1");
        Assert.Equal([("1", 3000f), ("2", 2000f), ("3", 1000f)],
            World.FindAll<HorseActor>().Select(actor => (actor.MyHorse.ID, actor.Node.Position.X)).Order());
    }

    [Fact]
    public void AStillPictureEndsTheLiveOneAndLeavesNothingBehind()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Record("1")] });
        var live = Show("1");
        // The caller owns the still picture and disposes of it, whereas live portraits are ended
        // by the manager.
        using var still = PreviewManager.Instance.GenerateSnapshotOfHorse(User.Stable.HorsesByID["1"], 30, 20, HorsePreviewParams.Default);
        Pass(0.1);
        Assert.Equal((30, 20, false), (still.Width, still.Height, live.IsAlive));
        Assert.Empty(World.FindAll<HorseActor>());
    }

    [Fact]
    public void APortraitEndsWithTheLatestImageThatShowsIt()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Record("1")] });
        Show("1");
        var latest = Show("1");
        // Both images show the same horse. Ending it in the older one must not touch the portrait,
        // which the newer one still uses; ending it there does. This pairing relies on FindAll
        // giving the older image first.
        foreach (var (image, stays) in World.FindAll<RawImage>().Where(image => image.Node.Name == "Portrait").Zip([true, false]))
        {
            PreviewManager.EndPreviewIn(image);
            Assert.Equal(stays, latest.IsAlive);
        }
    }

    [Fact]
    public void AHorseStandsAloneOrGallopsWithItsRiderAsTheViewAsks()
    {
        Receive(Model.DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { Horses = [Record("1")] });
        Assert.Equal((false, false), Seen(HorsePreviewParams.Default));
        Assert.Equal((true, true), Seen(HorsePreviewParams.SidewaysWithJockeyRunning));

        static (bool HasRider, bool Gallops) Seen(HorsePreviewParams framing)
        {
            // The same horse is shown again with another framing, so the second call also shows
            // that the new framing takes hold.
            Show("1", framing);
            Pass(0.1);
            var actor = World.Find<HorseActor>()!.Node;
            // The shirt is looked up even when there is no rider, so it has to exist and merely be
            // inactive; First would throw if it were missing.
            return (actor.Subtree().First(node => node.Name == HorseParts.Shirt).ActiveInHierarchy,
                actor.GetComponentInChildren<Animator>()!.Layers[0].Current!.Name == "FrozenGallop");
        }
    }

    private static Model.Horse Record(string id) => Documents.Read<Model.Horse>("Horse") with { ID = id };

    /// <summary>
    /// Each call adds another image, even for a horse that is already shown. Receive has to come
    /// first, or the ID is not found.
    /// </summary>
    private static Texture Show(string horseId, HorsePreviewParams? framing = null)
    {
        var image = new Node("Portrait", Manager.LayerOverlay, isInterface: true).AddComponent<RawImage>();
        image.Rect.Size = new Vector2(300, 200);
        PreviewManager.Instance.RenderHorseToImage(User.Stable.HorsesByID[horseId], image, framing ?? HorsePreviewParams.Default);
        return image.Texture!;
    }

    private static void OneHorseIsInReach(Camera camera) =>
        Assert.Single(World.FindAll<HorseActor>(), horse => Vector3.Distance(horse.Node.Position, camera.Node.Position) < camera.FarPlane);
}
