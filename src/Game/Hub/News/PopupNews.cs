using Klavern.Engine;

namespace Klavern;

/// <summary>The popup with the game's news, and the invitation to the players' chat where there is one.</summary>
public sealed class PopupNews : UIPopupBase
{
    public Template TitleTemplate = null!;
    public Template BodyTextTemplate = null!;
    public Node ScrollParent = null!;
    public Node NoNews = null!;
    public Node CommunityButton = null!;

    public static void Open() => PopupLoader.LoadPopup(Popups.Popup_News);

    protected override void PopupStart()
    {
        var items = ConfigurationManager.NewsConfiguration.NewsItems;
        foreach (var item in items)
        {
            if (item.Title != null) TitleTemplate.Instantiate<ProTipRow>(ScrollParent).SetData(BkLoc.T(item.Title), Color.White);
            if (item.Body != null) BodyTextTemplate.Instantiate(ScrollParent).GetComponentInChildren<Text>()!.Value = BkLoc.T(item.Body);
        }
        NoNews.SetActive(items.Count == 0);
        CommunityButton.SetActive(BuildSettings.Current.CommunityLink.Length > 0);
    }

    public void OnDiscordJoinButtonPressed() => BkUtils.OpenUrl(BuildSettings.Current.CommunityLink);
}
