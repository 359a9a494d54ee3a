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

    }

    [Fact]
    public void ABannerThatTurnsOpensTheEventThatWasSeenWhenItWasPressed()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        var first = OfferManager.GetInterstitialOffers()[0];
        var banner = Show<FeaturedEventBanner>("Banner");
        banner.Initialize();
        banner.SetData(first);
        run.Pass(1);

        banner.SetData(first with { EventTitle = "quests" });
        run.Pass(0.1);
        banner.OnPressed();
        run.Pass(1);
        Assert.Equal("Quests", banner.TitleText.Value);
        Assert.Equal("Sunrise Festival", OpenedEvent());
        banner.OnPressed();
        Assert.Equal("Quests", OpenedEvent());

        string OpenedEvent()
        {
            PopupLoader.CloseAllPopups();
            banner.OnTapped();
            run.Pass(0.1);
            return World.Find<PopupFullScreenInfo>()!.PopupTitle.Value;
        }
    }

    private static T Show<T>(string layout) where T : Component =>
        Layouts.Instantiate("Prefabs/Components/LiveEvents/" + layout, UIManager.Instance.LayerPopup)!.GetComponent<T>()!;
}
