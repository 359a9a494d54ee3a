using Klavern.Engine;
using Klavern.Offers;

namespace Klavern.Tests;

public class FeaturedEventTests
{
    [Fact]
    public void APictureThatNeverComesLeavesNoSpinnerAndTheOldCardsGo()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var running = OfferManager.GetInterstitialOffers()[0];
        var broken = running with
        {
            BannerImageUrlPath = "pictures/none.png",
            DisplayCards = [running.DisplayCards![0] with { ImageUrl = "pictures/none.png", DeepLink = "https://example.org/discord" }],
        };
        var (list, banner) = (Show<OfferList>("OfferList"), Show<FeaturedEventBanner>("Banner"));
        banner.Initialize();
        list.SetData(running);
        list.SetData(broken);
        banner.SetData(broken);

        var card = Assert.Single(list.Node.GetComponentsInChildren<FeatureButton>(), each => each.Node.Active);
        Assert.True(card.Feature.LoadingPanel.Active);
        run.Until(() => banner.TitleText.Value == "Sunrise Festival");
        run.Until(() => !card.Feature.LoadingPanel.Active && !banner.LoadingPanel.Active);
        Assert.Equal((true, false), (card.MessageContainer.Active, card.ProgressBarContainer.Active));

        static T Show<T>(string layout) where T : Component =>
            Layouts.Instantiate("Prefabs/Components/LiveEvents/" + layout, UIManager.Instance.LayerPopup)!.GetComponent<T>()!;
    }
}
