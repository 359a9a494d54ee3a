namespace Klavern.Engine;

/// <summary>F5 reads layouts, theme, icons and texts again; in a game that tools/watch plays, saving one of them does.</summary>
public sealed class ReloadKey : Component
{
    /// <summary>How long a file must rest before it is read: an editor saves in several steps.</summary>
    private const double SecondsUntilSaved = 0.2;

    private FileSystemWatcher? _edits;
    private DelayedCall? _reload;

    public static BkEvent OnReloaded { get; set; } = new();

    /// <summary>Works only where there are files to edit.</summary>
    protected override void OnCreate()
    {
        Enabled = ContentFolder.IsWorkingCopy;
        if (!Enabled || Environment.GetEnvironmentVariable("DOTNET_WATCH") != "1") return;
        _edits = new FileSystemWatcher(ContentFolder.Path) { IncludeSubdirectories = true };
        _edits.Changed += OnEdited;
        _edits.Created += OnEdited;
        _edits.Renamed += OnEdited;
        _edits.EnableRaisingEvents = true;
    }

    protected override void OnFrame()
    {
        if (Keys.WasPressed(Key.F5)) Reload();
    }

    protected override void OnDestroyed() => _edits?.Dispose();

    public static void Reload()
    {
        Assets.Refresh();
        Theme.Reload();
        OnReloaded.Raise();
    }

    private void OnEdited(object sender, FileSystemEventArgs edit) => MainThread.Post(() =>
    {
        _reload?.Cancel();
        _reload = CallAfterUnscaled(SecondsUntilSaved, Reload);
    });
}
