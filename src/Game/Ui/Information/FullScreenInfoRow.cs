using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>A card of the full-screen popup: a picture, a headline, a few words and a link.</summary>
public sealed class FullScreenInfoRow : Component
{
    private const double TintSeconds = 0.5;

    public Graphic? ItemFrame;
    public Graphic? TitleBG;
    public Node? InfoButton;
    public Text Title = null!;
    public Text Message = null!;
    public PictureFromWeb Feature = null!;

    private string? _deepLink;

    public void SetData(InterstitialDisplayCard card, Color backing)
    {
        Title.Value = BkLoc.T(card.Title);
        Message.Value = BkLoc.T(card.Body);
        Feature.Node.SetActive(!string.IsNullOrEmpty(card.ImageUrl));
        if (!string.IsNullOrEmpty(card.ImageUrl)) Feature.Load(card.ImageUrl);
        InfoButton?.SetActive(card.DeepLink != null);
        _deepLink = card.DeepLink;
        TitleBG?.ColorTo(backing, TintSeconds);
        ItemFrame?.ColorTo(backing, TintSeconds);
    }

    public void OnDeepLinkTapped()
    {
        if (!string.IsNullOrEmpty(_deepLink)) BkUtils.OpenUrl(_deepLink);
    }
}
