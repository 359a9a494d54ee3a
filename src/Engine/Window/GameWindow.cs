using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Opens the window and runs the frame loop in it.</summary>
public static class GameWindow
{
    /// <summary>
    /// With vertical sync we wait for this share of a frame only, or a blank of the screen would be missed by a hair. Screens without blanks are
    /// still held back by it.
    /// </summary>
    private const double ShareLeftToScreen = 0.9;

    /// <summary>How often a frame is drawn where nobody looks on, so that faults in drawing show.</summary>
    private const int FramesBetweenSamples = 150;

    private const double SecondsBetweenSplashPictures = 0.2, SecondsOfQuickStart = 3;
    private const int FramesPerSecondWithoutFocus = 20;
    private const float WideShape = 16 / 9f;
    private const float LargestShareOfMonitor = 0.9f;

    /// <summary>The seconds that a desktop may take to give the window another size; some refuse it.</summary>
    private const double LongestResize = 5;

    /// <summary>What the library says when it finds no screen, no OpenGL, or too old a one.</summary>
    private static readonly string[] SignsOfNoWindow = ["Failed to initialize", "Error: 65542", "Error: 65543"];

    private static readonly TimeSpan MinimizedFrame = TimeSpan.FromSeconds(0.1);

    private static readonly Painter Painter = new();
    private static double _lastFrame, _nextFrame, _lastPicture;
    private static bool _hasFocus, _isMinimized, _syncToScreen, _keepsPicture, _isDrawn;

    public static bool IsOpen { get; private set; }
    public static int FramesPerSecond { get; set; } = 60;

    /// <summary>The start is in a hurry: frames keep their rate without the focus, and large textures show in a small version first.</summary>
    public static bool IsStarting { get; set => field = value && !Lockstep.IsOn; }

    /// <summary>Nothing but a spinner moves: while the game is starting, frames follow each other at once and few are drawn.</summary>
    public static bool ShowsSplash { get; set; }

    /// <summary>Vertical sync: presents pictures on the screen's blanks.</summary>
    public static bool SyncToScreen
    {
        get => _syncToScreen;
        set
        {
            _syncToScreen = value;
            if (!IsOpen) return;
            if (value) Raylib.SetWindowState(ConfigFlags.VSyncHint);
            else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }
    }

    /// <summary>The length that every frame counts as, however long it took. Runs by script use it.</summary>
    public static double? FixedFrameSeconds { get; set; }

    /// <summary>Game seconds for each real one; frames follow each other as much faster.</summary>
    public static double Speed { get; set; } = 1;

    /// <summary>Whether frames keep their rate; false runs one after the other without a pause.</summary>
    public static bool KeepsPace { get; set; } = true;

    /// <summary>False draws only the frames of which a picture is taken, and a sample now and then.</summary>
    public static bool IsWatched { get; set; } = true;

    /// <summary>After the interface, in window pixels: development tools.</summary>
    public static event Action? DrawOnTop;

    public static unsafe void Open(WindowOptions options)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HighDpiWindow;
        if (options.IsHidden) flags |= ConfigFlags.HiddenWindow;
        if (_syncToScreen) flags |= ConfigFlags.VSyncHint;
        Raylib.SetConfigFlags(flags);
        var (width, height) = options.Size ?? ((int)Canvas.Size.X, (int)Canvas.Size.Y);
        Raylib.SetTraceLogCallback(&EndWithoutWindow);
        Raylib.InitWindow(width, height, options.Title);
        Raylib.SetTraceLogCallback(null);
        IsOpen = true;
        if (options.Size == null) FitOnMonitor(GraphicsSpeed.HasTimeForWide ? (int)(height * WideShape) : width, height);
        if (options.Icon != null && Assets.Load<Sprite>(options.Icon)?.Icon is { } icon) WindowIcon.Show(icon);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetMouseScale(1, 1); // the library's own is right only until the window is resized
        Raylib.SetWindowMinSize(320, 568);

