/*
 * Checks that a new process starts clean: one test looks for statics with no way back, the other
 * leaves a listener and a schedule behind.
 */
namespace Klavern.Tests;

public class StaticsTests : PlayerTest
{
    [Fact]
    public void EveryMutableStaticIsPutBack() => Assert.True(!Statics.WithoutReset.Any(),
        "Give the type a 'static void Reset()', or mark a cache [KeptAcrossTests]: " + string.Join(", ", Statics.WithoutReset));

    [Fact]
    public void ANewProcessKnowsNothingOfTheLast()
    {
        bool wasHeard = false;
        Game.OnAdvanceMonth += () => wasHeard = true;
        // Without a schedule loaded here, the null below would prove nothing.
        Assert.NotNull(ConfigurationManager.Schedule);

        NewProcess.Begin();
        Game.OnAdvanceMonth.Raise();
        Assert.Equal((false, null), (wasHeard, ConfigurationManager.Schedule));
    }
}
