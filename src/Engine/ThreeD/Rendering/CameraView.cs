using System.Numerics;

namespace Klavern.Engine;

/// <summary>One camera's picture while it is drawn.</summary>
internal sealed class CameraView
{
    public CameraView(Camera camera, Atmosphere atmosphere)
    {
        Camera = camera;
        Atmosphere = atmosphere;
        Eye = camera.Node.Position;
        var projection = camera.ProjectionFor(camera.Aspect);
        ViewProjection = camera.View * projection;
        Frustum = new Frustum(ViewProjection);
        float height = camera.Target?.CameraTarget?.PixelHeight ?? Canvas.Pixels.Y;
        PixelSize = camera.ParallelHeight > 0 ? 0 : 2 * MathF.Tan(camera.FieldOfView * MathF.PI / 360) / (height * camera.Lens.Magnification);
        // A left-handed view turns the winding of triangles over; a mirrored one turns it back.
        IsFlipped = !camera.IsMirrored;
    }

    public Camera Camera { get; }
    public Atmosphere Atmosphere { get; }
    public Vector3 Eye { get; }
    public Matrix4x4 ViewProjection { get; }
    public Frustum Frustum { get; }
    public bool IsFlipped { get; }

    /// <summary>What a pixel covers at a distance of 1.</summary>
    public float PixelSize { get; }

    public ShaderForm Form { get; set; }
    public int LampCount { get; set; }

    public float ShareOfHeight(Ball ball)
    {
        if (Camera.ParallelHeight > 0) return ball.Radius * 2 / Camera.ParallelHeight;
        float distance = MathF.Max(0.01f, Vector3.Distance(Eye, ball.Center));
        return ball.Radius / (distance * MathF.Tan(Camera.FieldOfView * MathF.PI / 360));
    }
}
