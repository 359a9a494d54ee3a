using Klavern.Model;

namespace Klavern.Server;

/// <summary>The tutorial steps a player has done; none is ever taken back.</summary>
internal static class Tutorial
{
    public static CompleteTutorialStepsResponse Complete(Turn turn, CompleteTutorialStepsRequest request)
    {
        Merge(turn.Player.Game, request.CompletedSteps ?? []);
        return new CompleteTutorialStepsResponse();
    }

    public static void Merge(GameState game, IEnumerable<string> steps)
    {
        foreach (string step in steps)
            if (TutorialSteps.All.Contains(step) && !game.TutorialStepsCompleted.Contains(step)) game.TutorialStepsCompleted.Add(step);

        // The game reports the closing step in a request of its own; were that one lost, the tutorial would never end.
        if (game.TutorialStepsCompleted.Contains(TutorialSteps.V3.ChecklistIntro) && !game.TutorialStepsCompleted.Contains(TutorialSteps.V3.CompletedTutorial))
            game.TutorialStepsCompleted.Add(TutorialSteps.V3.CompletedTutorial);
    }

    public static bool IsDone(GameState game) =>
        game.TutorialStepsCompleted.Contains(game.TutorialVersion == "V2" ? TutorialSteps.V2.DerbyComing : TutorialSteps.V3.CompletedTutorial);
}
