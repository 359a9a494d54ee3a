using System.Reflection;

namespace Klavern.Engine;

/// <summary>Keeps, for each frame callback, the components that override it, in order of creation.</summary>
internal static class Lifecycle
{
    private static readonly Dictionary<Type, Callbacks> Overridden = [];
    private static readonly List<(Component Component, long Frame)> FirstFrames = [];
    private static readonly List<Component> Frames = [], FixedSteps = [], LateFrames = [], Windows = [];

    [Flags]
    private enum Callbacks { None = 0, FirstFrame = 1, Frame = 2, FixedStep = 4, LateFrame = 8, Window = 16 }

    public static void Register(Component component)
    {
        var callbacks = CallbacksOf(component.GetType());
        component.AwaitsFirstFrame = callbacks.HasFlag(Callbacks.FirstFrame);
        if (component.AwaitsFirstFrame) FirstFrames.Add((component, Clock.FrameCount));
        if (callbacks.HasFlag(Callbacks.Frame)) Frames.Add(component);
        if (callbacks.HasFlag(Callbacks.FixedStep)) FixedSteps.Add(component);
        if (callbacks.HasFlag(Callbacks.LateFrame)) LateFrames.Add(component);
        if (callbacks.HasFlag(Callbacks.Window)) Windows.Add(component);
    }

    /// <summary>Calls what was created in an earlier frame; what rests on an inactive node waits.</summary>
    public static void RunFirstFrames()
    {
        int count = FirstFrames.Count;
        for (int i = 0; i < count; i++)
        {
            var (component, frame) = FirstFrames[i];
            if (frame < Clock.FrameCount && component.IsActiveAndEnabled) component.RunFirstFrame();
        }
        FirstFrames.RemoveAll(static entry => !entry.Component.AwaitsFirstFrame);
    }

    public static void RunFrames()
    {
        int count = Frames.Count;
        for (int i = 0; i < count; i++)
            if (Frames[i].TakesFrames) Frames[i].RunFrame();
    }

    public static void RunFixedSteps()
    {
        int count = FixedSteps.Count;
        for (int i = 0; i < count; i++)
            if (FixedSteps[i].TakesFrames) FixedSteps[i].RunFixedStep();
    }

    public static void RunLateFrames()
    {
        int count = LateFrames.Count;
        for (int i = 0; i < count; i++)
            if (LateFrames[i].TakesFrames) LateFrames[i].RunLateFrame();
    }

    public static void WindowFocusChanged(bool hasFocus)
    {
        foreach (var component in Windows.ToArray())
            if (component.IsActiveAndEnabled) component.RunWindowFocus(hasFocus);
    }

    public static void WindowPauseChanged(bool isPaused)
    {
        foreach (var component in Windows.ToArray())
            if (component.IsActiveAndEnabled) component.RunWindowPause(isPaused);
    }

    /// <summary>Between frames, so that no running loop over the lists is disturbed.</summary>
    public static void DropDead()
    {
        foreach (var list in (ReadOnlySpan<List<Component>>)[Frames, FixedSteps, LateFrames, Windows])
            list.RemoveAll(static component => !component.IsAlive);
        FirstFrames.RemoveAll(static entry => !entry.Component.IsAlive);
    }

    private static Callbacks CallbacksOf(Type type)
    {
        if (Overridden.TryGetValue(type, out var known)) return known;
        var found = Callbacks.None;
        if (Overrides(type, "OnFirstFrame")) found |= Callbacks.FirstFrame;
        if (Overrides(type, "OnFrame")) found |= Callbacks.Frame;
        if (Overrides(type, "OnFixedStep")) found |= Callbacks.FixedStep;
        if (Overrides(type, "OnLateFrame")) found |= Callbacks.LateFrame;
        if (Overrides(type, "OnWindowFocus") || Overrides(type, "OnWindowPause")) found |= Callbacks.Window;
        return Overridden[type] = found;
    }

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
}
