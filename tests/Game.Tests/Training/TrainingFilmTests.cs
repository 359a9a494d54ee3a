/*
 * Follows the training film from its start to the feeding screen: how the horses move, what a tap
 * or the skip setting does, and when a new speed letter is announced. Start opens a film through
 * the manager and hands it over once it exists. The tests on letters train the horse with
 * DebugTrain and open the progress screen themselves, because only the overlay matters there.
 * Times passed to run.Pass are chosen to fall before or after a certain moment of the film.
 */
using System.Numerics;
using Klavern.Engine;
using static Klavern.TrainingType;

namespace Klavern.Tests;

public class TrainingFilmTests
{
    private static TrainingSimulationManager Manager => TrainingSimulationManager.Instance;

    [Theory]
    [InlineData(SURFACE_DIRT)]
    [InlineData(SURFACE_GRASS)]
    [InlineData(SURFACE_SAND)]
    [InlineData(SURFACE_HILL)]
    public void BothHorsesCoverTheGroundOfTheirStride(TrainingType surface)
    {
        using var run = new GameRun("player=rich");
        var film = Start(run, surface);

        // Both horses have to cover about the same ground, 366 to 374 units from start to end, on
        // each surface.
        foreach (var (start, end) in new[] { (film.HorseOneStart, film.HorseOneEnd!), (film.HorseTwoStart, film.HorseTwoEnd!) })
            Assert.InRange(Vector3.Distance(start.Position, end.Position) / 20, 18.3f, 18.7f);
        run.Pass(1);
        Assert.InRange(Vector3.Distance(film.HorseOneStart.Position, film.TrainedHorse.Node.Position), 18, 40);
    }

    [Fact]
    public void TheStrideMatchesTheGroundFromTheFirstStepOutOfTheGate()
    {
        using var run = new GameRun("player=rich");
        var film = Start(run, SURFACE_GATE);
        var animator = film.TrainedHorse.Node.GetComponentInChildren<Animator>()!;
        // Measured anew at each call, so it can serve as the condition of the wait and as the
        // reading before and after.
        float Covered() => Vector3.Distance(film.HorseOneStart.Position, film.TrainedHorse.Node.Position);
        run.Until(() => Covered() > 0.3f);
        // As soon as the horse has left its place, the gallop must be the only clip playing, with
        // no standing pose blended in.
        Assert.IsAssignableFrom<Gallop>(Assert.Single(animator.Layers[0].Playing).Clip);

        // Both readings start here, so the time spent waiting in the gate does not count as
        // strides.
        var (played, covered) = (animator.Time, Covered());
        for (int frame = 0; frame < 36; frame++) GameLoop.Frame(1 / 60.0); // the stride follows the last frame's speed, so long frames would lag
        double strides = (animator.Time - played) * Gallop.StridesPerSecond;
        // Strides times stride length times the horse's scale is the ground the legs claim;
        // divided by the ground covered it should be close to 1. 36 frames make 0.6 seconds.
        Assert.InRange(strides * Gallop.StrideLength * film.TrainedHorse.Node.LocalScale.X / (Covered() - covered), 0.9, 1.1); // each horse is up to 3 % off
    }

    [Fact]
    public void ATapBeforeTheBreakLeavesNothingBehind()
    {
        using var run = new GameRun("player=rich");
        var film = Start(run, SURFACE_GATE, withBarn: true);
        var (horse, partner) = (film.TrainedHorse, film.OpposingHorse!);
        // The film takes over from the barn's camera, which has to come back when the film is
        // left.
        Assert.False(Barn3DHelper.Instance!.BarnCamera.Node.Active);
        int feedings = 0;
        UIManager.OnScreenLoad += (screen, _) => feedings += screen == Screens.Screen_Feeding ? 1 : 0;
        run.Pass(0.3);

        var overlay = World.FindAll<TrainingInProgressScreen>().Single();
        overlay.OnScreenTapped();
        // Two taps may open the feeding screen only once, which the counter checks.
        overlay.OnScreenTapped();
        // Long enough for anything the film had still planned to run and report a problem on
        // destroyed horses.
        run.Pass(8);

        Assert.Equal((1, false, false, false), (feedings, film.IsAlive, horse.IsAlive, partner.IsAlive));
        Assert.True(Barn3DHelper.Instance.BarnCamera.Node.Active);
        Assert.Empty(run.TakeProblems());
    }

    [Fact]
    public void TheSettingSkipsTheFilm()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        PlayerSettings.Set(PlayerSettings.SkipTraining, true);
        var screens = new List<Screens>();
        // Attached after the yard has loaded, so the list holds only what the training opens; a
        // film screen would appear in it ahead of the feeding.
        UIManager.OnScreenLoad += (screen, _) => screens.Add(screen);

        Manager.Initialize(User.CurrentHorse!, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT));
        run.Pass(1);

        Assert.Equal([Screens.Screen_Feeding], screens);
        Assert.False(UIManager.Instance.InputLockScreenAndOverlay.Active);
    }

    /// <summary>The first horse's speed is a few points short of its next letter.</summary>
    [Fact]
    public void ANewLetterFlashes()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        // Taken before DebugTrain and handed to the screen afterwards, which then has the horse
        // from before the training to compare with.
        var before = User.CurrentHorse!;
        Assert.True(run.Ask((done, failed) => Game.DebugTrain(before.ID, "dirt", "solo", "normal", done, failed)));
        TrainingInProgressScreen.Open(before, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_NORMAL));
        // Just before the result: neither the letter nor the boost may show yet. With the 1.5
        // seconds below the film is at 4.4 and the letter is in view.
        run.Pass(2.9);
        var overlay = World.FindAll<TrainingInProgressScreen>().Single();
        Assert.Equal((0, false), (overlay.LevelUpContainer.Alpha, overlay.BoostObject.Active));

        run.Pass(1.5);
        Assert.InRange(overlay.LevelUpContainer.Alpha, 0.5f, 1);
        Assert.Equal("New grade: Speed", overlay.LevelUpContainer.News.Value);
    }

    /// <summary>Who leaves the film before its result hears of the new letter at the feeding; who has seen it there does not hear of it twice.</summary>
    [Theory]
    [InlineData(1, "New grade: Speed"), InlineData(4.5, "")]
    public void ANewLetterIsCheeredOnceHoweverLongThePlayerWatches(double seconds, string news)
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        var before = User.CurrentHorse!;
        Assert.True(run.Ask((done, failed) => Game.DebugTrain(before.ID, "dirt", "solo", "normal", done, failed)));
        TrainingInProgressScreen.Open(before, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_NORMAL));
        // One second is before the letter appears and 4.5 is after it, so the tap leaves the film
        // on either side of the news.
        run.Pass(seconds);
        World.FindAll<TrainingInProgressScreen>().Single().OnScreenTapped();
        run.Pass(2);
        Assert.Equal(news, World.FindAll<FeedingScreen>().Single().LevelUp.News.Value);
    }

    private static TrainingFilm Start(GameRun run, TrainingType surface, bool withBarn = false)
    {
        run.PlayInYard(withBarn);
        Manager.Initialize(User.CurrentHorse!, TrainingChoice.Compose(surface, COMP_HEAD_2_HEAD, EXERTION_LIGHT));
        // The film is not there as soon as Initialize returns, so the tests must not read it
        // earlier.
        run.Until(() => Manager.Film != null);
        return Manager.Film!;
    }
}
