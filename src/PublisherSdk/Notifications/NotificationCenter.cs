using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// What a phone's system does with notifications: keeps them over restarts and shows each when it is due, as a banner, and on the
/// desktop while the player is in another window. What fell due while the game was closed or the machine asleep is dropped: the player is back.
/// </summary>
public sealed class NotificationCenter : Component
{
    private const string WaitingPreference = "system.notifications", LastIdPreference = "system.notifications.last";

    private sealed record Notification(int Id, string Title, string Message, DateTime Due);

    private static NotificationCenter? _instance;

    /// <summary>After so long without a frame the machine has slept.</summary>
    private static readonly TimeSpan Sleep = TimeSpan.FromMinutes(1);

    private List<Notification> _waiting = [];
    private bool _hasFocus = true;
    private DateTime _lastFrame = DateTime.MaxValue;

    public static NotificationCenter Instance
    {
        get
        {
            if (_instance is { IsAlive: true }) return _instance;
            var node = new Node(nameof(NotificationCenter));
            node.KeepAcrossScenes();
            return _instance = node.AddComponent<NotificationCenter>();
        }
    }

    /// <summary>Tests and the pilot replace what reaches the desktop.</summary>
    public static Action<string, string> Desktop { get; set; } = DesktopNotice.Show;

    /// <summary>The name of an asset; without it a banner has a bell and is silent.</summary>
    public string Icon { get; set; } = "";

    /// <inheritdoc cref="Icon"/>
    public string Sound { get; set; } = "";

    public int Schedule(string title, string message, int delaySeconds)
    {
        int id = Preferences.GetInt(LastIdPreference) + 1;
        Preferences.SetInt(LastIdPreference, id);
        if (delaySeconds > 0) Keep([.. _waiting, new(id, title, message, Clock.UtcNow().AddSeconds(delaySeconds))]);
        return id;
    }

    public void Cancel(int id) => Keep(_waiting.FindAll(notification => notification.Id != id));
    public void CancelAll() => Keep([]);

    public static void ClearShown()
    {
        foreach (var banner in World.FindAll<NotificationBanner>()) banner.Node.Destroy();
    }

    public void Show(string title, string message, Action? onTap = null)
    {
        NotificationBanner.Show(title, message, Assets.Load<Sprite>(Icon), onTap).Waits = () => !_hasFocus;
        if (Assets.Load<AudioClip>(Sound) is { } clip) (Node.GetComponent<AudioSource>() ?? Node.AddComponent<AudioSource>()).PlayOneShot(clip);
        if (!_hasFocus) Desktop(title, message);
    }

    protected override void OnCreate() =>
        _waiting = PartnerCall.Load<Notification>(WaitingPreference).FindAll(notification => notification.Due > Clock.UtcNow());
    protected override void OnWindowFocus(bool hasFocus) => _hasFocus = hasFocus;

    protected override void OnFrame()
    {
        var now = Clock.UtcNow();
        bool isPlayerBack = _hasFocus && now - _lastFrame > Sleep;
        _lastFrame = now;
        var due = _waiting.FindAll(notification => notification.Due <= now);
        if (due.MaxBy(notification => notification.Due) is not { } newest) return;
        Keep(_waiting.FindAll(notification => notification.Due > now));
        // After the machine's sleep only the newest has something to say.
        if (!isPlayerBack) Show(newest.Title, newest.Message);
    }

    private void Keep(List<Notification> waiting) => PartnerCall.Store(WaitingPreference, _waiting = waiting);
}
