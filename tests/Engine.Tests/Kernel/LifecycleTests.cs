/*
 * Pins down the order in which components are created, enabled, given frames and destroyed, and
 * what happens to nodes, events and singletons around that. Probes write their callbacks to one
 * static list, which the tests compare as a whole, so a missing or extra call shows as well as a
 * wrong order. Creating and enabling happen as soon as a node is active in the world; the first
 * frame comes only when frames run.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class LifecycleTests : EngineTest
{
    /// <summary>
    /// Static so that the nested probes can reach it, and therefore emptied by the constructor,
    /// which xunit runs before each test case.
    /// </summary>
    private static readonly List<string> Calls = [];

    /// <summary>
    /// Logs its callbacks under its label. Ordinary frames go only to the delegate, or they would
    /// flood the list.
    /// </summary>
    private sealed class Probe : Component
    {
        public string Label = "";
        public Action? Created, Framed;
        protected override void OnCreate() { Calls.Add($"{Label} create"); Created?.Invoke(); }
        protected override void OnEnabled() => Calls.Add($"{Label} enabled");
        protected override void OnDisabled() => Calls.Add($"{Label} disabled");
        protected override void OnFirstFrame() => Calls.Add($"{Label} first");
        protected override void OnFrame() => Framed?.Invoke();
        protected override void OnDestroyed() => Calls.Add($"{Label} destroyed");
    }

    public LifecycleTests() => Calls.Clear();

    [Fact]
    public void ASubtreeIsCreatedParentsFirstAndGetsItsFirstFrameLater()
    {
        var root = Node.Detached("root");
        var child = Node.Detached("child");
        child.SetParent(root);
        child.AddComponent(new Probe { Label = "child" });
        // The search runs inside the root's own creation: a component can already be found while
        // it is being created.
        root.AddComponent(new Probe { Label = "root", Created = () => Assert.NotNull(World.Find<Probe>()) });
        Assert.Empty(Calls);

        World.AddRoot(root);
        Assert.Equal(["root create", "root enabled", "child create", "child enabled"], Calls);

        Calls.Clear();
        Frames(1);
        Assert.Equal(["root first", "child first"], Calls);
    }

    [Fact]
    public void AComponentThatRemovesItselfHoldsNoOtherUp()
    {
        var node = Node.Detached("node");
        var passing = new Probe { Label = "passing" };
        passing.Created = passing.Destroy;
        node.AddComponent(passing);
        node.AddComponent(new Probe { Label = "next" });
        World.AddRoot(node);
        // The first probe destroys itself in its creation, so it is never enabled, and the walk
        // over the components still reaches the next one.
        Assert.Equal(["passing create", "next create", "next enabled"], Calls);
    }

    [Fact]
    public void NoFrameOvertakesTheFirstFrame()
    {
        var late = new Probe { Label = "late", Framed = () => Calls.Add("late frame") };
        // The node comes into being in the middle of a frame, from a posted action, and must still
        // get its first-frame call before an ordinary one.
        MainThread.Post(() => new Node("made by an answer").AddComponent(late));
        Frames(2);
        Assert.Equal(["late create", "late enabled", "late first", "late frame"], Calls);
    }

    [Fact]
    public void AnInactiveNodeWaitsForItsFirstActivationAndIsNotFound()
    {
        var node = new Node("sleeper");
        // Switched off before the component is added, so creation waits for the first activation.
        // Later activations only enable it again.
        node.SetActive(false);
        node.AddComponent(new Probe { Label = "a" });
        Frames(2);
        Assert.Empty(Calls);
        Assert.Null(World.Find<Probe>());

        node.SetActive(true);
        node.SetActive(false);
        node.SetActive(true);
        Assert.Equal(["a create", "a enabled", "a disabled", "a enabled"], Calls);
    }

    [Fact]
    public void ADestroyedNodeIsAbsentAtOnceAndCalledBackOnce()
    {
        var parent = new Node("parent");
        var child = new Node("child", parent);
        child.AddComponent(new Probe { Label = "a" });
        var never = new Node("never", parent);
        never.SetActive(false);
        never.AddComponent(new Probe { Label = "never" });

        parent.Destroy();
        Assert.False(child.IsAlive);
        // Destroyed components can't be found any more, even before the next frame runs.
        Assert.Null(World.Find<Probe>());
        child.Destroy();
        Frames(2);
        // The child is destroyed twice but called back once. The sleeping probe was never created,
        // so it isn't told of its end either.
        Assert.Equal(["a create", "a enabled", "a disabled", "a destroyed"], Calls);
    }

    [Fact]
    public void NothingComesToLifeBelowWhatIsDestroyed()
    {
        Node room = new("room"), box = new("box"), straw = new("straw");
        box.Destroy();
        // A node put below a destroyed one dies with it, and the destroyed one can't enter a
        // living parent.
        straw.SetParent(box);
        box.SetParent(room);
        Assert.Equal((false, 0), (straw.IsAlive, room.Children.Count));
    }

    [Fact]
    public void AFailingCallbackIsLoggedAndEndsAlone()
    {
        int frames = 0;
        new Node("bad").AddComponent(new Probe { Framed = () => throw new InvalidOperationException("broken") });
        new Node("good").AddComponent(new Probe { Framed = () => frames++ });
        Frames(2);
        // The failing component comes first in each frame, so the full count shows that its
        // exception stops neither the other component nor the next frame.
        Assert.Equal(2, frames);
        Assert.All(TakeLog(), entry => Assert.Contains("broken", entry));
    }

    [Fact]
    public void EventsSkipHandlersOfDestroyedComponents()
    {
        var raised = new BkEvent();
        int calls = 0;
        var listener = new Node("listener").AddComponent(new Listener { Heard = () => calls++ });
        // The handler is a method of the component itself, so the delegate's target leads to the
        // listener, whose end silences it.
        raised += ((Listener)listener).Hear;
        raised.Raise();
        listener.Node.Destroy();
        raised.Raise();
        Assert.Equal(1, calls);
    }

    private sealed class Listener : Component
    {
        public Action? Heard;
        public void Hear() => Heard?.Invoke();
    }

    private sealed class Manager : BkSingleton<Manager>;

    [Fact]
    public void AManagerIsMadeOnceOutlivesScenesAndStaysClosedAfterItsEnd()
    {
        var manager = Manager.Instance;
        // The singleton's node survives the end of the scene, so the same instance comes back.
        World.DestroyScene();
        Frames(1);
        Assert.Same(manager, Manager.Instance);

        manager.Node.Destroy();
        Frames(1);
        // Once destroyed, the manager isn't made anew: asking for it gives null and leaves a
        // single log entry.
        Assert.Null(Manager.Instance);
        Assert.Contains("already destroyed", Assert.Single(TakeLog()));
    }
}
