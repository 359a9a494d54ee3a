using Klavern.Engine;

namespace Klavern;

/// <summary>Marks what belongs to a featured event with that event's icon and a pulsing ring. An event without an icon gets a badge of its colour.</summary>
public sealed class LiveEventTag : Component
{
    private const double PauseSeconds = 0.3, GrowSeconds = 0.7;

    public Image TagImage = null!;
    public Text TagLabel = null!;
    public Image Effect = null!;

    private bool _isPulsing;

    public void Init(Texture? texture = null)
    {
        PulseEffect();
        if (texture != null)
        {
            SetIcon(texture);
            return;
        }
        TagImage.Color = ColorManager.GlobalLiveEventTagColor;
        TagLabel.Value = BkLoc.T("LIVE");
        foreach (var part in (Graphic[])[TagImage, TagLabel, Effect]) part.Node.SetActive(false);
    }

    /// <summary>Shows the badge of an event. One that is over, or whose icon does not come, changes nothing.</summary>
    public void LinkWithInterstitial(string offerId)
    {
        if (OfferManager.GetInterstitialOffer(offerId) is not { } offer) return;
        if (!string.IsNullOrEmpty(offer.IconImageUrlPath)) TextureDownloader.Instance.QueueDownload(offer.IconImageUrlPath, SetIcon, static () => { });
        else if (!string.IsNullOrEmpty(offer.HighlightColor)) ShowBadge(BkUtils.StringToColor(offer.HighlightColor));
    }

    private void ShowBadge(Color colour)
    {
        TagImage.Sprite = Assets.Load<Sprite>("live-badge");
        TagImage.Color = colour;
        foreach (var part in (Graphic[])[TagImage, TagLabel, Effect]) part.Node.SetActive(true);
    }

    public void SetIcon(Texture texture)
    {
        if (!IsAlive) return;
        TagImage.Sprite = new Sprite("LiveEventIcon", texture);
        TagImage.Color = Color.White;
        TagImage.Node.SetActive(true);
        TagLabel.Node.SetActive(false);
        Effect.Node.SetActive(true);
    }

    public void PulseEffect()
    {
        _isPulsing = true;
        Effect.Node.KillTweens();
        BkUtils.SetAlpha(Effect, 0);
        BkUtils.SetLocalScale(Effect.Node, 0);
        Effect.Node.ScaleTo(1, GrowSeconds).After(PauseSeconds).Ease(Ease.OutSine).OnEnd(PulseEffect);
    }

    protected override void OnFrame()
    {
        if (_isPulsing && Effect.Node.Active) BkUtils.SetAlpha(Effect, 1 - Effect.Node.LocalScale.X);
    }

    protected override void OnDisabled() => Effect.Node.KillTweens();
}
