/*
 * Checks the 3D barn: where horses are placed, which selections are reported, how the camera
 * glides, cuts, fades and sways, and whether its geometry keeps a horse in view. Most tests call
 * Open, which sends a stable with numbered horses and builds the scene, then steer Barn and let
 * time run with Pass. The constructor subscribes to the selection event before a scene exists, so
 * _selected also holds the horse that the opening itself selects. Barn and Camera look up the
 * current instance at each use.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public sealed class BarnTests : PlayerTest
{
    /// <summary>
    /// The pasture's places are shared out in turn, and after this many the count begins again at
    /// PASTURE 0.
    /// </summary>
    private const int PastureSpots = 6;

    private readonly List<string> _selected = [];
    /// <summary>
    /// The alpha of these two groups tells the tests how far a fade has come, above and below the
    /// interface.
    /// </summary>
    private readonly CanvasGroup _above, _below;

    public BarnTests()
    {
        var covers = Node.Detached("Covers");
        (_above, _below) = (Cover("AboveUI", covers), Cover("BelowUI", covers));
        covers.AddComponent(new BkCameraFade { AboveUI = _above, BelowUI = _below });
        World.AddRoot(covers);
        Barn3DHelper.OnLocationSelected += Note;
    }

    public override void Dispose()
    {
        // The event is static and outlives this instance; a handler left behind would keep being
        // called during later tests.
        Barn3DHelper.OnLocationSelected -= Note;
        base.Dispose();
    }

    private static Barn3DHelper Barn => Barn3DHelper.Instance!;
    private static BarnCamera Camera => Barn.BarnCamera;

    [Fact]
    public void TheLightFindsASpotThatWasSelectedWhileTheBarnWasHidden()
    {
        Open(stalls: 2, outside: 0);
        Barn3DHelper.SetActive(isBarnActive: false, useHeroShot: false);
        // The light is added and the horse chosen while the barn is hidden, so the sunlight
        // asserted below cannot stem from a selection made after the barn came back.
        new Node("Light", Barn.Barn!).AddComponent(new BarnLight { Sky = null! });
        Barn.LookAtHorse(Horse(1));

        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: false);
        Pass(0.1);

        Assert.Equal(2.3f, Atmosphere.Current.SunLight.R, precision: 2);
    }

    [Fact]
    public void AHorseIsPlacedWhenItIsFirstLookedAt()
    {
        Open(stalls: 2, outside: 0);
        // Nobody has looked at a horse yet: opening the scene selects horse 1 by itself.
        Assert.Equal("STABLE 0", Assert.Single(_selected));

        Barn.LookAtHorse(Horse(2));
        var actor = Barn.GetLocationForHorse(Horse(2)).Occupant;
        // Looking at the same horse again must neither build a second actor nor report a second
        // selection.
        Barn.LookAtHorse(Horse(2));

        Assert.Same(actor, Barn.GetLocationForHorse(Horse(2)).Occupant);
        Assert.Equal(["STABLE 0", "STABLE 1"], _selected);
        Assert.Equal(new Vector3(2.25f), actor!.Node.LocalScale);
    }

    [Fact]
    public void OnlyTheFrontOfTheStallInViewIsInTheWay()
    {
        Open(stalls: 1, outside: 0);
        foreach (var (stall, locator) in Barn.StallLocators.Index())
        {
            // Stalls without a horse are tried too. Of all fronts, the one with the stall's own
            // index alone may stand between the camera and the locator.
            Camera.JumpTo(BarnLocation.CreateLocation(LocationType.STABLE, stall, locator));
            var inTheWay = Enumerable.Range(0, Barn.StallLocators.Count).Where(front => StallFronts.IsInTheWay(front, Camera.Node.Position, locator.Position));
            Assert.Equal([stall], inTheWay);
        }
    }

    [Theory]
    [InlineData(448, 330)]
    [InlineData(213, 80)]
    [InlineData(0, -140)]
    public void TheHorseMovesClearOfSpeech(float top, float bottom)
    {
        var shot = new BarnFraming.Shot(Zoom: 1.1f, Aim: new(0, -66), Above: 400, Below: 14).ClearOf(top, bottom);

        // The horse passes if it lies wholly above the speech or wholly below it, give or take
        // 0.01. To get there the shot may shrink to a zoom of 0.6 but may not grow beyond the 1.1
        // it began with.
        Assert.True(shot.Bottom >= top - 0.01 || shot.Top <= bottom + 0.01, $"It reaches from {shot.Bottom} to {shot.Top}.");
        Assert.InRange(shot.Zoom, 0.6f, 1.1f);
    }

    [Fact]
    public void HorsesWithoutAStallShareThePasture()
    {
        // Horse 1 has the stall and horses 2 to 8 are outside, one more than there are places.
        // Horse 2 gets place 0, and horse 8, the seventh outside, comes round to place 0 again.
        Open(stalls: 1, outside: PastureSpots + 1);
        Barn.LookAtHorse(Horse(2));
        var first = Barn.GetLocationForHorse(Horse(2));
        Assert.Equal("PASTURE 0", first.Name);

        Barn.LookAtHorse(Horse(2 + PastureSpots));

        Assert.Equal("PASTURE 0", Barn.GetLocationForHorse(Horse(2 + PastureSpots)).Name);
        // The location was fetched before horse 8 was looked at, so this shows that the newcomer
        // replaces the occupant of that same place.
        Assert.Equal(Horse(2 + PastureSpots).ID, first.Occupant!.MyHorse.ID);
    }

    /// <summary>A rider in new colours appears where the old one stood, and the view stays as the player has turned it.</summary>
    [Fact]
    public void ACloseUpTakesTheHorseOutOfItsStallAndStaysInPlace()
    {
        Open(stalls: 1, outside: 0);
        var stall = Barn.GetLocationForHorse(Horse(1));
        Assert.True(stall.IsOccupied);

        Barn.MoveToHero(Horse(1), showJockey: true);
        Pass(1);
        // The second close-up has to keep this heading, and HERO 0 may appear in _selected just
        // once.
        Camera.SetCameraYRotation(100);
        Barn.MoveToHero(Horse(1), showJockey: true);
        Pass(1);

        Assert.False(stall.IsOccupied);
        Assert.Equal(["STABLE 0", "HERO 0"], _selected);
        Assert.Equal(100, Camera.ParentContainer.LocalEulerAngles.Y, 0.01);
        Assert.Equal(new Vector3(-4, 4, 15), Camera.Node.LocalPosition);
    }

    /// <summary>The cameras of the stalls stand in the aisle, and would have it before them.</summary>
    [Fact]
    public void AStudLeavesTheAisleAfterItsCloseUp()
    {
        Open(stalls: 1, outside: 0);
        Pass(1);
        // This horse is made from a record and is not in the received stable. Its actor has to go
        // once a stall is in view, which leaves horse 1 as the one actor in the world.
        Barn.MoveToHero(new Horse(HorseRecord("stud", "racing")), showJockey: false);
        Pass(1);
        Barn.LookAtHorse(Horse(1));
        Pass(1);
        Assert.Equal("1", Assert.Single(World.FindAll<HorseActor>()).MyHorse.ID);
    }

    [Fact]
    public void AfterAStableUpdateTheSelectedHorseStaysWhileItIsWhereItBelongs()
    {
        Open(stalls: 2, outside: 1);
        Barn.LookAtHorse(Horse(2));
        var (first, second) = (Barn.GetLocationForHorse(Horse(1)).Occupant, Barn.GetLocationForHorse(Horse(2)).Occupant);

        // Horse 2 is selected and keeps its stall, so its actor lives on. Horse 1 keeps its stall
        // as well, but is not selected, and its actor is removed.
        ReceiveStable(["1", "2"], ["3", "4"]);
        Assert.False(first!.IsAlive);
        Assert.True(second!.IsAlive);
        Barn.LookAtHorse(Horse(4)); // came with this update

        Barn.LookAtHorse(Horse(2));
        // The stalls are swapped: horse 2 is selected, but its actor stands in the second stall
        // while it now belongs in the first, so the actor is not kept. Horse 1 is then found at
        // index 1.
        ReceiveStable(["2", "1"], ["3"]);
        Assert.False(second.IsAlive);
        Barn.LookAtHorse(Horse(1));
        Assert.Equal("STABLE 1", _selected[^1]);
    }

    [Fact]
    public void TheCameraGlidesBetweenStallsAndCutsToThePasture()
    {
        Open(stalls: 7, outside: 1);
        Pass(0.5);
        Assert.Equal(Barn.StallLocators[0].Position, Camera.ParentContainer.Position);

        Barn.LookAtHorse(Horse(4));
        // Long enough to have left stall 0 and too short to reach stall 3, which tells a glide
        // from a cut. The lower cover stays clear, as a glide needs no fade.
        Pass(0.3);
        Assert.InRange(Camera.ParentContainer.Position.Z, Barn.StallLocators[0].Position.Z + 0.1f, Barn.StallLocators[3].Position.Z - 0.1f);
        Assert.Equal(0, _below.Alpha);
        Pass(1);
        Assert.True(Vector3.Distance(Barn.StallLocators[3].Position, Camera.ParentContainer.Position) < 0.01f);

        // With seven stalls, horse 8 is the first outside. The way there is a cut, so the lower
        // cover darkens first and is clear again about half a second later, with the camera
        // already in place.
        Barn.LookAtHorse(Horse(8));
        Pass(0.1);
        Assert.InRange(_below.Alpha, 0.3f, 1);
        Pass(0.5);
        Assert.Equal(0, _below.Alpha);
        Assert.True(Vector3.Distance(Barn.PastureLocators[0].Position, Camera.ParentContainer.Position) < 0.01f);
    }

    /// <summary>A player turns the pages faster than the view fades in.</summary>
    [Fact]
    public void TheCameraArrivesAtAHorseThatIsChosenWhileItFadesIn()
    {
        Open(stalls: 1, outside: 2);
        Pass(0.5);
        Barn.LookAtHorse(Horse(2));
        // The second choice falls into the fade of the first cut. It must not be lost, or the
        // camera would stay at place 0.
        Pass(0.25);
        Barn.LookAtHorse(Horse(3));
        Pass(2);

        Assert.True(Vector3.Distance(Barn.PastureLocators[1].Position, Camera.ParentContainer.Position) < 0.01f);
    }

    /// <summary>A fade would keep the picture of another scene behind the new view, for as long as the barn's first picture takes.</summary>
    [Fact]
    public void OnlyABarnThatWasSeenFadesOut()
    {
        Open(stalls: 1, outside: 1);
        Barn3DHelper.SetActive(isBarnActive: false, useHeroShot: false);
        Pass(1);
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: true);
        // One short frame does not yet count as having seen the barn, so the cut to the pasture
        // keeps no picture. After a full second the cut back to the stall does.
        GameLoop.Frame(0.02);
        Barn.LookAtHorse(Horse(2));
        Assert.False(Camera.MyCamera.KeepsPicture);
        Pass(1);
        Barn.LookAtHorse(Horse(1));
        Assert.True(Camera.MyCamera.KeepsPicture);
    }

    /// <summary>The camera's place in a close-up is another one than before a stall.</summary>
    [Fact]
    public void ABarnThatComesBackShowsItsHorseFromTheFirstFrame()
    {
        Open(stalls: 1, outside: 0);
        // The close-up comes first, so that each return changes the kind of view: from the stall
        // to the close-up, then from the close-up to the stall.
        foreach (bool isCloseUp in (bool[])[true, false])
        {
            Pass(1);
            Barn3DHelper.SetActive(isBarnActive: false, useHeroShot: false);
            Pass(1);
            Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: true);
            if (isCloseUp) Barn.MoveToHero(Horse(1), showJockey: true);
            else Barn.LookAtHorse(Horse(1));
            GameLoop.Frame(0.02);
            // The product of two unit vectors is the cosine of the angle between them; 0.999
            // allows about 2.6 degrees between the view and the direction to the horse.
            Assert.InRange(Vector3.Dot(Camera.Node.Forward, Vector3.Normalize(Camera.ParentContainer.Position - Camera.Node.Position)), 0.999f, 1.001f);
        }
    }

    [Fact]
    public void TheHandHeldViewSwaysAroundItsHorse()
    {
        Open(stalls: 1, outside: 0);
        Pass(1);
        var offsets = new List<float>();
        for (int i = 0; i < 40; i++)
        {
            Pass(0.5);
            var towards = Vector3.Normalize(Barn.StallLocators[0].Position - Camera.Node.Position);
            // For small angles the length of this difference is nearly the angle in radians. The
            // largest of 40 samples over 20 seconds must therefore lie between about 0.03 and 0.6
            // degrees: the view moves, but hardly leaves the horse.
            offsets.Add((Camera.Node.Forward - towards).Length());
        }
        Assert.InRange(offsets.Max(), 0.0005f, 0.01f);

        var view = Camera.Node.LocalRotation;
        // The sway follows the game's clock, so a stopped clock must leave the rotation exactly as
        // it was.
        Clock.TimeScale = 0;
        Pass(1);
        Assert.Equal(view, Camera.Node.LocalRotation);
    }

    /// <summary>Players turn the view within these limits: the camera stays between the rows of stalls.</summary>
    [Fact]
    public void WithinItsLimitsTheCameraStaysInTheAisle()
    {
        Open(stalls: 1, outside: 0);
        Assert.True(Barn.StallLocators.Count >= 12);
        foreach (var (stall, locator) in Barn.StallLocators.Index())
        {
            var location = BarnLocation.CreateLocation(LocationType.STABLE, stall, locator);
            // The limits have to include a view ten degrees to one side of the locator's own
            // heading.
            Assert.InRange(locator.LocalEulerAngles.Y - 10, location.CameraHeadings.Min, location.CameraHeadings.Max);
            foreach (var eye in EyesOn(location)) Assert.InRange(eye.X, -BarnPlan.HalfAisle, BarnPlan.HalfAisle);
        }
    }

    /// <summary>A neighbour on the line of sight hides the horse or grows out of its neck.</summary>
    [Fact]
    public void NoHorseInThePastureIsOnTheLineOfSightToAnother()
    {
        const float room = 3 * BarnPlan.Metre;
        Open(stalls: 1, outside: 0);
        // The locations are put into an array before the camera moves, and both loops below
        // compare these same objects, so that a spot is not measured against itself.
        BarnLocation[] spots = [.. Barn.PastureLocators.Select((locator, i) => BarnLocation.CreateLocation(LocationType.PASTURE, i, locator))];
        foreach (var spot in spots)
            foreach (var eye in EyesOn(spot))
            {
                // Height is taken out here and below, so that distances are measured on the ground
                // plan.
                var sight = Vector3.Normalize((spot.Transform.Position - eye) with { Y = 0 });
                foreach (var other in spots.Where(other => other != spot).Select(other => other.Transform.Position).Concat(Boarders.PlacesAtGrass))
                {
                    var way = (other - eye) with { Y = 0 };
                    // Splits the way to the other horse into a part along the sight and a part
                    // across it: with sight (0, 0, 1) and way (3, 0, 4), ahead is 4 and beside is
                    // 3. A horse behind the camera has a negative ahead and is let off. One beyond
                    // the target still counts, since it would show behind the neck.
                    float ahead = Vector3.Dot(way, sight), beside = (way - sight * ahead).Length();
                    Assert.True(ahead < 0 || beside > room, $"The horse at {other} is {beside} beside the view of {spot.Name}.");
                }
            }
    }

    [Fact]
    public void ARaceThatLoadsFindsTheCameraAtItsHorse()
    {
        Open(stalls: 4, outside: 0);
        Pass(0.5);
        Barn.LookAtHorse(Horse(4));
        // The camera is still gliding here. No time passes after the race event, so the camera has
        // to be put at stall 3 at once.
        Pass(0.3);
        RacetrackManager.OnRaceSimLoadBegin.Raise();
        Assert.Equal(Barn.StallLocators[3].Position, Camera.ParentContainer.Position);
    }

    [Fact]
    public void AFoalThatGrowsUpGetsTheLensOfAHorse()
    {
        Receive("foal", age: 23);
        FrontEndScene.Build();
        Pass(1);
        Assert.Equal(Camera.FoalFieldOfView, Camera.MyCamera.FieldOfView, 0.1f);

        // The same horse comes back at 24 and no longer as a foal. The lens is checked after
        // HandleFoalMatured and two seconds, which leaves time for a gradual change.
        Receive("not_in_stable", age: 24);
        User.Stable.HandleFoalMatured("1");
        Pass(2);
        Assert.Equal(Camera.FieldOfView, Camera.MyCamera.FieldOfView, 0.1f);

        // The local function hides the inherited method of the same name, so the call needs "this"
        // to reach the other one.
        void Receive(string status, int age) => this.Receive(DataHunkIDs.Stable,
            Documents.Read<Model.Stable>("Stable") with { StableSlots = [], Horses = [HorseRecord("1", status, age)] });
    }

    /// <summary>Where the camera can stand, degree by degree.</summary>
    private static IEnumerable<Vector3> EyesOn(BarnLocation location)
    {
        // The iterator is lazy and turns the one shared camera with each step, so a caller must
        // not move the camera while going through the positions.
        Camera.JumpTo(location);
        for (float heading = location.CameraHeadings.Min; heading <= location.CameraHeadings.Max; heading++)
        {
            Camera.ParentContainer.EulerAngles = new Vector3(0, heading, 0);
            yield return Camera.Node.Position;
        }
    }

    [Fact]
    public void AFadeStaysBlackOnlyForWhoeverWaitsForIt()
    {
        bool isBlack = false;
        // This fade has a callback and stays black until DoFadeIn is called; the next one has none
        // and clears by itself within the same 0.4 seconds.
        BkCameraFade.DoFadeOut(0.2f, () => isBlack = true, aboveUI: true);
        BkCameraFade.DoFadeOut(0.2f);
        // Fades must run on while the game's clock stands still, or a paused game would stay half
        // dark.
        Clock.TimeScale = 0;
        Pass(0.4);
        Clock.TimeScale = 1;

        Assert.True(isBlack);
        Assert.Equal((1f, 0f), (_above.Alpha, _below.Alpha));
        BkCameraFade.DoFadeIn(0.2f, aboveUI: true);
        Pass(0.4);
        Assert.Equal(0, _above.Alpha);
    }

    private void Open(int stalls, int outside)
    {
        // Numbers run through the stalls first: Open(2, 1) puts horses 1 and 2 in stalls and horse
        // 3 outside.
        string[] horses = [.. Enumerable.Range(1, stalls + outside).Select(number => $"{number}")];
        ReceiveStable(horses[..stalls], horses[stalls..]);
        FrontEndScene.Build();
        Pass(0.1);
    }

    /// <summary>
    /// Replaces the slots and horses of the sample document and keeps the rest of it. The order of
    /// inStalls decides the stall index, so ["2", "1"] puts horse 1 at STABLE 1.
    /// </summary>
    private void ReceiveStable(string[] inStalls, string[] outside) => Receive(DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with
    {
        StableSlots = [.. inStalls.Select(id => new StableSlot { State = LeasableSlotStates.Filled, OccupyingHorseId = id })],
        Horses = [.. inStalls.Select(id => HorseRecord(id, "racing")), .. outside.Select(id => HorseRecord(id, "not_in_stable"))],
    });

    /// <summary>
    /// Looks the horse up anew at each call, so after an update it gives the horse of the latest
    /// stable.
    /// </summary>
    private static Horse Horse(int number) => User.Stable.HorsesByID[$"{number}"];

    private static CanvasGroup Cover(string name, Node parent)
    {
        var node = Node.Detached(name, isInterface: true);
        node.SetParent(parent);
        return node.AddComponent<CanvasGroup>();
    }

    private void Note(BarnLocation location) => _selected.Add(location.Name);
}
