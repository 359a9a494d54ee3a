using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// Draws the world through its cameras: shadows first, then solid things grouped by shader and material, the sky,
/// and what can be seen through from back to front.
/// </summary>
public static class SceneRenderer
{
    internal static readonly List<Camera> Cameras = [];
    internal static readonly List<Renderer> Renderers = [];
    internal static readonly List<Lamp> Lamps = [];

    /// <summary>The lengths of the arrays in lighting.glsl.</summary>
    private const int MostLamps = 4;

    private static readonly List<DrawItem> Solid = [], SeeThrough = [], Casters = [];
    private static readonly Vector4[] LampPlaces = new Vector4[MostLamps], LampLights = new Vector4[MostLamps];

    private static ShadowMap? _shadows;
    private static long _pass;
    private static (int Calls, int Triangles) _counted;

    /// <summary>Pixels along one side of the shadow map.</summary>
    public static int ShadowMapSize
    {
        get => field > 0 ? field : GraphicsSpeed.IsFast ? 2048 : 1024;
        set;
    }

    /// <summary>Level of detail: below 1, things change to their coarser forms from nearer on, for slow machines.</summary>
    public static float Detail { get; set; } = 1;

    /// <summary>What the last drawn frame took: for benchmarks.</summary>
    public static (int Calls, int Triangles) LastFrame { get; private set; }

    /// <summary>The camera whose picture is being drawn.</summary>
    internal static Camera? Drawing { get; private set; }

    /// <summary>All enabled cameras. The window calls it before it draws the interface.</summary>
    public static void DrawCameras()
    {
        _counted = default;
        SteppedMotion.ShowWays();
        foreach (var camera in Cameras)
            if (camera.IsActiveAndEnabled && camera.Target != null && !IsCovered(camera)) DrawWhenDue(camera);
        SteppedMotion.ShowTruePlaces();
        LastFrame = _counted;
    }

    /// <summary>True when a later camera paints over all of its picture.</summary>
    private static bool IsCovered(Camera camera)
    {
        for (int i = Cameras.Count - 1; Cameras[i] != camera; i--)
            if (Cameras[i] is { IsActiveAndEnabled: true, Clear: not CameraClear.Nothing } later && later.Target == camera.Target) return true;
        return false;
    }

