/*
 * Covers feeding from the advice to the weight shown at the end. Choose brings the player to the
 * confirmation popup for one food; the tests then confirm, with the server's answers refused, lost
 * or rejected. Afterwards weight, cash and stock must each have changed once, and the input lock
 * and the back key must be free again.
 */
using Klavern.Engine;
using static Klavern.FoodType;

namespace Klavern.Tests;

public class FeedingTests
{
    private static int Weight => User.CurrentHorse!.GetModule<RacingModule>().Weight.Current;

    [Theory]
    [InlineData("rich", FOOD_TREATS)]
    [InlineData("apprentice", FOOD_OATS)]
    public void TheAdviceFollowsTheMissingPoundsAndNeverNamesWhatIsRefused(string player, FoodType richest)
    {
        using var run = new GameRun("player=" + player);
        run.PlayInYard();

        // The numbers are missing pounds: treats from 15, oats from 10, hay from 5 and water below
        // that, even at -3. The apprentice is given oats at 15 too, as treats would be refused.
        Assert.Equal([richest, FOOD_OATS, FOOD_OATS, FOOD_HAY, FOOD_HAY, FOOD_WATER, FOOD_WATER],
            new[] { 15, 14, 10, 9, 5, 4, -3 }.Select(FeedingScreen.BestFood));
    }

    /// <summary>The player has hay in store, and no treats.</summary>
    [Theory]
    [InlineData(FOOD_HAY, "feed-horse.refuse", 5, 0)]
    [InlineData(FOOD_HAY, "feed-horse.loseReply", 5, 0)]
    [InlineData(FOOD_TREATS, "feed-horse.loseReply", 15, 40)]
    [InlineData(FOOD_TREATS, Model.GameActions.Purchase + ".loseReply", 15, 40)]
    public void AFeedingThatIsRepeatedCountsOnce(FoodType food, string disturbance, int gain, uint price)
    {
        using var run = new GameRun("player=rich", $"answers.{disturbance}=true");
        var popup = Choose(run, food);
        // Read before the confirmation, since each expected value below is counted from here.
        var (weight, cash, owned) = (Weight, User.Wallet.Balances.Cash.Value, User.Inventory.AmountOwned(new Inventory.Food(food)));

        popup.OnConfirmButtonPressed();
        // The second press stands for a double tap and must not feed or pay again.
        popup.OnConfirmButtonPressed();
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Services.Change("answers." + disturbance, "false");
        run.Press("TRYAGAIN");
        run.Until(() => popup.PhaseTwo.Active);
        Assert.Equal($"{Weight:N0}lbs", popup.FinalWeight.Value);
        run.Pass(3);

        // Food with a price is bought and eaten in one go, leaving none; hay comes from the store
        // and leaves one less.
        Assert.Equal((weight + gain, cash - price, price > 0 ? 0 : owned - 1),
            (Weight, User.Wallet.Balances.Cash.Value, User.Inventory.AmountOwned(new Inventory.Food(food))));
        Assert.Equal((Screens.Screen_RaceHorses, true, false),
            (UIManager.Instance.CurrentScreen, UIManager.Instance.AllowsAndroidBack, UIManager.Instance.NetworkFeedback.IsLocked));
    }

    [Theory]
    [InlineData(Model.GameActions.Purchase)]
    [InlineData(Model.GameActions.FeedHorse)]
    public void ARefusalGivesLockAndBackKeyBack(string action)
    {
        using var run = new GameRun("player=rich", $"answers.{action}.errorType={ErrorTypes.InvalidAction}");
        var popup = Choose(run, FOOD_TREATS);

        popup.OnConfirmButtonPressed();
        // While the answer is pending the back key is blocked, so the check after the refusal
        // shows a real change.
        Assert.True(popup.DISALLOW_ANDROID_BACK);
        run.Until(() => World.FindAll<PopupGeneric>().Any());

        Assert.Equal((false, true, false), (popup.DISALLOW_ANDROID_BACK, UIManager.Instance.AllowsAndroidBack, UIManager.Instance.NetworkFeedback.IsLocked));
    }

    [Fact]
    public void WaterNeedsNoServerAndATapEndsTheRevealOnlyAfterTheFlash()
    {
        // Feeding is refused by the server throughout, so water could not get through if it asked.
        using var run = new GameRun("player=rich", "answers.feed-horse.refuse=true");
        var popup = Choose(run, FOOD_WATER);

        popup.OnConfirmButtonPressed();
        // This tap comes at once, during the flash, and must be ignored; the same tap 0.2 seconds
        // later ends the reveal.
        popup.OnScreenTapped();
        Assert.Equal((true, Screens.Screen_Feeding), (popup.PhaseTwo.Active, UIManager.Instance.CurrentScreen));
        run.Pass(0.2);
        popup.OnScreenTapped();

        Assert.Equal(Screens.Screen_RaceHorses, UIManager.Instance.CurrentScreen);
    }

    private static PopupFeedingConfirmation Choose(GameRun run, FoodType food)
    {
        run.PlayInYard();
        FeedingScreen.Open();
        run.Pass(1);
        World.FindAll<FeedingScreen>().Single().OnFeedingSelected((int)food);
        run.Pass(1);
        return World.FindAll<PopupFeedingConfirmation>().Single();
    }
}
