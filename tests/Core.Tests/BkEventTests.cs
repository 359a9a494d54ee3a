/*
 * Checks BkEvent's rules on order, failing handlers, changes during a raise, vanished components
 * and threads. The handlers A and C write their name and value to _calls, and Component counts its
 * calls, so each test compares what was really invoked. xUnit builds a new instance for each test,
 * so the event and the list start empty.
 */
namespace Klavern.Tests;

public class BkEventTests
{
    private BkEvent<int> _event = new();
    private readonly List<string> _calls = [];

    private void A(int value) => _calls.Add("A" + value);
    private void C(int value) => _calls.Add("C" + value);
    private void Fail(int value) => throw new InvalidOperationException("no luck");

    [Fact]
    public void AFailingSubscriberIsLoggedAndTheOthersRunInOrder()
    {
        using var log = new RecordedLog();
        // Kept to show that += changes the event in place and returns the same object.
        var same = _event;
        _event += A;
        _event += Fail;
        _event += C;
        _event.Raise(1);

        Assert.Equal(["A1", "C1"], _calls);
        Assert.Equal(["exception: no luck"], log.Lines);
        Assert.Same(same, _event);
    }

    [Fact]
    public void UnsubscribingRemovesOneSubscriptionAndIgnoresStrangers()
    {
        // Of two subscriptions one is removed, so the first raise gives a single A1. The null and
        // the unknown C change nothing. After the second removal raise 2 reaches nobody.
        _event += A;
        _event += A;
        _event += null;
        _event -= C;
        _event -= A;
        _event.Raise(1);
        _event -= A;
        _event.Raise(2);
        _event += C;
        _event.Raise(3);

        Assert.Equal(["A1", "C3"], _calls);
    }

    [Fact]
    public void ChangesMadeByASubscriberCountFromTheNextRaiseOn()
    {
        // Changes the event from within a raise: C must miss the first one, and Once must not run
        // in the second, where it would add C again.
        void Once(int value)
        {
            _event -= Once;
            _event += C;
        }

        _event += Once;
        _event += A;
        _event.Raise(1);
        _event.Raise(2);

        Assert.Equal(["A1", "A2", "C2"], _calls);
    }

    [Fact]
    public void ADestroyedComponentIsNotCalled()
    {
        var component = new Component();
        _event += component.Count;
        _event.Raise(1);
        component.IsAlive = false;
        _event.Raise(1);
        component.IsAlive = true; // shows that the handler was dropped, not skipped
        _event.Raise(1);

        Assert.Equal(1, component.Calls);
    }

    [Fact]
    public void ANewSubscriberDropsThoseThatAreGone()
    {
        // The component is gone when another subscribes, and that alone must drop it: revived
        // before the raise, it still gets no call.
        var component = new Component();
        _event += component.Count;
        component.IsAlive = false;
        _event += new Component().Count;
        component.IsAlive = true;
        _event.Raise(1);

        Assert.Equal(0, component.Calls);
    }

    [Fact]
    public void NoSubscriptionIsLostBetweenThreads()
    {
        int calls = 0;
        // Only the subscribing runs in parallel. The handlers run in the one Raise below, so the
        // plain sum needs no lock.
        Parallel.For(0, 1000, _ => _event += value => calls += value);
        _event.Raise(1);

        Assert.Equal(1000, calls);
    }

    [Fact]
    public void ARowReachesTheListThatHoldsItAndWhoeverIsNoComponent()
    {
        // The row lies within list but not within otherList, so only list is called. A belongs to
        // no component and is called regardless of the source.
        var (list, otherList) = (new Component(), new Component());
        var row = new Component { Holder = list };
        _event += list.Count;
        _event += otherList.Count;
        _event += A;
        _event.RaiseFrom(row, 1);

        Assert.Equal((1, 0), (list.Calls, otherList.Calls));
        Assert.Equal(["A1"], _calls);
    }

    private sealed class Component : INested
    {
        public Component? Holder { get; init; }
        public bool IsAlive { get; set; } = true;
        /// <summary>
        /// Looks one level up only: at the component itself and its direct holder.
        /// </summary>
        public bool IsWithin(INested other) => other == this || other == Holder;
        public int Calls { get; private set; }
        public void Count(int value) => Calls += value;
    }
}
