using System.Diagnostics;

namespace Klavern.Engine;

/// <summary>
/// Tells machines with a real graphics card from those that draw on the processor. The first draw finer pictures and
/// shadows, which would cost the others half their frames.
/// </summary>
public static class GraphicsSpeed
{
    private const double SlowestMilliseconds = 6;
    private static bool? _isFast;

    /// <summary>Measured once, when first asked; a window must be open. A piloted game draws alike on every machine.</summary>
    public static bool IsFast => _isFast ??= !Lockstep.IsOn && Measure() < SlowestMilliseconds;

    /// <summary>Without measuring: false until somebody asked for <see cref="IsFast"/>.</summary>
    internal static bool IsKnownFast => _isFast == true;

    /// <summary>A render target for a 3D picture that is drawn every frame, with edges as smooth as this machine has time for.</summary>
    public static RenderTexture MakeLivePicture(int width, int height) => new(width, height, smoothing: IsFast ? 2 : 1, softensEdges: !IsFast);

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
