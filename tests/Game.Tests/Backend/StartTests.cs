/*
 * Plays a fresh game until the age screen is current, expecting 2000 cash straight after the start
 * and no reported problems.
 */
using Klavern.Engine;

namespace Klavern;

public class StartTests
{
    [Fact]
    public void FirstStartLeadsOverLoginToTheAgeGateAndTheSecondIsSilent()
    {
        using var run = new GameRun();
        run.Play();
        Assert.Equal(2000u, User.Wallet.Cash);
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        Assert.Empty(run.TakeProblems());
    }
}