    /// <summary>A scene that cannot be drawn must not take the interface with it.</summary>
    private static void DrawWhenDue(Camera camera)
    {
        try { camera.DrawWhenDue(); }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"drawing through '{camera.Node}'");
            camera.Enabled = false;
            End();
        }
    }

    internal static void Draw(Camera camera)
    {
        if (!GameWindow.IsOpen) return;
        Rlgl.DrawRenderBatchActive();
        Drawing = camera;
        var atmosphere = camera.Atmosphere ?? Atmosphere.Current;
        var view = new CameraView(camera, atmosphere);
        Collect(view);

        bool hasShadows = DrawShadows(view);
        BeginTarget(camera);
        CollectLamps(view);
        view.Form = FormOf(view, hasShadows);

        _pass++;
        Rlgl.DisableColorBlend();
        Solid.Sort(static (a, b) => (a.Renderer.Order, a.SortKey, a.Distance).CompareTo((b.Renderer.Order, b.SortKey, b.Distance)));
        DrawItems(Solid, view);
        if (camera.Clear == CameraClear.Sky && atmosphere.Sky != null) DrawSky(view, atmosphere.Sky);
        if (SeeThrough.Count > 0)
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
            Rlgl.DisableDepthMask();
            SeeThrough.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
            DrawItems(SeeThrough, view);
            Rlgl.EnableDepthMask();
        }
        camera.Target?.TakeFromCamera();
        End();
    }

    private static void Collect(CameraView view)
    {
        Solid.Clear();
        SeeThrough.Clear();
        Casters.Clear();
        foreach (var renderer in Renderers)
        {
            if (!renderer.IsActiveAndEnabled || (renderer.Node.Layer & view.Camera.Layers) == 0) continue;
            if (renderer.DrawnMesh is not { } mesh) continue;
            var bounds = renderer.Bounds;
            float distance = Vector3.Distance(bounds.Center, view.Eye);
            bool isFramed = view.Frustum.Sees(bounds);
            if (renderer.Shadows != ShadowCasting.Off && distance - bounds.Radius < view.Atmosphere.ShadowDistance)
                Casters.Add(new DrawItem(renderer, mesh, 0, null, bounds, distance, isFramed));
            if (!isFramed || renderer.Shadows == ShadowCasting.Only || !IsSizeDrawn(renderer, view)) continue;
            renderer.PrepareToDraw();
            for (int part = 0; part < mesh.PartCount; part++)
            {
                var material = renderer.Materials.Count > 0 ? renderer.Materials[Math.Min(part, renderer.Materials.Count - 1)] : null;
                if (material == null) continue;
                (material.IsTransparent ? SeeThrough : Solid).Add(new DrawItem(renderer, mesh, part, material, bounds, distance, true));
            }
        }
    }

    private static bool IsSizeDrawn(Renderer renderer, CameraView view)
    {
        if (renderer.SmallestShare <= 0 && float.IsPositiveInfinity(renderer.LargestShare)) return true;
        float share = view.ShareOfHeight(renderer.Bounds) * Detail * view.Camera.Detail;
        return share >= renderer.SmallestShare && share < renderer.LargestShare;
    }

    /// <summary>Draws the shadow map. False when nothing in the picture throws a shadow.</summary>
    private static bool DrawShadows(CameraView view)
    {
        if (view.Atmosphere.ShadowDistance <= 0 || view.Atmosphere.SunLight is { R: <= 0, G: <= 0, B: <= 0 }) return false;
        var lit = ShadowedPlace(view);
        if (lit.Radius <= 0) return false;

        if (_shadows?.Size != ShadowMapSize)
        {
            _shadows?.Free();
            _shadows = new ShadowMap(ShadowMapSize);
        }
        _shadows.Aim(view.Atmosphere.SunDirection, lit);
        _shadows.Begin();
        _pass++;
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        var frustum = new Frustum(_shadows.SunView);
        foreach (var caster in Casters)
            if (frustum.Sees(caster.Bounds)) DrawDepth(caster, _shadows.SunView);
        return true;
    }

    /// <summary>
    /// The place that the shadow map covers: around the casters in view, the nearest to the middle of the picture first, as long as the map stays
    /// sharp.
    /// </summary>
    private static Ball ShadowedPlace(CameraView view)
    {
        Casters.Sort(static (a, b) => OffCentre(a).CompareTo(OffCentre(b)));
        var lit = default(Ball);
        foreach (var caster in Casters)
        {
            if (!caster.IsFramed || caster.Bounds.Radius >= view.Atmosphere.ShadowDistance / 2) continue;
            var wider = lit.With(caster.Bounds);
            if (wider.Radius <= view.Atmosphere.WidestShadows) lit = wider;
        }
        return lit;

        // What is nothing but a shadow gives way to all that can be seen.
        static float OffCentre(DrawItem item) => (item.Renderer.Shadows == ShadowCasting.Only ? 4 : 0)
            + (Vector3.Normalize(item.Bounds.Center - Drawing!.Node.Position) - Drawing.Node.Forward).Length();
    }

    private static void DrawDepth(DrawItem caster, Matrix4x4 sunView)
    {
        var program = Shaders.GetDepthOnly(caster.Renderer.Form);
        program.Use();
        if (program.PreparedForPass != _pass)
        {
            program.Set(program.ViewProjection, sunView);
            program.PreparedForPass = _pass;
        }
        caster.Renderer.Place(program);
        caster.Mesh.Bind();
        for (int part = 0; part < caster.Mesh.PartCount; part++) DrawPart(caster.Renderer, caster.Mesh, part);
    }

    private static void BeginTarget(Camera camera)
    {
        if (camera.Target?.CameraTarget is { } target)
        {
            Rlgl.EnableFramebuffer(target.Framebuffer);
            Rlgl.Viewport(0, 0, target.PixelWidth, target.PixelHeight);
        }
        else
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, (int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        }
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        if (camera.Clear == CameraClear.Nothing) return;
        var color = camera.Background;
        Color32 clear = new Color(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Rlgl.ClearColor(clear.R, clear.G, clear.B, clear.A);
        Rlgl.ClearScreenBuffers();
    }

    private static ShaderForm FormOf(CameraView view, bool hasShadows)
    {
        var form = ShaderForm.Plain;
        if (hasShadows) form |= ShaderForm.TakesShadows;
        if (hasShadows && view.Atmosphere.HasSoftShadows) form |= ShaderForm.SoftShadows;
        if (view.LampCount > 0) form |= ShaderForm.Lamps;
        return form;
    }

    private static void CollectLamps(CameraView view)
    {
        foreach (var lamp in Lamps)
        {
            if (view.LampCount == MostLamps || !lamp.IsActiveAndEnabled || !lamp.Lights(view.Camera)) continue;
            LampPlaces[view.LampCount] = lamp.Place;
            LampLights[view.LampCount++] = lamp.Light;
        }
    }

    private static void DrawItems(List<DrawItem> items, CameraView view)
    {
        ShaderProgram? program = null;
        Material? material = null;
        Mesh? mesh = null;
        Renderer? renderer = null;
        foreach (var item in items)
        {
            var form = item.Renderer.Form | view.Form;
            if (!item.Renderer.TakesShadows) form &= ~(ShaderForm.TakesShadows | ShaderForm.SoftShadows);
            var needed = Shaders.Get(item.Material!.Shader, form);
            if (needed != program)
            {
                program = needed;
                program.Use();
                if (program.PreparedForPass != _pass) Prepare(program, view);
                (material, renderer) = (null, null);
            }
            if (item.Material != material) MaterialInputs.Apply(material = item.Material, program, view.IsFlipped);
            if (item.Renderer != renderer) (renderer = item.Renderer).Place(program);
            if (item.Mesh != mesh) (mesh = item.Mesh).Bind();
            DrawPart(item.Renderer, item.Mesh, item.Part);
        }
    }

    private static void DrawPart(Renderer renderer, Mesh mesh, int part)
    {
        renderer.DrawPart(mesh, part);
        _counted = (_counted.Calls + 1, _counted.Triangles + mesh.TriangleCount / mesh.PartCount);
    }

    /// <summary>Sets the uniforms that all things in this picture share: camera, light, fog and shadow map.</summary>
    private static void Prepare(ShaderProgram program, CameraView view)
    {
        var air = view.Atmosphere;
        program.PreparedForPass = _pass;
        program.Set(program.ViewProjection, view.ViewProjection);
        program.Set(program.Locate("eye"), view.Eye);
        program.Set(program.Locate("viewEye"), view.Eye);
        program.Set(program.Locate("viewRight"), view.Camera.Node.Right);
        program.Set(program.Locate("viewUp"), view.Camera.Node.Up);
        program.Set(program.Locate("pixelSize"), view.PixelSize);
        program.Set(program.Locate("time"), (float)(Clock.Time % 10000));
        program.Set(program.Locate("isMirrored"), view.IsFlipped ? 1 : 0);
        program.Set(program.Locate("skyLight"), Rgb(air.SkyLight));
        program.Set(program.Locate("groundLight"), Rgb(air.GroundLight));
        program.Set(program.Locate("sunDirection"), air.SunDirection);
        program.Set(program.Locate("sunLight"), Rgb(air.SunLight));
        program.Set(program.Locate("fog"), new Vector4(Rgb(air.FogColor), air.FogDensity));
        program.Set(program.Locate("fogStart"), air.FogStart);
        program.Set(program.Locate("darkness"), air.Darkness);
        program.Set(program.Locate("breeze"), new Vector4(air.Breeze, (float)(Clock.Time % 10000)));
        program.Set(program.Locate("lampCount"), view.LampCount);
        program.Set(program.Locate("lampPlace"), LampPlaces);
        program.Set(program.Locate("lampLight"), LampLights);
        if (program.ShadowMap < 0 || _shadows == null) return;
        program.Set(program.Locate("sunView"), _shadows.SunView);
        MaterialInputs.BindTexture(program, program.ShadowMap, slot: 1, _shadows.Texture);
    }

    private static void DrawSky(CameraView view, Sky sky)
    {
        var program = Shaders.Get("Sky", ShaderForm.Plain);
        program.Use();
        Prepare(program, view);
        MaterialInputs.Apply(sky.Material, program, view.IsFlipped);
        program.Set(program.Model, Matrix4x4.CreateScale(view.Camera.FarPlane * 0.95f) * Matrix4x4.CreateTranslation(view.Eye));
        Sky.Dome.Bind();
        Sky.Dome.DrawPart(0);
    }

    /// <summary>Puts the state of the graphics library back to what 2D drawing expects.</summary>
    private static void End()
    {
        for (int slot = 5; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
}
