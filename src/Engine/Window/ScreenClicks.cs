using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>
/// The window only tells whether the mouse button is down when a frame begins, and so misses a click that is shorter than
/// the frame: a tap on a touchpad, or any click while a slow machine draws. On Linux the screen itself tells of those.
/// </summary>
internal static unsafe partial class ScreenClicks
{
    private const int GenericEvent = 35, RawButtonPress = 15, RawButtonRelease = 16;
    private const int AllMasterDevices = 1, LeftButton = 1;

    private static nint _screen;
    private static int _extension;
    private static bool _isDown;

    public static void Connect()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _screen = XOpenDisplay(null);
            int major = 2, minor = 2;
            if (_screen == 0 || XQueryExtension(_screen, "XInputExtension", out _extension, out _, out _) == 0 || XIQueryVersion(_screen, ref major, ref minor) != 0)
            {
                Disconnect();
                return;
            }
            byte* wanted = stackalloc byte[] { 0, 1 << (RawButtonPress - 8), 1 << (RawButtonRelease - 16) };
            var mask = new EventMask { Device = AllMasterDevices, Length = 3, Bits = wanted };
            XISelectEvents(_screen, XDefaultRootWindow(_screen), ref mask, 1);
        }
        catch (DllNotFoundException)
        {
            Disconnect();
        }
    }

    public static void Disconnect()
    {
        if (_screen != 0) XCloseDisplay(_screen);
        _screen = 0;
    }

    /// <summary>Once a frame: whether a whole click came since the last call that the window knows nothing of.</summary>
    public static bool WasMissed(bool windowKnowsPress)
    {
        bool isClick = false;
        while (_screen != 0 && XPending(_screen) > 0)
        {
            XNextEvent(_screen, out var next);
            if (next.Type != GenericEvent || next.Extension != _extension || XGetEventData(_screen, ref next) == 0) continue;
            if (next.Details->Button == LeftButton)
            {
                isClick |= _isDown && next.Kind == RawButtonRelease;
                _isDown = next.Kind == RawButtonPress;
            }
            XFreeEventData(_screen, ref next);
        }
        if (windowKnowsPress) _isDown = false;
        return isClick && !windowKnowsPress;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct ScreenEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Screen;
        public int Extension, Kind;
        public uint Cookie;
        public EventDetails* Details;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventDetails
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Screen;
        public int Extension, Kind;
        public nuint Time;
        public int Device, Source, Button;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint screen);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint screen, string name, out int code, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint screen);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint screen, out ScreenEvent next);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint screen, ref ScreenEvent next);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint screen, ref ScreenEvent next);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint screen, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint screen, nint window, ref EventMask masks, int count);
}
