using Klavern.Engine;

namespace Klavern;

/// <summary>Marks the button that it holds while there is news that this device has not shown; a press counts all of it as seen.</summary>
public sealed class NewsButton : Component
{
    public bool HideEntirelyIfNoNewNews;
    public Node AlertNotif = null!;

    private static IEnumerable<string> SeenPreferences => ConfigurationManager.NewsConfiguration.NewsItems.Select(item => "news_seen_" + item.ID);

    public static bool HasUnseenNews() => !SeenPreferences.All(Preferences.Has);

    public void Init()
    {
        bool hasUnseen = HasUnseenNews();
        AlertNotif.SetActive(hasUnseen);
        if (!hasUnseen && HideEntirelyIfNoNewNews) Node.SetActive(false);
    }

    public void OnNewsButtonTapped()
    {
        foreach (string preference in SeenPreferences) Preferences.SetInt(preference, 1);
        Preferences.Save();
        Init();
    }

    protected override void OnCreate()
    {
        if (Node.GetComponentInChildren<Button>() is { } button) button.OnClick += OnNewsButtonTapped;
        Init();
    }
}
