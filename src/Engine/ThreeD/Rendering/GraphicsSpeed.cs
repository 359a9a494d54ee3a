using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>
/// Tells machines with a real graphics card from those that draw on the processor. The first draw finer pictures and
/// shadows, which would cost the others half their frames.
/// </summary>
public static class GraphicsSpeed
{
    private const int RendererName = 0x1F01;

    /// <summary>What draws on the processor, by the name that it gives itself: measuring it too would take a tenth of a second of the start.</summary>
    private static readonly string[] Processors = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Basic Render"];

    private const double SlowestMilliseconds = 6;

    /// <summary>A race then still runs at more than 20 frames a second on eight cores.</summary>
    private const float MostPixelsWithoutCard = 1_050_000;

    private const int CoresForWide = 8;
    private static bool? _isFast;

    /// <summary>Measured once, when first asked; a window must be open. A piloted game draws alike on every machine.</summary>
    public static bool IsFast => _isFast ??= !Lockstep.IsOn && !IsProcessor() && Measure() < SlowestMilliseconds;

    /// <summary>Without measuring: false until somebody asked for <see cref="IsFast"/>.</summary>
    internal static bool IsKnownFast => _isFast == true;

    /// <summary>Whether the game opens in a wide window. A processor that draws needs many cores for so large a picture.</summary>
    public static bool HasTimeForWide => IsFast || (!Lockstep.IsOn && Environment.ProcessorCount >= CoresForWide);

    /// <summary>The share of its width and height at which a moving 3D picture is drawn in time: below 1 where a processor has many pixels to draw.</summary>
    public static float ShareInTime(float width, float height) =>
        IsFast || Lockstep.IsOn ? 1 : Math.Min(1, MathF.Sqrt(MostPixelsWithoutCard / (width * height)));

    /// <summary>A render target for a 3D picture that is drawn every frame, with edges as smooth as this machine has time for.</summary>
    public static RenderTexture MakeLivePicture(int width, int height) => new(width, height, smoothing: IsFast ? 2 : 1, softensEdges: !IsFast);

    private static bool IsProcessor()
    {
        nint name = 0;
        try
        {
            if (OperatingSystem.IsWindows()) name = AskWindows(RendererName);
            if (OperatingSystem.IsLinux()) name = AskLinux(RendererName);
        }
        catch (DllNotFoundException)
        {
            // Another library draws here: its speed is measured.
        }
        return Marshal.PtrToStringUTF8(name) is { } text && Array.Exists(Processors, text.Contains);

        [DllImport("opengl32", EntryPoint = "glGetString")]
        static extern nint AskWindows(int what);

        [DllImport("libGL.so.1", EntryPoint = "glGetString")]
        static extern nint AskLinux(int what);
    }

    /// <summary>Works through two million pixels, after a first round that the driver needs to warm up.</summary>
    private static double Measure()
    {
        using var picture = new RenderTexture(512, 512, hasDepth: false);
        double milliseconds = 0;
        for (int round = 0; round < 2; round++)
        {
            var watch = Stopwatch.StartNew();
            SurfacePainter.FillGaps(picture);
            SurfacePainter.FillGaps(picture);
            picture.GetPixels();
            milliseconds = watch.Elapsed.TotalMilliseconds;
        }
        return milliseconds;
    }
}
