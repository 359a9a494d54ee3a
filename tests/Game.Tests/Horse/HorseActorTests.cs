/*
 * Checks the horse as it stands in the scene: its saddle cloth in mirrored races, its pose, its
 * coat and the picture that marks a player. Nearly all tests have PreviewManager build an actor
 * from the sample horse document, give it a command and read the result from its nodes. Nothing is
 * drawn here and time passes only through GameLoop.Frame, so poses have to be brought up to date
 * by hand.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class HorseActorTests : PlayerTest
{
    public override void Dispose()
    {
        // The delegate is static and would otherwise mirror the horses of later tests.
        HorseActor.IsRaceInReverse = () => false;
        base.Dispose();
    }

    /// <summary>The picture of a mirrored race is turned round, and with it whatever can be read on horse and rider.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, -1)]
    public void NumbersCanBeReadInMirroredRaces(bool isReversed, float scale)
    {
        HorseActor.IsRaceInReverse = () => isReversed;
        var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
        actor.ApplyTeamColors(7, null);

        var cloth = actor.HorseModel!.Subtree().First(node => node.Name == HorseParts.Saddle).GetComponent<Renderer>()!.Material!;
        Assert.Equal(new Vector2(scale, 1), cloth.TextureScale);
        // A scale of -1 runs the texture coordinates below zero, where only a repeating texture
        // still shows its picture.
        Assert.True(cloth.MainTexture!.Repeats);
        // The very same texture serves both directions: it is the material that is turned, not a
        // second picture.
        Assert.Same(TextureManager.LoadHorseTexture("Saddle_Cape", "Saddle_7"), cloth.MainTexture);
    }

    /// <summary>A still portrait is taken of a new model, and again when its coat is painted: it must not jump.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryNewModelHasTheSamePose(bool isGalloping)
    {
        var poses = Enumerable.Range(0, 8).Select(_ =>
        {
            // Time passes before each model is made, so a pose that depended on the moment of its
            // making would differ among the eight.
            GameLoop.Frame(0.3);
            var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
            if (isGalloping) actor.DoFrozenGallop();
            else actor.DoIdle();
            // No frame runs between the command and the reading, so the new state has to be taken
            // here.
            actor.HorseAnimator.TakeStateAtOnce();
            // The list is built at once by ToList; a lazy query would run the game on and build
            // new models each time it was read.
            return PoseOf(actor);
        }).ToList();
        Assert.All(poses, pose => Assert.Equal(poses[0], pose));
    }

    [Fact]
    public void TheTailOfAStandingHorseSwingsUntilItsPlaybackStops()
    {
        var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
        var atRest = PoseOf(actor);
        // Two seconds, enough for the tail's end to leave the rotation it had at first.
        for (int i = 0; i < 20; i++) GameLoop.Frame(0.1);
        var stopped = PoseOf(actor);
        Assert.NotEqual(atRest[HorseBones.TailEnd], stopped[HorseBones.TailEnd]);

        actor.SetPlaybackSpeed(0);
        GameLoop.Frame(0.3);
        Assert.Equal(stopped, PoseOf(actor));
    }

    private static Quaternion[] PoseOf(HorseActor actor)
    {
        var model = actor.Node.GetComponentInChildren<SkinnedModel>()!;
        // Called in place of the renderer, since the rotations are only worked out before drawing.
        // The result is a copy, which later frames can't change.
        model.BeforeDrawing!();
        return [.. model.Pose.Rotations];
    }

    /// <summary>The barn's horses wait unseen while a race brings new coats.</summary>
    [Fact]
    public void AHorseOutOfSightKeepsItsCoat()
    {
        var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
        var coat = TextureManager.Instance.FetchTexture(actor.MyHorse);
        actor.Node.SetActive(false);
        Assert.True(HorseActor.IsWorn(coat));

        actor.Node.Destroy();
        // The coat is asked about again only once a frame has run after Destroy.
        GameLoop.Frame(0.05);
        Assert.False(HorseActor.IsWorn(coat));
    }

    [Fact]
    public void OnlyHorsesThatLookAlikeShareACoat()
    {
        // All three horses have the ID "1", so a coat looked up by ID instead of by looks would be
        // shared by the black one too.
        var (chestnut, twin, black) = (Coat("E 0/0"), Coat("E 0/0"), Coat("E 1/1"));
        Assert.Same(chestnut, twin);
        Assert.NotSame(chestnut, black);

        static Texture Coat(string genes)
        {
            var horse = new Horse("1", genes);
            horse.AddModule(new GeneticsModule(NamedCoats.Breed(genes)));
            return TextureManager.Instance.FetchTexture(horse);
        }
    }

    [Fact]
    public void APlayersPictureIsSeenFromTheFront()
    {
        // The picture is registered under the path of the name "Owner" before the indicator asks
        // for it.
        Assets.Add("UI/Silks/Owner", () => new Texture(1, 1));
        var camera = new Node("Camera").AddComponent<Camera>();
        // Turned and tilted, so that a picture that merely stood upright or kept its own heading
        // would fail.
        camera.Node.LocalEulerAngles = new Vector3(10, 70, 0);
        var actor = PreviewManager.PrepareModel(new Horse(Documents.Read<Model.Horse>("Horse")));
        actor.SetOnlinePlayerIndicatorVisibility(true, "Owner", camera);
        GameLoop.Frame(0.05);

        var picture = World.FindAll<OnlinePlayerIndicator>().Single().Node;
        // Facing the camera means looking against its direction, while both share the same upward
        // direction.
        Assert.True(Vector3.Distance(picture.Forward, -camera.Node.Forward) < 0.001f);
        Assert.True(Vector3.Distance(picture.Up, camera.Node.Up) < 0.001f);
    }
}
