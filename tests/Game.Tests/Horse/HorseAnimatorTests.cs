/*
 * Drives a horse's state machine with the commands of HorseAnimator and reads back its state,
 * speed and flags. The constructor builds the machine on a node of its own, and Run passes the
 * time in which commands take effect. Commands only ask for a state, so the tests run some frames
 * before they look at it.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class HorseAnimatorTests : IDisposable
{
    private readonly Animator _machine = new();
    private readonly HorseAnimator _horse;

    public HorseAnimatorTests()
    {
        GameLoop.Reset();
        // Each horse gets a slightly different stride from the shared random numbers, so they are
        // seeded before it is made.
        SharedRandom.Seed(7);
        HorseStates.Build(_machine, isFoal: false, leadsRight: true);
        // The machine has to sit on a node for the game loop to move it on.
        new Node("Horse").AddComponent(_machine);
        _horse = new HorseAnimator(_machine);
    }

    public void Dispose() => GameLoop.Reset();

    private string State => _machine.Layers[0].Current!.Name;

    private static void Run(double seconds)
    {
        // Fifty frames make a second, so Run(0.1) is five frames.
        for (int i = 0; i < seconds * 50; i++) GameLoop.Frame(0.02);
    }

    [Fact]
    public void SpeedFollowsTheFurlongTimeAndThePlayback()
    {
        float stride = _horse.AnimationSpeed;
        Assert.InRange(stride, 0.97f, 1.03f);
        // The pace is held between 0.9 and 1.1: 9 and 10 seconds a furlong give the same speed,
        // and so do 15 and 20. At 12.5 the horse moves at its own stride.
        foreach (var (seconds, factor) in ((double, double)[])[(9, 1.1), (10, 1.1), (12.5, 1), (15, 0.9), (20, 0.9)])
        {
            _horse.HorseFurlongTimeSecs = seconds;
            Assert.Equal(stride * factor, _machine.Speed, 0.0001);
        }
        _horse.SetPlaybackSpeed(0);
        Assert.Equal(0, _machine.Speed);
    }

    [Fact]
    public void CommandsLeadFromStateToStateAndTheFrozenPoseEndsWithStanding()
    {
        // The order matters, as each command starts from the state that the one before has left.
        // Idling after the frozen gallop shows that the horse gets out of that pose.
        foreach (var (command, state) in ((Action, string)[])
        [
            (_horse.DoTrot, "Trot"), (_horse.DoGallop, "Gallop"), (_horse.DoCelebrate, "Celebrate"), (_horse.DoTiredIdle, "TiredIdle"),
            (() => _horse.DoIdle(4), "LookSideToSide"), (_horse.DoFrozenGallop, "FrozenGallop"), (() => _horse.DoIdle(5), "EagerNuzzle"),
        ])
        {
            command();
            Run(0.1);
            Assert.Equal(state, State);
        }
        _horse.DoGallop();
        Run(0.1);
        _horse.DoGallop();
        // A second command to gallop must leave no trigger waiting, which would pull the horse
        // back into the gallop after a later command.
        Assert.False(_machine.UseTrigger(HorseStates.ShouldGallop));
    }

    [Fact]
    public void OfCommandsInOneFrameTheLastOneCounts()
    {
        // No frame runs between the two, so both requests meet in the same one and the earlier
        // must be dropped.
        _horse.DoTrot();
        _horse.DoGallop();
        Run(0.1);
        Assert.Equal("Gallop", State);
        _horse.DoIdle();
        _horse.DoTrot();
        Run(0.1);
        Assert.Equal("Trot", State);
    }

    [Fact]
    public void AStandingHorseDoesFiveThingsInTurn()
    {
        _horse.DoGallop();
        Run(0.1);
        // Idling starts with the fourth way, goes on to the fifth and then begins again with the
        // first.
        _horse.DoIdle(4);
        Run(0.1);
        var seen = new List<string> { State };
        for (int i = 0; i < 60; i++)
        {
            Run(1);
            // Looked at once a second for a minute, and noted only when the state has changed.
            if (State != seen[^1]) seen.Add(State);
        }
        Assert.Equal(["LookSideToSide", "EagerNuzzle", "StepForwardStepBack", "PawAndHeadShake", "HeadShakeNoseUp", "LookSideToSide"], seen.Take(6));
    }

    [Fact]
    public void TheWhipComesAndGoesUntilAnotherCommand()
    {
        _horse.DoGallop();
        _horse.DoWhip();
        var whips = new List<bool>();
        // Five seconds, in which the whip has to be seen both raised and lowered.
        for (int i = 0; i < 50; i++)
        {
            Run(0.1);
            whips.Add(_machine.GetFlag(HorseStates.IsWhipping));
        }
        Assert.Contains(true, whips);
        Assert.Contains(false, whips);

        while (_machine.GetFlag(HorseStates.IsWhipping)) Run(0.1);
        // The whip is down at this moment, so if it rose in the next three seconds, the trot would
        // not have ended the whipping.
        _horse.DoTrot();
        for (int i = 0; i < 30; i++)
        {
            Run(0.1);
            Assert.False(_machine.GetFlag(HorseStates.IsWhipping));
        }
    }

    [Fact]
    public void PostPositionsChooseAmongTheFiveWaysOfIdling() =>
        Assert.Equal([2, 3, 4, 5, 1, 2, 3, 4, 5, 1], Enumerable.Range(1, 10).Select(HorseIdleIndexHelper.Derive));
}
