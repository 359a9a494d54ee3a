using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// Every press and release of the left button that the window gets, with its place. The graphics library only tells whether the
/// button is down when a frame begins, which misses a tap on a touchpad, and it keeps its callback to itself. So on Linux we
/// listen where the events of its own connection to the screen are unpacked: clicks for other windows never come by there. On
/// Windows the window's messages pass through our hands on their way to the library.
/// </summary>
internal static unsafe partial class WindowClicks
{
    private const int ButtonPress = 4, ButtonRelease = 5, LeftButton = 1;

    private const uint ButtonDownMessage = 0x201, ButtonUpMessage = 0x202;

    private static delegate* unmanaged[Cdecl]<nint, ButtonEvent*, nint, int> _unpack;

    /// <summary>The library's own handler of the window's messages.</summary>
    private static nint _handle;

    /// <summary>False on a Mac: there the button is polled.</summary>
    public static bool AreHeard { get; private set; }

    /// <summary>The driver may read the connection on a thread of its own.</summary>
    public static ConcurrentQueue<(bool IsPress, Vector2 Place)> Heard { get; } = new();

    /// <summary>Begins to listen once the window is open; that ends with the window.</summary>
    public static void Connect()
    {
        Heard.Clear();
        if (OperatingSystem.IsWindows()) ListenToMessages();
        else if (OperatingSystem.IsLinux()) ListenToConnection();
    }

    private static void ListenToMessages()
    {
        const int handlerOfMessages = -4;
        _handle = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), handlerOfMessages, &HearMessage);
        AreHeard = _handle != 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint HearMessage(nint window, uint message, nint modifiers, nint place)
    {
        if (message is ButtonDownMessage or ButtonUpMessage) Heard.Enqueue((message == ButtonDownMessage, new Vector2((short)place, (short)(place >> 16))));
        TaskbarNotice.Hear(message, place);
        return CallWindowProc(_handle, window, message, modifiers, place);
    }

    private static void ListenToConnection()
    {
        try
        {
            nint screen = glXGetCurrentDisplay();
            AreHeard = screen != 0;
            if (!AreHeard) return;
            _unpack = XESetWireToEvent(screen, ButtonPress, &Hear);
            XESetWireToEvent(screen, ButtonRelease, &Hear);
        }
        catch (DllNotFoundException)
        {
            AreHeard = false;
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Hear(nint screen, ButtonEvent* unpacked, nint wire)
    {
        int isEvent = _unpack(screen, unpacked, wire);
        if (isEvent != 0 && unpacked->Button == LeftButton) Heard.Enqueue((unpacked->Type == ButtonPress, new Vector2(unpacked->X, unpacked->Y)));
        return isEvent;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct ButtonEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Screen, Window, Root, Child, Time;
        public int X, Y, RootX, RootY, Modifiers, Button;
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, ButtonEvent*, nint, int> XESetWireToEvent(
        nint screen, int eventType, delegate* unmanaged[Cdecl]<nint, ButtonEvent*, nint, int> unpack);

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> handler);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint handler, nint window, uint message, nint modifiers, nint place);
}