        MeasureWindow();
        Canvas.Glide();
        _lastFrame = _nextFrame = SystemClocks.Steady;
        WindowInput.Connect();
        GameLoop.Draw += Draw;
        GameLoop.Present += Present;
    }

    /// <summary>Ends the program when the library says that it has no window: it would go on without one and crash.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void EndWithoutWindow(int level, sbyte* text, sbyte* values)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)values);
        EngineLog.Warning(message);
        if (!Array.Exists(SignsOfNoWindow, message.Contains)) return;
        CallersConsole.Complain("No window could be opened. The game needs a screen and graphics with OpenGL 3.3.");
        Environment.Exit(1);
    }

    /// <summary>Runs until a quit request, then ends the world in order.</summary>
    public static void Run()
    {
        while (!GameLoop.QuitRequested) RunFrame();
        World.DestroyAll();
        Close();
    }

    public static void RunFrame()
    {
        double now = SystemClocks.Steady;
        double seconds = Lockstep.IsOn ? Lockstep.NextFrame() : FixedFrameSeconds ?? (now - _lastFrame) * Speed;
        _lastFrame = now;
        FollowWindow();
        OwnTime.Count(true);
        GameLoop.Frame(seconds);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        WindowInput.Disconnect();
        GameLoop.Draw -= Draw;
        GameLoop.Present -= Present;
        Painter.Free();
        Atlas.Free();
        Raylib.CloseWindow();
    }

    /// <summary>Brings the window to the front, as far as the desktop lets a window do that by itself.</summary>
    public static void ComeToFront()
    {
        if (!IsOpen) return;
        if (Raylib.IsWindowMinimized()) Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    /// <summary>Windows lets only the program that the player has just started bring a window to the front, unless it passes that right on.</summary>
    public static void LetOthersComeToFront()
    {
        const int anybody = -1;
        if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(anybody);

        [DllImport("user32")]
        static extern bool AllowSetForegroundWindow(int process);
    }

    /// <summary>
    /// The player goes on seeing the last picture for the rest of this frame. A new view is filled in its first frame, which
    /// is the next one: until then there is nothing to be seen of it but empty fields.
    /// </summary>
    public static void KeepPicture() => _keepsPicture = true;

    /// <summary>
    /// The picture of this frame as the player sees it; without the letterbox beside a canvas in the window's middle, unless it is asked for. Ask at the
    /// end of a frame.
    /// </summary>
    public static unsafe Texture TakePicture(bool ofWholeWindow = false)
    {
        if (!_isDrawn) DrawNow();
        Rlgl.DrawRenderBatchActive();
        int width = (int)Canvas.Pixels.X, height = (int)Canvas.Pixels.Y;
        var area = ofWholeWindow || Canvas.PanelShare > 0 ? (X: 0, Y: 0, Width: width, Height: height) : Canvas.PixelArea;
        var data = (Color32*)Rlgl.ReadScreenPixels(width, height);
        var pixels = new Color32[area.Width * area.Height];
        for (int y = 0; y < area.Height; y++)
            new ReadOnlySpan<Color32>(data + (area.Y + y) * width + area.X, area.Width).CopyTo(pixels.AsSpan(y * area.Width));
        Raylib.MemFree(data);
        return new Texture(area.Width, area.Height, pixels);
    }

    private static void Draw()
    {
        if (!_keepsPicture && !_isMinimized && !SparesPicture && (IsWatched || Clock.FrameCount % FramesBetweenSamples == 0)) DrawNow();
    }

    /// <summary>
    /// Whether this picture of the splash screen is left out: where the processor draws, every one of them holds the start up. A start that takes
    /// long shows them all, since it may have a question.
    /// </summary>
    private static bool SparesPicture => IsStarting && ShowsSplash && !GraphicsSpeed.IsKnownFast && Clock.UnscaledTime < SecondsOfQuickStart
        && SystemClocks.Steady - _lastPicture < SecondsBetweenSplashPictures;

    private static void DrawNow()
    {
        _isDrawn = true;
        if (!IsWatched) Painter.SettleScales();
        OwnTime.Count(false);
        Rlgl.Viewport(0, 0, (int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        Rlgl.ClearColor(11, 20, 18, 255);
        Rlgl.ClearScreenBuffers();
        TextureStreaming.RunFrame();
        SceneRenderer.DrawCameras();
        OwnTime.Count(true);
        Painter.DrawInterface();
        DrawOnTop?.Invoke();
    }

    /// <summary>Waits before it asks for input, so that the next frame acts on the latest.</summary>
    private static void Present()
    {
        OwnTime.EndFrame();
        Rlgl.DrawRenderBatchActive();
        if (_isDrawn && !_keepsPicture) Raylib.SwapScreenBuffer();
        if (_isDrawn) _lastPicture = SystemClocks.Steady;
        _keepsPicture = _isDrawn = false;
        WaitForNextFrame();
        Raylib.PollInputEvents();
    }

    private static void WaitForNextFrame()
    {
        if (!KeepsPace) return;
        if (SparesPicture)
        {
            Thread.Sleep(1);
            return;
        }
        if (_isMinimized)
        {
            Thread.Sleep(MinimizedFrame); // the library's wait spins for a part of its time
            return;
        }
        double now = SystemClocks.Steady;
        int rate = _hasFocus || IsStarting ? FramesPerSecond : Math.Min(FramesPerSecond, FramesPerSecondWithoutFocus);
        double length = (Lockstep.IsOn ? Lockstep.FrameSeconds : 1.0 / rate) / Speed * (_syncToScreen ? ShareLeftToScreen : 1);
        _nextFrame = Math.Max(_nextFrame + length, now - length);
        if (_nextFrame > now) Raylib.WaitTime(_nextFrame - now);
    }

    private static void FollowWindow()
    {
        if (Raylib.WindowShouldClose()) GameLoop.Quit();
        MeasureWindow();
        Canvas.Glide(Clock.UnscaledDelta);
        if (Lockstep.IsOn) return; // the script says what happens to the window
        ChangeMinimized(Raylib.IsWindowMinimized());
        ChangeFocus(Raylib.IsWindowFocused());
    }

    internal static void ChangeMinimized(bool isMinimized)
    {
        if (isMinimized != _isMinimized) Lifecycle.WindowPauseChanged(_isMinimized = isMinimized);
    }

    internal static void ChangeFocus(bool hasFocus)
    {
        if (hasFocus != _hasFocus) Lifecycle.WindowFocusChanged(_hasFocus = hasFocus);
    }

    /// <summary>
    /// Gives the window another size, as if its owner had pulled at it, and waits for it: how many frames passed until the desktop answers would depend on
    /// the machine.
    /// </summary>
    internal static void Resize(Vector2 pixels)
    {
        Raylib.SetWindowSize((int)(pixels.X / PixelsPerUnit), (int)(pixels.Y / PixelsPerUnit));
        double start = SystemClocks.Steady;
        while (WindowPixels != pixels && SystemClocks.Steady - start < LongestResize)
        {
            Thread.Sleep(1);
            Raylib.PollInputEvents();
        }
    }

    private static Vector2 WindowPixels => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    private static void MeasureWindow() => Canvas.Fit(WindowPixels, PixelsPerUnit);

    /// <summary>A Mac counts windows, screens and mouse in points, all others in pixels.</summary>
    private static float PixelsPerUnit => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;

    /// <summary>Sizes the window: as large as the canvas looks on this screen, but all of it in sight, and its title bar too.</summary>
    private static void FitOnMonitor(int width, int height)
    {
        int monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (room.Y < 400) return;

        var size = new Vector2(width, height) * Math.Min(Raylib.GetWindowScaleDPI().Y / PixelsPerUnit, room.Y * LargestShareOfMonitor / height);
        size.X = Math.Min(size.X, room.X * LargestShareOfMonitor);
        var corner = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }
}
