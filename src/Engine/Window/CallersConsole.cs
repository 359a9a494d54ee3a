using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>
/// Where the game's words go before it has a window. On Windows it has no console of its own: it borrows that of the command line which called it, and a
/// start from the desktop gets a message box.
/// </summary>
public static partial class CallersConsole
{
    private const int ErrorOutput = -12, CallingProcess = -1;
    private const uint SignOfError = 0x10;

    private static readonly bool HasOutput = !OperatingSystem.IsWindows() || GetStdHandle(ErrorOutput) is not (0 or -1);

    /// <summary>For what prints and ends. A game that is played must not: it would end with the console's window.</summary>
    /// <returns>Whether anybody can read what is printed.</returns>
    public static bool Borrow() => HasOutput || AttachConsole(CallingProcess);

    /// <summary>Says why the game ends, where the player sees it.</summary>
    public static void Complain(string reason)
    {
        if (Borrow()) Console.Error.WriteLine(reason);
        else _ = MessageBox(0, reason, null, SignOfError);
    }

    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int which);

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string? title, uint kind);
}
