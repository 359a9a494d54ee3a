using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>A full-screen popup about an event or offer, with a card for each thing to know.</summary>
public sealed class PopupFullScreenInfo : UIPopupBase
{
    private const string OfferKey = "offer";
    private const double SecondsBetweenRows = 0.2;

    public Text PopupTitle = null!;
    public Node InfoRowMount = null!;
    public Template InfoRowTemplate = null!;
    public PictureFromWeb Background = null!;

    private readonly List<FullScreenInfoRow> _infoRows = [];

    public static void Open(InterstitialOffer? offer) =>
        PopupLoader.LoadPopup(Popups.PopupFullScreenInfo, offer == null ? null : new ScreenParams { [OfferKey] = offer });

    public void OpenAgain() => Open(GetScreenParam<InterstitialOffer>(OfferKey));

    protected override void PopupStart()
    {
        if (GetScreenParam<InterstitialOffer>(OfferKey) is not { } offer) return;
        PopupTitle.Value = BkLoc.T(offer.EventTitle);
        if (!string.IsNullOrEmpty(offer.FullScreenImageUrlPath)) Background.Load(offer.FullScreenImageUrlPath);
        Color backing = string.IsNullOrEmpty(offer.HighlightColor) ? ColorManager.GlobalLiveEventTagColor : BkUtils.StringToColor(offer.HighlightColor);
        foreach (var card in offer.DisplayCards ?? [])
        {
            var row = InfoRowTemplate.Instantiate<FullScreenInfoRow>(InfoRowMount);
            row.SetData(card, backing);
            _infoRows.Add(row);
        }
        // One marigold button, so that the eye knows where to begin.
        _infoRows.Find(row => row.InfoButton is { Active: true })?.InfoButton!.GetComponent<Panel>()!.Style = "primary";
        StartRoutine(AnimateRows());
    }

    /// <summary>Shows the cards one after the other. Each keeps its place while it waits for its turn.</summary>
    private IEnumerator<Wait?> AnimateRows()
    {
        foreach (var row in _infoRows) BkUtils.SetLocalScale(row.Node, 0);
        foreach (var row in _infoRows)
        {
            yield return Wait.Seconds(SecondsBetweenRows);
            BkUtils.SetLocalScale(row.Node, 1);
            BkUtils.PunchScale(row.Node);
            AudioManager.Instance?.PlayTickSound();
        }
    }
}
