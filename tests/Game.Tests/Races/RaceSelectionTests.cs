/*
 * Puts a running game in front of the race selection screen, its list popup and the badges and
 * meters used around them, then checks what a player would find there. Each test makes its own
 * GameRun, disposed when the method ends, and has it play before it touches a screen or layout.
 * Open does that start-up for tests that want the whole screen untouched; the others open the
 * screen or popup themselves or instantiate one layout under a UI layer. Effects that take time,
 * such as a popup closing, are checked after Pass has moved the game on.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public class RaceSelectionTests
{
    private const string Parts = "Prefabs/Components/";

    /// <summary>
    /// Hand over a run that has not been played yet, as Play is called here. The second Pass gives
    /// the screen time to build its cards before a caller reads them.
    /// </summary>
    private static RaceSelect Open(GameRun run)
    {
        run.Play();
        run.Pass(1);
        var screen = StableScreen.Open<RaceSelect>(Screens.Screen_RaceSelect);
        run.Pass(2);
        return screen;
    }

    /// <summary>
    /// Reads the race off the card on the current page. The null-forgiving operators make it throw
    /// when there are no pages, so it suits only screens that show cards.
    /// </summary>
    private static RaceEvent InFront(RaceSelect screen) => screen.ScrollSnap.CurrentPageNode!.GetComponentInChildren<RaceCardDetails>()!.MyRace;

    [Fact]
    public void TheRecommendedRaceIsInFrontUntilAnotherIsPickedFromTheList()
    {
        using var run = new GameRun("player=rich");
        var screen = Open(run);
        var races = ScheduleHelper.GetQualifiedRaces(User.CurrentHorse!);
        var recommended = ScheduleHelper.GetRecommendedRace(User.CurrentHorse!);
        Assert.Same(recommended, InFront(screen));
        // Single fails both when no card carries the message and when two do, and the race on the
        // one found is then compared too.
        Assert.Same(recommended, Assert.Single(World.FindAll<RaceCardDetails>(), card => card.RecommendedMessage!.Active).MyRace);

        screen.OnShowAll();
        run.Pass(1);
        // The same index is used for the race and for its row, so this relies on the rows standing
        // in the order of GetQualifiedRaces.
        int other = races.FindLastIndex(race => race != recommended);
        World.FindAll<ChooseRaceRow>()[other].OnRaceRowChosen();
        run.Pass(1);
        Assert.Same(races[other], InFront(screen));
        // The page count shows that picking from the list filters nothing out, and the flag that
        // the choice has closed the popup.
        Assert.Equal((races.Count, false), (screen.ScrollSnap.PageCount, PopupLoader.AnyPopupsShown));

        screen.GoToRace(recommended!);
        run.Pass(1);
        Assert.Equal((recommended, false), (InFront(screen), screen.GoToTrackWaitingContainer.Node.Active));
    }

    [Fact]
    public void ABeginnerGetsThreeCardsAndCannotLeaveTheOneInFront()
    {
        using var run = new GameRun();
        var screen = Open(run);
        Assert.Equal((3, false), (screen.ScrollSnap.PageCount, screen.ScrollSnap.CanSwipe));
        // The button that the tutorial points at has to belong to the card in front, because with
        // swiping off the player could not reach another card's button.
        Assert.Contains(TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.GO_TO_TRACK_BUTTON)!.Node, screen.ScrollSnap.CurrentPageNode!.Subtree());
    }

    [Fact]
    public void ABeginnersListTakesOnlyTheRecommendedRace()
    {
        using var run = new GameRun();
        run.Play();
        var races = ScheduleHelper.GetQualifiedRaces(User.CurrentHorse!);
        // The last argument is the recommended race. It is races[1], so the second row is the one
        // that the popup must accept below.
        PopupRaceSchedule.Open([.. races], 0, races[0].Location, races[1]);
        run.Pass(1);
        // Popup and rows are fetched once and kept, because the checks below still ask about the
        // popup after it has closed.
        var (popup, rows) = (World.Find<PopupRaceSchedule>()!, World.FindAll<ChooseRaceRow>().ToList());
        Assert.Equal((3, false, true), (rows.Count, popup.CloseButton!.Active, popup.TutorialPane.Active));

        rows[0].OnRaceRowChosen();
        run.Pass(1);
        // The first row was not the recommended one, so its click must leave the popup open. The
        // second row closes it and completes the tutorial step.
        Assert.True(popup.IsAlive);
        rows[1].OnRaceRowChosen();
        run.Pass(1);
        Assert.False(popup.IsAlive);
        Assert.True(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.RaceSelectScreenIntro));
    }

    [Fact]
    public void AHorseThatHasRunFindsAMessageInsteadOfCards()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        // The flag has to be set between Play and the opening of the screen, which is why this
        // test does not go through Open.
        User.CurrentHorse!.RacedToday = true;
        var screen = StableScreen.Open<RaceSelect>(Screens.Screen_RaceSelect);
        run.Pass(1);
        screen.OnShowAll();
        Assert.Equal((0, true), (screen.ScrollSnap.PageCount, screen.NoRaces.Active));
        Assert.DoesNotContain(World.FindAll<UIPopupBase>(), popup => popup is PopupRaceSchedule);
    }

    [Fact]
    public void EveryCourseHasANameAndAPlaceOfItsOwnOnTheMap()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var map = Layouts.Instantiate<MapDisplay>(Parts + "Selection/Map", UIManager.Instance.LayerScreen);
        var locations = Enum.GetValues<Locations>();
        // The map has a single marker, so the query moves it and reads its anchor at once, one
        // location at a time. Two locations with the same anchor would fail here.
        Assert.Distinct(locations.Select(location =>
        {
            map.SetMarkerPos(location);
            return map.Marker.AnchorMin;
        }));
        Assert.All(locations, location => Assert.True(BkLoc.Contains(location.ToString())));
    }

    [Fact]
    public void TheLiveTagShowsOnlyWithAnIconAndKeepsPulsing()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var tag = Layouts.Instantiate<LiveEventTag>(Parts + "Badges/LiveEventTag", UIManager.Instance.LayerPopup);
        tag.Init();
        tag.LinkWithInterstitial("an event that is over");
        run.Pass(1);
        // Linking alone, without an icon, must leave no graphic to be found under the tag.
        Assert.Empty(tag.Node.GetComponentsInChildren<Graphic>());

        tag.Init(new Texture(1, 1, [new Color32(200, 0, 0)]));
        run.Pass(1.6);
        Assert.True(tag.TagImage.Node.Active);
        // A tag at rest would be fully clear or fully opaque. An alpha well between the two, 1.6
        // seconds in, means that the pulse is still going.
        Assert.InRange(tag.Effect.Color.A, 0.05f, 0.95f);
    }

    [Fact]
    public void PartsThatOurLayoutsLeaveOutAreFilledAndKeptOutOfSight()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        Assets.StandIn("Test/RaceParts", LayoutFile.Parse("""
            <Node>
              <Node is="RaceCardDetails">
                <Text name="RaceNameLabel"/><Text name="RaceLocationLabel"/><Image name="Trophy" is="TrophyImage" TrophyIcon="@Trophy"/><Node name="LiveEvent"/>
              </Node>
              <Node is="PostRaceSplitTimeRow">
                <Text name="DistanceLabel"/><Text name="HorseNameLabel"/><Text name="TimeLabel"/><Node name="Bar"/><Node name="FinishLineContainer"/>
              </Node>
              <Node is="DistanceMeter">
                <Text name="MeterLabel"/><Node name="DistanceCellMount"/>
                <Template name="DistanceCell"><Node is="DistanceMeterCell"><Text name="Label" text="7"/><Panel name="ActiveImage"/></Node></Template>
              </Node>
            </Node>
            """, "Test/RaceParts"));
        var parts = Layouts.Instantiate("Test/RaceParts", UIManager.Instance.LayerScreen);
        var (card, split) = (parts.GetComponentInChildren<RaceCardDetails>()!, parts.GetComponentInChildren<PostRaceSplitTimeRow>()!);
        // Both nodes start out visible, so the checks after SetData prove that it was SetData that
        // hid them.
        Assert.Equal((true, true), (card.LiveEvent!.Active, split.FinishLineContainer!.Active));
        card.SetData(ScheduleHelper.GetRecommendedRace(User.CurrentHorse!)!, Locations.BROOKLYN_RACECOURSE, isCurrentMonth: true);
        split.SetData("1/4", "Oatmeal", "0:24.100", 0.5f);
        Assert.Equal((false, false), (card.LiveEvent.Active, split.FinishLineContainer.Active));
        // One template cell with the label 7 must become fourteen cells with empty labels, so the
        // sample text does not reach the screen.
        Assert.Equal([.. Enumerable.Repeat("", 14)], parts.GetComponentsInChildren<DistanceMeterCell>().Select(cell => cell.Label!.Value));
    }

    [Fact]
    public void MetersAndGradeRangesShowWhatTheyAreGiven()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var meter = Layouts.Instantiate<RaceDifficultyMeter>(Parts + "Selection/DifficultyMeter", UIManager.Instance.LayerScreen);
        // A segment lights when its fifth is reached in full: 0.99 of 5 is 4.95 and lights 4,
        // while 0.2 lights 1. Shares below 0 or above 1 are held to none and to five.
        foreach (var (share, lit) in new[] { (-0.3f, 0), (0.99f, 4), (2f, 5), (0.2f, 1) })
        {
            meter.SetMeterByPercentage(share);
            Assert.Equal(lit, meter.Segments.Count(segment => segment.Color.A == 1));
        }

        var grades = Layouts.Instantiate<RaceGradeRequirementComponent>(Parts + "Badges/GradeRequirement", UIManager.Instance.LayerScreen);
        // From 2000 to 2600 one badge is enough, from 2000 to 3000 there are two, and the whole
        // span shows the icon for all grades instead. The same component takes the three ranges in
        // turn, so badges left from the row before would spoil the count.
        foreach (var (min, max, badges) in new[] { (1000, 5999, 0), (2000, 2600, 1), (2000, 3000, 2) })
        {
            grades.SetData(new RaceRequirements { GradeRange = new Range(min, max) });
            Assert.Equal((badges, badges == 0), (grades.Node.GetComponentsInChildren<GradeIcon>().Count(), grades.AllGradesIcon.Active));
        }
    }
}
