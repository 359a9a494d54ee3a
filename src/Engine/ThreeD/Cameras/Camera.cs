using System.Numerics;

namespace Klavern.Engine;

public enum CameraClear { Sky, Color, Nothing }

/// <summary>
/// A 3D camera. It looks along its node's forward axis and draws into its target every frame while it is enabled. Cameras with one target draw in
/// order of creation.
/// </summary>
public sealed class Camera : Component
{
    private RenderTexture? _target;
    private double _nextPicture;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 60;

    /// <summary>Enlarges the picture, whatever else sets the field of view. Levels of detail stay as they are.</summary>
    public float Magnification = 1;

    /// <summary>Where the point that it looks at lies in the picture: from the middle, in halves of the height, y up. Upright lines stay upright.</summary>
    public Vector2 LensShift;

    /// <summary>
    /// For cameras of the window's picture: beside a panel, the lens fits this frame into the free room, in place of
    /// <see cref="Magnification"/> and <see cref="LensShift"/>. The camera itself stays where it is.
    /// </summary>
    public CameraFrame? Frame;

    public float NearPlane = 0.3f;
    public float FarPlane = 1500;

    /// <summary>Only nodes on these layers are drawn.</summary>
    public RenderLayer Layers = RenderLayer.All;
    public CameraClear Clear = CameraClear.Sky;
    public Color Background = Color.Clear;

    /// <summary>Level of detail: above 1, things keep their finer forms when they are smaller in its picture.</summary>
    public float Detail = 1;

    /// <summary>Swaps left and right in the picture.</summary>
    public bool IsMirrored;

    /// <summary>An orthographic projection, if larger than 0: this many units fit between top and bottom.</summary>
    public float ParallelHeight;

    /// <summary>Enough for a picture in which little happens; 0 draws one every frame.</summary>
    public float PicturesPerSecond;

    /// <summary>The last one stays, whatever moves: for the moment before a cut.</summary>
    public bool KeepsPicture
    {
        get;
        set
        {
            if (value && !field && !GameWindow.IsWatched && Target != null) DrawOnce(); // the last one was never drawn
            field = value;
        }
    }

    /// <summary>Keeps the last picture for as long as nobody needs a new one: the interface above counts as at rest, too.</summary>
    public bool IsResting
    {
        get;
        set
        {
            if (field == value) return;
            if (value && !GameWindow.IsWatched && IsActiveAndEnabled && Target != null) DrawOnce();
            field = value;
            RefreshLiveness(_target);
        }
    }

    /// <summary>Its own light and air in place of the world's.</summary>
    public Atmosphere? Atmosphere;

    /// <summary>A premultiplied one, when the background can be seen through. Whoever made the texture frees it.</summary>
    public RenderTexture? Target
    {
        get => _target is { IsAlive: true } ? _target : null;
        set
        {
            var last = _target;
            _target = value;
            RefreshLiveness(last);
            RefreshLiveness(value);
        }
    }

    internal Matrix4x4 View => Projections.View(Node.Position, Node.Rotation);

    internal Matrix4x4 ProjectionFor(float aspect)
    {
        var projection = ParallelHeight > 0
            ? Projections.Orthographic(ParallelHeight * aspect, ParallelHeight, NearPlane, FarPlane)
            : Projections.Perspective(FieldOfView, aspect, NearPlane, FarPlane);
        var (magnification, shift) = Lens;
        projection *= Matrix4x4.CreateScale(magnification, magnification, 1) * Matrix4x4.CreateTranslation(shift.X / aspect, shift.Y, 0);
        return IsMirrored ? projection * Matrix4x4.CreateScale(-1, 1, 1) : projection;
    }

    internal (float Magnification, Vector2 Shift) Lens
    {
        get
        {
            if (Frame is not { } frame || Canvas.PanelShare <= 0) return (Magnification, LensShift);
            var (middle, width) = Canvas.FreeRoomInPicture;
            var lens = frame.FitInto(Target is { IsShownMirrored: true } ? -middle : middle, width);
            return (float.Lerp(Magnification, lens.Magnification, Canvas.PanelShare), Vector2.Lerp(LensShift, lens.Shift, Canvas.PanelShare));
        }
    }

    /// <summary>How deep in the picture a level ground first shows, at the lower edge. Whatever stands nearer to the camera is only in the way.</summary>
    public float DepthOfNearestGround(float height)
    {
        var (magnification, shift) = Lens;
        float down = (1 + shift.Y) / magnification * MathF.Tan(FieldOfView * MathF.PI / 360);
        float fall = -Vector3.Transform(new Vector3(0, -down, 1), Node.Rotation).Y;
        return fall > 0 ? (Node.Position.Y - height) / fall : FarPlane;
    }

    /// <summary>Draws one picture now, also while the camera is switched off; without a target, to the window.</summary>
    public void DrawOnce()
    {
        SceneRenderer.Draw(this);
        Canvas.Invalidate();
    }

    /// <summary>Width of the picture divided by its height.</summary>
    public float Aspect => Target is { } target ? (float)target.Width / target.Height : Canvas.Pixels.X / Canvas.Pixels.Y;

    protected override void OnCreate() => SceneRenderer.Cameras.Add(this);
    protected override void OnEnabled() => RefreshLiveness(_target);
    protected override void OnDisabled() => RefreshLiveness(_target);
    protected override void OnDestroyed() => SceneRenderer.Cameras.Remove(this);

    /// <summary>
    /// Tells the texture whether any camera draws into it. Cameras share one: one that is switched off must not stop the picture of the next.
    /// </summary>
    private void RefreshLiveness(RenderTexture? target)
    {
        _nextPicture = 0;
        if (target is not { IsAlive: true }) return;
        target.IsLive = SceneRenderer.Cameras.Exists(camera =>
            camera.IsActiveAndEnabled && camera._target == target && camera is { PicturesPerSecond: <= 0, IsResting: false });
    }

    /// <summary>Draws unless the last picture is still good.</summary>
    internal void DrawWhenDue()
    {
        if (KeepsPicture || IsResting) return;
        if (PicturesPerSecond <= 0)
        {
            SceneRenderer.Draw(this);
            return;
        }
        if (Clock.UnscaledTime < _nextPicture) return;
        _nextPicture = Clock.UnscaledTime + 1 / PicturesPerSecond;
        DrawOnce();
    }
}
