namespace Klavern.Engine;

/// <summary>Hot reload: F5 reads layouts, theme and texts from their files again. Whoever shows a view builds it anew.</summary>
public sealed class ReloadKey : Component
{
    public static BkEvent OnReloaded { get; set; } = new();

    /// <summary>Only where there are files to edit.</summary>
    protected override void OnCreate() => Enabled = ContentFolder.IsWorkingCopy;

    protected override void OnFrame()
    {
        if (Keys.WasPressed(Key.F5)) Reload();
    }

    public static void Reload()
    {
        Assets.Refresh();
        Theme.Reload();
        OnReloaded.Raise();
    }
}
