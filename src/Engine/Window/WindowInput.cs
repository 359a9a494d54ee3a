using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Reports what the window's mouse and keyboard did. Only changes: a mouse at rest does not disturb a run by script.</summary>
internal static class WindowInput
{
    private static readonly HashSet<Key> Held = [];
    private static readonly List<int> Struck = [];
    private static readonly Queue<string> Typed = [];
    private static Vector2 _mouse;
    private static bool _isPressed, _isInside;

    public static void Connect()
    {
        _mouse = Raylib.GetMousePosition();
        WindowClicks.Connect();
        GameLoop.PollInput += Poll;
        Clipboard.ReadSystem = Raylib.GetClipboardText_;
        Clipboard.WriteSystem = Raylib.SetClipboardText;
    }

    public static void Disconnect()
    {
        GameLoop.PollInput -= Poll;
        Clipboard.ReadSystem = null;
        Clipboard.WriteSystem = null;
    }

    private static void Poll()
    {
        PollMouse();
        PollKeys();
    }

    private static void PollMouse()
    {
        var mouse = Raylib.GetMousePosition();
        bool isPressed = Raylib.IsMouseButtonDown(MouseButton.Left), isInside = Raylib.IsCursorOnScreen();
        while (WindowClicks.Heard.TryDequeue(out var click)) InjectButton(click.IsPress, click.Place);
        if (mouse != _mouse) InputSystem.InjectMove(Canvas.FromPointer(mouse));
        if (!WindowClicks.AreHeard && isPressed != _isPressed) InjectButton(isPressed, mouse);
        if (!isInside && _isInside) InputSystem.InjectLeave();
        (_mouse, _isPressed, _isInside) = (mouse, isPressed, isInside);

        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero) InputSystem.InjectWheel(wheel);
    }

    private static void InjectButton(bool isPress, Vector2 place)
    {
        InputSystem.InjectMove(Canvas.FromPointer(place));
        if (isPress) InputSystem.InjectPress(Canvas.FromPointer(place));
        else InputSystem.InjectRelease();
    }

    private static void PollKeys()
    {
        Struck.Clear();
        Typed.Clear();
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed()) Struck.Add(key);
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed()) Typed.Enqueue(char.ConvertFromUtf32(character));
        TypedKeys.Inject(Struck, Typed, Held);

        // Only after all that was struck, or a fast Control+V would fall apart.
        Held.RemoveWhere(static key =>
        {
            if (Raylib.IsKeyDown((KeyboardKey)key)) return false;
            InputSystem.InjectKeyUp(key);
            return true;
        });
    }
}
