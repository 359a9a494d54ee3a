using Klavern.Engine;

namespace Klavern;

/// <summary>Marks a button while there is news that this device has not shown; a press counts all of it as seen.</summary>
public sealed class NewsButton : Component
{
    /// <summary>Tells all news buttons in view that the news has been seen.</summary>
    private static BkEvent _onSeen = new();

    public Button Button = null!;
    public bool HideEntirelyIfNoNewNews;
    public Node AlertNotif = null!;

    private static IEnumerable<string> SeenPreferences => ConfigurationManager.NewsConfiguration.NewsItems.Select(item => "news_seen_" + item.ID);

    public static bool HasUnseenNews() => !SeenPreferences.All(Preferences.Has);

    public void Init()
    {
        bool hasUnseen = HasUnseenNews();
        AlertNotif.SetActive(hasUnseen);
        if (!hasUnseen && HideEntirelyIfNoNewNews) Button.Node.SetActive(false);
    }

    public void OnNewsButtonTapped()
    {
        foreach (string preference in SeenPreferences) Preferences.SetInt(preference, 1);
        Preferences.Save();
        _onSeen.Raise();
    }

    protected override void OnCreate()
    {
        Button.OnClick += OnNewsButtonTapped;
        _onSeen += Init;
        Init();
    }
}
