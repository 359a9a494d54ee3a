using Klavern.Model;
using Klavern.Offers;

namespace Klavern.Server;

/// <summary>The tutorial steps a player has done; none is ever taken back.</summary>
internal static class Tutorial
{
    /// <summary>The tutorial steps with which the presenter shows the first card pack.</summary>
    private static readonly string[] BreedingLessons = [TutorialSteps.V2.ChooseBreedingHorse, TutorialSteps.V3.AddBreedingHorses];

    public static CompleteTutorialStepsResponse Complete(Turn turn, CompleteTutorialStepsRequest request)
    {
        GameState game = turn.Player.Game;
        List<string> steps = request.CompletedSteps ?? [];
        if (steps.Intersect(BreedingLessons).Except(game.TutorialStepsCompleted).Any()) PayForFirstPack(turn);
        Merge(game, steps);
        return new CompleteTutorialStepsResponse();
    }

    /// <summary>A lesson that a new player cannot pay would leave him without a foal: he gets what is missing, once.</summary>
    private static void PayForFirstPack(Turn turn)
    {
        if (turn.Player.Inventory.AcquiredBreedingRights.Count > 0) return;
        uint price = turn.Rules.Offers.GachaOffers.First(pack => pack.ID == FirstPack.Id).VcPrice.Horseshoes.Value, has = turn.Player.Game.HorseshoesBalance;
        if (has < price) Wallet.Credit(turn.Player.Game, new VirtualCurrencyBundle(horseshoes: price - has));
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
