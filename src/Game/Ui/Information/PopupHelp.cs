using Klavern.Engine;

namespace Klavern;

/// <summary>The help popup: tips by subject, and links to where other players are.</summary>
public sealed class PopupHelp : UIPopupBase
{
    /// <summary>In the order in which a player comes to need them.</summary>
    private static readonly (LocalizationKey Title, int[] Tips)[] Categories =
    [
        ("RACING", [10, 11, 16, 4, 9, 20]),
        ("TRAINING", [12, 13, 14, 15, 5, 24, 2, 3]),
        ("BREEDING", [25, 1, 23, 6, 8, 22, 17, 18, 7]),
        ("VERSUS RACING", [19, 21]),
    ];

    public Template TemplateProTipHeader = null!;
    public Template TemplateProTipRow = null!;
    public Node ScrollParent = null!;
    public Color ColorOne = Color.White;
    public Color ColorTwo = Color.White;
    public Image ButtonFlair = null!;
    public Node CommunityButton = null!;
    public Node SocialButton = null!;
    public Node MagazineButton = null!;
    public Button DoneButton = null!;

    /// <summary>The button that Enter presses: not one that opens a browser.</summary>
    protected internal override Button DefaultButton => DoneButton;

    public static void Open() => PopupLoader.LoadPopup(Popups.Popup_Help);

    protected override void PopupStart()
    {
        foreach (var (title, tips) in Categories) PopulateCategory(BkLoc.T(title), tips);
        CommunityButton.SetActive(BuildSettings.Current.CommunityLink.Length > 0);
        SocialButton.SetActive(BuildSettings.Current.SocialLink.Length > 0);
        MagazineButton.SetActive(BuildSettings.Current.MagazineLink.Length > 0);
        if (CommunityButton.Active) DoFlashyTween();
    }

    private void PopulateCategory(string title, int[] tips)
    {
        TemplateProTipHeader.Instantiate<Text>(ScrollParent).Value = title;
        for (int i = 0; i < tips.Length; i++)
            TemplateProTipRow.Instantiate<ProTipRow>(ScrollParent).SetData(BkLoc.T("loading" + tips[i]), i % 2 == 0 ? ColorTwo : ColorOne);
    }

    /// <summary>A gleam runs over the button every few seconds.</summary>
    private void DoFlashyTween() => ButtonFlair.Gleam(-220, 220, delay: 2).OnEnd(DoFlashyTween);

    public void JoinDiscordButton() => BkUtils.OpenUrl(BuildSettings.Current.CommunityLink);
    public void ViewSocialProfile() => BkUtils.OpenUrl(BuildSettings.Current.SocialLink);
    public void ViewMagazine() => BkUtils.OpenUrl(BuildSettings.Current.MagazineLink);
}
