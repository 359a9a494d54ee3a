using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Base of the tests on a canvas without a window: nodes are touched through injected input.</summary>
public abstract class InterfaceTest : EngineTest
{
    protected InterfaceTest()
    {
        Root = new Node("Root", isInterface: true);
        Root.Rect!.Size = Canvas.Size;
    }

    protected Node Root { get; }

    /// <summary>A visible node; its place counts from the parent's middle.</summary>
    protected static Node Box(Node parent, float x, float y, float width, float height, string name = "Box")
    {
        var node = new Node(name, parent, isInterface: true);
        node.Rect!.Size = new Vector2(width, height);
        node.Rect.AnchoredPosition = new Vector2(x, y);
        node.AddComponent<Blank>();
        return node;
    }

    protected static void Play()
    {
        do Frames(1);
        while (InputSystem.IsBusy);
    }

    protected static void Tap(Vector2 place)
    {
        InputSystem.InjectPress(place);
        InputSystem.InjectRelease();
        Play();
    }

    protected static void Drag(Vector2 from, Vector2 way, int frames = 10)
    {
        InputSystem.InjectDrag(from, from + way, frames);
        Play();
    }

    /// <summary>A graphic of any size with nothing on it.</summary>
    protected sealed class Blank : Graphic
    {
        public Vector2 Wanted;
        public override Vector2 PreferredSize(float width) => Wanted;
        protected internal override void Paint(Painter painter) { }
    }
}
