namespace Klavern.PublisherSdk;

/// <summary>The sponsor's film, card or list of offers. Each has a way out and one button of the sponsor's.</summary>
public sealed class SponsorView : SystemView
{
    private Action? _onClicked;

    internal static SponsorView Open(string layout, Action onClicked)
    {
        var view = SystemLayer.Open<SponsorView>("Prefabs/Publisher/Ads/" + layout);
        view._onClicked = onClicked;
        return view;
    }

    public void Follow() => _onClicked?.Invoke();
}
