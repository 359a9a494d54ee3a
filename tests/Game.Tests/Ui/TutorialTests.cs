/*
 * Checks the tutorial in a whole game: each test starts its own GameRun, plays it, and disposes of
 * it at the end. The first test walks the step list in order and spoils the last request to the
 * server; the others cover the highlight around a control, a lesson that waits for its screen, and
 * the tapping through of spoken lines. Progress is read from the static TutorialManager, so a run
 * has to be playing before it is asked.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class TutorialTests
{
    /// <summary>
    /// The steps before the checklist, in list order. The test completes the checklist step by
    /// itself, because that is the request it disturbs.
    /// </summary>
    private static readonly string[] StepsUntilChecklist = [.. TutorialSteps.V3.All.TakeWhile(step => step != TutorialSteps.V3.ChecklistIntro)];

    /// <summary>A new player's whole road, with the last request disturbed. What he has done once is never asked of him again.</summary>
    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void ALostRequestDoesNotKeepTheTutorialOpen(string disturbance)
    {
        using var run = new GameRun();
        run.Play();
        Assert.Equal(TutorialVersion.V3, TutorialManager.Version);
        // A V2 step counts as complete for this new player although the test never completed it.
        Assert.True(TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.Train));

        foreach (string step in StepsUntilChecklist)
        {
            // The next open step must be exactly this one, so completing a step may neither skip a
            // later one nor leave an earlier one open.
            Assert.Equal(step, TutorialSteps.V3.All.First(each => !TutorialManager.IsComplete(TutorialVersion.V3, each)));
            bool isReportedAtOnce = step is TutorialSteps.V3.HasSeenZavOrIntro or TutorialSteps.V3.NamedFirstHorse;
            // For these two steps the test waits for the server's answer; the others are completed
            // without asking for an immediate report.
            if (isReportedAtOnce) Assert.True(run.Ask((done, _) => TutorialManager.Complete(step, reportToServerImmediately: true, done)));
            else TutorialManager.Complete(step);
            if (step == TutorialSteps.V3.FirstAdvanceMonth) Assert.True(run.Ask(Game.AdvanceMonth));
        }
        Assert.False(TutorialManager.IsMyTutorialDone());

        // The disturbance becomes part of the setting's name, so each case spoils the same request
        // in its own way: refused, or carried out with the reply lost.
        run.Services.Change($"answers.complete-tutorial-steps.{disturbance}", "true");
        TutorialManager.Complete(TutorialSteps.V3.ChecklistIntro, reportToServerImmediately: true);
        // Once the game offers another try the request has failed, yet the tutorial must already
        // count as done.
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.True(TutorialManager.IsMyTutorialDone());

        // This lifts the disturbance. The month's request must then succeed, and the restart shows
        // that the finished tutorial outlasts the session.
        run.Services.Change("answers.*", "{}");
        Assert.True(run.Ask(Game.AdvanceMonth));
        run.Restart();
        run.Play();
        Assert.True(TutorialManager.IsMyTutorialDone());
        // CompletedTutorial is never completed by the test itself; it must follow from the
        // checklist step, and each step may stand in the list just once.
        Assert.Equal([.. StepsUntilChecklist, TutorialSteps.V3.ChecklistIntro, TutorialSteps.V3.CompletedTutorial], TutorialManager.CompletedSteps);
    }

    [Fact]
    public void TheHighlightFollowsItsControlAndOnlyThePresenterMaySpeakOverIt()
    {
        using var run = new GameRun();
        run.Play();
        run.Pass(1);
        var button = new Node("RaceButton", UIManager.Instance.LayerScreen, isInterface: true);
        button.AddComponent<TutorialTarget>().MyType = TutorialTarget.TargetType.HORSE_RACE_BUTTON;
        button.Rect!.Size = new Vector2(196, 68);
        var keyhole = World.Find<TutorialLockScreen>()!.Keyhole;

        UIManager.Instance.LockRectTransform(TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.HORSE_RACE_BUTTON), showArrows: true);
        Assert.Equal((true, button.Rect.Size), (keyhole.Node.Active, keyhole.Size));
        // The keyhole has to follow a control that moves after it was locked, so its centre is
        // compared again once frames have passed.
        button.LocalPosition += new Vector3(50, -200, 0);
        run.Pass(0.2);
        Assert.Equal(button.Rect.WorldCenter, keyhole.WorldCenter);

        // A tutorial popup leaves the highlight up; the generic popup below must hide it.
        PopupLoader.ShowTutorialPopup("OKAY", useScrim: false);
        run.Pass(0.2);
        Assert.True(keyhole.Node.Active);
        PopupLoader.LoadGenericPop("OKAY", "OKAY", new PopupButtonData("OKAY"));
        run.Pass(0.2);
        Assert.False(keyhole.Node.Active);

        UIManager.Instance.LockRectTransform(button.Rect, showArrows: false);
        // The locked control vanishes, and the keyhole must go with it instead of staying around
        // an empty place.
        button.Destroy();
        run.Pass(0.2);
        Assert.False(keyhole.Node.Active);
    }

    /// <summary>The store opens again after the cards that were drawn there, while the screen below arrives.</summary>
    [Fact]
    public void ALessonWaitsUntilItsScreenIsSeen()
    {
        using var run = new GameRun();
        run.Play();
        run.Pass(1);
        bool isTaught = false;
        var screen = new Node("Lesson", UIManager.Instance.LayerScreen, isInterface: true).AddComponent<TestView>();
        TutorialManager.WaitForTransitionComplete(() => isTaught = true, screen);
        // The layer is hidden before the screen is brought in, so the transition finishes unseen.
        // The lesson must wait for both: a completed transition and a visible layer.
        UIManager.Instance.SetScreenLayerActive(false);
        TransitionManager.Instance.BringInImmediate(screen);
        run.Pass(1);
        Assert.False(isTaught);
        UIManager.Instance.SetScreenLayerActive(true);
        run.Pass(0.2);
        Assert.True(isTaught);
    }

    [Fact]
    public void ATapCompletesTheLineAndTheNextOneGoesOn()
    {
        using var run = new GameRun();
        run.Play();
        run.Pass(1);
        // At 400 letters the line is still being written when the first tap comes. The second line
        // is one letter longer and ends in b, which tells the two apart.
        string line = new('a', 400);
        bool isClosed = false;
        PopupLoader.LoadPopup(Popups.PopupTutorial, new ScreenParams
        {
            ["list_of_strings"] = new List<string> { line, line + "b" },
            ["use_scrim"] = true,
            ["y_offset"] = 448f,
            [ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(() => isClosed = true),
        });
        run.Pass(0.6);
        var popup = World.Find<PopupTutorial>()!;
        Assert.Equal(448, popup.Frame.AnchoredPosition.Y);

        popup.OnScreenTapped();
        // The first tap shows the whole line, as int.MaxValue lifts the limit on visible letters;
        // it does not move on.
        Assert.Equal(int.MaxValue, popup.BodyText.VisibleCharacters);
        run.Pass(5);
        popup.OnScreenTapped();
        Assert.EndsWith("b", popup.BodyText.Value);
        run.Pass(6);
        Assert.True(popup.BodyText.VisibleCharacters < 400, "the pause after the first line has cut the second one short");
        // On the last line the taps work the same way: this one completes the text and must not
        // close the popup, the next one closes it and runs the callback.
        popup.OnScreenTapped();
        Assert.False(isClosed);
        popup.OnScreenTapped();
        Assert.True(isClosed);
    }
}
