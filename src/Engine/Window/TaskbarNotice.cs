using System.Runtime.InteropServices;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// A notice of the Windows desktop, which belongs to an icon beside the clock. The icon stays until the player is back in the game, also for who was away
/// from the machine; a click on either leads there.
/// </summary>
public static unsafe partial class TaskbarNotice
{
    private const uint Add = 0, Remove = 2;
    private const uint WithMessage = 1, WithIcon = 2, WithTip = 4, WithNotice = 0x10;
    private const uint OwnPicture = 4, LargePicture = 0x20;

    /// <summary>What the desktop sends to the window when the mouse does something to icon or notice.</summary>
    private const uint IconMessage = 0x8001;
    private const int ButtonUp = 0x202, NoticeClicked = 0x405;

    private const uint DestroyMessage = 2, FocusMessage = 7, GetIconMessage = 0x7f;
    private const int SmallIcon = 0, LargeIcon = 1;

    private static bool _isShown;

    public static void Show(string title, string message)
    {
        if (!GameWindow.IsOpen) return;
        Clear();
        var notice = Describe();
        notice.Parts = WithMessage | WithIcon | WithTip | WithNotice;
        notice.Message = IconMessage;
        notice.Icon = SendMessage(notice.Window, GetIconMessage, SmallIcon, 0);
        notice.Picture = SendMessage(notice.Window, GetIconMessage, LargeIcon, 0);
        notice.Kind = OwnPicture | LargePicture;
        Write(title, new(notice.Tip, Notice.TipLength));
        Write(title, new(notice.Title, Notice.TitleLength));
        Write(message, new(notice.Text, Notice.TextLength));
        _isShown = Shell_NotifyIcon(Add, &notice) != 0;
        if (!_isShown) EngineLog.Information("This desktop shows no notices.");
    }

    /// <summary>Gets every message of the window.</summary>
    internal static void Hear(uint message, nint detail)
    {
        if (message is FocusMessage or DestroyMessage) Clear();
        else if (message == IconMessage && detail is ButtonUp or NoticeClicked) GameWindow.ComeToFront();
    }

    private static void Clear()
    {
        if (!_isShown) return;
        _isShown = false;
        var notice = Describe();
        _ = Shell_NotifyIcon(Remove, &notice);
    }

    private static Notice Describe() => new() { Size = (uint)sizeof(Notice), Window = (nint)Raylib.GetWindowHandle() };

    /// <summary>The field is full of zeros, and the last one stays.</summary>
    private static void Write(string text, Span<char> field) => text.AsSpan(0, Math.Min(text.Length, field.Length - 1)).CopyTo(field);

    [StructLayout(LayoutKind.Sequential)]
    private struct Notice
    {
        public const int TipLength = 128, TextLength = 256, TitleLength = 64;

        public uint Size;
        public nint Window;
        public uint Id, Parts, Message;
        public nint Icon;
        public fixed char Tip[TipLength];
        public uint State, ChangedState;
        public fixed char Text[TextLength];
        public uint Version;
        public fixed char Title[TitleLength];
        public uint Kind;
        public Guid Name;
        public nint Picture;
    }

    [LibraryImport("shell32", EntryPoint = "Shell_NotifyIconW")]
    private static partial int Shell_NotifyIcon(uint what, Notice* notice);

    [LibraryImport("user32", EntryPoint = "SendMessageW")]
    private static partial nint SendMessage(nint window, uint message, nint which, nint unused);
}
