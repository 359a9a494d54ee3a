using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Reports what the window's mouse and keyboard did. Only changes: a mouse at rest does not disturb a run by script.</summary>
internal static class WindowInput
{
    private const int FirstKeypadKey = 320;

    private static readonly HashSet<Key> Held = [];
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

    /// <summary>The window keeps keys and characters apart; together they tell what was typed before a Backspace and what after it.</summary>
    private static void PollKeys()
    {
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            if (Enum.IsDefined((Key)key)) Strike((Key)key);
            if (key is < (int)Key.Escape or >= FirstKeypadKey and < (int)Key.KeypadEnter) TakeCharacter();
        }
        while (TakeCharacter()) { }

        // Only after all that was struck, or a fast Control+V would fall apart.
        Held.RemoveWhere(static key =>
        {
            if (Raylib.IsKeyDown((KeyboardKey)key)) return false;
            InputSystem.InjectKeyUp(key);
            return true;
        });
    }

    private static void Strike(Key key)
    {
        if (!Held.Add(key)) InputSystem.InjectKeyUp(key); // let go and struck again since the last frame
        InputSystem.InjectKeyDown(key);
    }

    private static bool TakeCharacter()
    {
        int character = Raylib.GetCharPressed();
        if (character != 0) InputSystem.InjectText(char.ConvertFromUtf32(character));
        return character != 0;
    }
}
