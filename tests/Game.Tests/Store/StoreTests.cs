/*
 * Plays through the store as a player meets it: rows, banners, tabs, action packs and the icons
 * that fly to the wallet. Each test has its own GameRun, opens a popup, lets game time pass and
 * then reads the popup's nodes or the wallet. Services.Change alters what the services do while
 * the game runs, which is how lost replies and delays come about. Run.Pass lets a set time go by,
 * while run.Until waits for a condition, so the order of these calls decides which moment a check
 * sees.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Offers;
using static Klavern.DooberManager;

namespace Klavern.Tests;

public class StoreTests
{
    [Fact]
    public void ARowOfTheStoreIsNothingToTheOfferPopupBelow()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        ActionPurchaseInterventionPopup.Open();
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.actions);
        run.Pass(1);
        // The intervention popup is still open below. The tap must lead to the store's own
        // question and not start a purchase straight away.
        World.Find<InAppPurchasesPopup>()!.StoreItemParent.GetComponentInChildren<StoreItem>()!.OnTapped();
        Assert.Null(World.Find<ContactingStorePopup>());
        run.Until(() => GameRun.Offers("Confirm"));
    }

    [Fact]
    public void AnOfferThatEndsInViewIsNotAskedAbout()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
        run.Pass(1);
        // Expired a second ago, like an offer that runs out while its row is in view. It goes to
        // AttemptPurchase directly, because the point is what a late tap does.
        var ended = new DisplayOffer(OfferManager.GetStoreOffer("cash_1000")!) { ExpirationDate = BkDateTime.Now.SubtractSeconds(1) };
        World.Find<InAppPurchasesPopup>()!.AttemptPurchase(ended);
        run.Until(() => GameRun.Offers("OKAY"));
        Assert.False(GameRun.Offers("Confirm"));
    }

    [Fact]
    public void APlayerMeetsEveryKindOfRowBannerAndPack()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        // A check of the test data rather than of the store's code: the player's offers must
        // include every kind listed below, so that each layout can be met in the game.
        OfferTag[] tags = [OfferTag.premium, OfferTag.cash, OfferTag.actions, OfferTag.featured, OfferTag.versus];
        var rows = tags.SelectMany(OfferManager.GetStoreOffers).ToList();
        var banners = tags.SelectMany(OfferManager.GetBannerOffers)
            .Select(banner => (banner.DeepLink, Text: banner.DeepLinkButtonText, Offer: OfferManager.GetStoreOffer(banner.LinkedOfferId ?? ""))).ToList();
        var packs = OfferManager.GetGachaOffers();
        // Each key names a kind and each value tells whether some offer shows it. Rows with both a
        // cap and an expiry are split by the bundle tag into those shown in turn and those in one
        // line. Banners are matched as link, button text and linked offer, so three nulls are a
        // plain picture.
        Dictionary<string, bool> kinds = new()
        {
            ["old price in money"] = rows.Exists(row => row.StrikethroughIapProductId != null),
            ["old price in currency"] = rows.Exists(row => row.StrikethroughVcPrice.Horseshoes > 0),
            ["card row"] = rows.Exists(row => row.Tags.Contains("gacha_pack")),
            ["counted row"] = rows.Exists(row => row.Count > 0),
            ["two currencies"] = rows.Exists(row => row.Awards.ToList() is [VirtualCurrencyBundleAward { Cash: > 0, Actions: > 0 }]),
            ["cap alone"] = rows.Exists(row => row is { PurchaseCap: not null, ExpirationDate: null }),
            ["expiry alone"] = rows.Exists(row => row is { PurchaseCap: null, ExpirationDate: not null }),
            ["both in turn"] = rows.Exists(row => row is { PurchaseCap: not null, ExpirationDate: not null } && !row.Tags.Contains("bundle")),
            ["both in one line"] = rows.Exists(row => row is { PurchaseCap: not null, ExpirationDate: not null } && row.Tags.Contains("bundle")),
            ["three badges"] = rows.Exists(row => row.BestValue) && rows.Exists(row => row.GreatDeal) && rows.Exists(row => row.MostPopular),
            ["event row"] = rows.Exists(row => OfferManager.GetInterstitialOffer(row.LinkedInterstitialOfferId ?? "") != null),
            ["plain banner"] = banners.Exists(banner => banner is (null, null, null)),
            ["banner with a link"] = banners.Exists(banner => banner is (not null, null, null)),
            ["banner with its own button"] = banners.Exists(banner => banner is (not null, not null, null)),
            ["banner without a price"] = banners.Exists(banner => banner.Offer is { IapProductId: null }),
            ["banner with a price"] = banners.Exists(banner => banner.Offer is { IapProductId: not null, ExpirationDate: null }),
            ["banner that ends"] = banners.Exists(banner => banner.Offer is { IapProductId: not null, ExpirationDate: not null }),
            ["featured pack"] = packs.Exists(pack => pack.Tags.Contains("featured")),
            ["event pack"] = packs.Exists(pack => pack is { ExpirationDate: not null, LinkedInterstitialOfferId: not null }),
            ["pack without a painting"] = packs.Exists(pack => pack.ImageUrlPath == null),
            ["free pack"] = packs.Exists(pack => pack.IsFree),
            ["first price"] = packs.Exists(pack => pack.GetModifier(0)?.DiscountedPrice != null),
        };
        // Comparing the joined names with an empty text makes a failure list all missing kinds at
        // once.
        Assert.Equal("", string.Join(", ", kinds.Where(kind => !kind.Value).Select(kind => kind.Key)));
    }

    [Fact]
    public void AnOwnedPackIsUsedInsteadOfBought()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        // Bought directly and not through a popup, so the pack stays in the inventory unused.
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("action_full_recharge_1", _ => done(), failed)));
        // Noted after the purchase: unchanged horseshoes then prove that the row did not buy a
        // second pack.
        var (horseshoes, actions) = (User.Wallet.Horseshoes, User.Wallet.Actions);
        ActionPurchaseInterventionPopup.Open();
        run.Pass(1);
        var row = World.Find<StoreItem>()!;
        Assert.Equal(BkLoc.T("USE1LABEL").Text, row.ItemCost.Value);
        row.OnTapped();
        // The second tap comes before any time has passed and must count for nothing; the gain
        // stays at 48.
        row.OnTapped();
        run.Until(() => !PopupLoader.AnyPopupsShown);
        Assert.Equal((horseshoes, actions + 48), (User.Wallet.Horseshoes, User.Wallet.Actions));
    }

    /// <summary>The failure covers the rows, and its retry brings the pack: new rows could be pressed while that is being used.</summary>
    [Fact]
    public void TheRowsStayLockedWhenAPackComesWithASecondTry()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        ActionPurchaseInterventionPopup.Open();
        run.Pass(1);
        var row = World.Find<StoreItem>()!;
        run.Services.Change("answers.purchase.loseReply", "true");
        // The delay holds the game between owning the pack and having used it, the moment in which
        // new rows would be open to a press.
        run.Services.Change("answers.use-action-pack.delaySeconds", "1");
        row.OnTapped();
        run.Press("Confirm");
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Services.Change("answers.purchase.loseReply", "false");
        run.Press("TRYAGAIN");
        run.Until(() => User.Inventory.GetActionPacks().Count > 0);
        // The same object and not merely an equal row: rebuilt rows would have lost the lock.
        Assert.Same(row, World.Find<StoreItem>());
        run.Until(() => !PopupLoader.AnyPopupsShown);
    }

    [Fact]
    public void TheBreedingTabGreetsANewPlayerOnceAndLeavesNoLock()
    {
        using var run = new GameRun();
        run.Play();
        PopupLoader.LoadInAppPurchasesPopup("Currency");
        run.Pass(2);
        var store = World.Find<InAppPurchasesPopup>()!;
        // A second refresh must not greet the player again, so one tutorial is still all there is.
        store.RefreshActiveTabs();
        run.Pass(1);
        Assert.Single(World.FindAll<PopupTutorial>());
        Assert.True(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.AddBreedingHorses));
        // The store was opened on Currency, yet the greeting leaves a new player on the breeding
        // tab, with the input lock off.
        Assert.Equal((true, false), (store.BreedingTab.IsOn, UIManager.Instance.InputLockScreenAndOverlay.Active));
    }

    [Fact]
    public void TheLessonAboutTheFirstPackEndsWithItsTab()
    {
        using var run = new GameRun();
        run.Play();
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.breeding);
        // The lesson must have locked onto its target before the tab changes, or there would be
        // nothing to clean up.
        run.Until(() => UIManager.Instance.TutorialLock.Target != null);
        World.Find<InAppPurchasesPopup>()!.FeaturedTab.IsOn = true;
        run.Pass(1);
        Assert.Empty(World.FindAll<PopupTutorial>());
        // A target left behind would keep the lock on something in a tab that is no longer open.
        Assert.Null(UIManager.Instance.TutorialLock.Target);
    }

    [Fact]
    public void ABannerWhosePictureFailsIsLeftOutForTheVisit()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        // The path is changed before the store opens, so the first banner's download is bound to
        // fail.
        OfferManager.GetBannerOffers(OfferTag.premium)[0].ImageUrlPath = "pictures/banners/lost";
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
        run.Pass(0.1);
        var store = World.Find<InAppPurchasesPopup>()!;
        // The breeding banner takes the place of the one without a picture.
        run.Until(() => store.BannerOfferDisplay.Headline.Value == BkLoc.T("banner_breeding").Text);
        Assert.Single(run.TakeProblems(), problem => problem.Contains("Failed to download pictures/banners/lost"));

        store.RefreshActiveTabs();
        // Neither a refresh nor 16 seconds of showing banners may try the lost picture again;
        // TakeProblems above has already removed the first report.
        run.Pass(16);
        Assert.Equal(1, store.BannerOfferDisplay.BannerArt.Alpha);
        Assert.DoesNotContain(run.TakeProblems(), problem => problem.Contains("Failed to download"));
    }

    [Fact]
    public void ABannerStaysUnderTheMouse()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
        run.Pass(0.1);
        var banner = World.Find<InAppPurchasesPopup>()!.BannerOfferDisplay;
        // Waits until the banner is fully faded in, so that the headline noted next is the one in
        // view.
        run.Until(() => banner.ButtonObjCanvasGroup.Alpha == 1);
        string headline = banner.Headline.Value;
        Assert.Equal(OfferManager.GetStoreOffer("horseshoes_300")!.Title, headline);
        banner.Node.GetComponent<Button>()!.OnPointerDown(InputSystem.Pointer);
        // The pointer stays down all this time, so the headline must not move on.
        run.Pass(16);
        Assert.Equal(headline, banner.Headline.Value);
        banner.Node.GetComponent<Button>()!.OnPointerUp(InputSystem.Pointer);
        run.Pass(1);
        // The change after the release shows that the pointer held the banner, not that the
        // banners had stopped turning.
        run.Until(() => banner.Headline.Value != headline);
    }

    [Theory]
    [InlineData(true, 48)]
    [InlineData(false, 0)]
    public void OnlyATestDeviceGetsFreeActionPoints(bool isTestDevice, uint gain)
    {
        using var run = new GameRun("player=rich");
        run.Play();
        run.Services.Change("testDevice", isTestDevice ? "true" : "false");
        uint before = User.Wallet.Actions;
        // Ask returns whether the purchase succeeded, so the flag is also the expected answer:
        // other devices are refused and gain nothing.
        Assert.Equal(isTestDevice, run.Ask((done, failed) => Game.VCPurchase("test_actions", _ => done(), failed)));
        Assert.Equal(before + gain, User.Wallet.Actions);
    }

    [Fact]
    public void RewardsBurstByTheirSizeAndAllLandUnlessAPopupOpens()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        UIManager.Instance.LoadHUD();
        run.Pass(0.2);
        // The number of icons grows far more slowly than the amount: 1000 times the cash of the
        // 3-icon case makes 25.
        foreach (var (cash, icons) in ((int, int)[])[(99, 1), (100, 3), (1000, 6), (10_000, 15), (100_000, 25)])
            Assert.Equal(icons, DooberSpawner.CountFor(DOOBER_TYPE.CASH, cash));

        DooberManager.Instance.SpawnDoobers(new VirtualCurrencyBundle(12, 500, 0, 0), Vector3.Zero);
        // Two currencies burst at once, and their icons add up to nine.
        Assert.Equal(3 + 6, World.FindAll<Doober>().Count);
        run.Pass(6);
        Assert.Empty(World.FindAll<Doober>());

        DooberManager.Instance.SpawnDoobers(new VirtualCurrencyBundle(12, 500, 0, 0), Vector3.Zero);
        PopupLoader.LoadGenericPop("OKAY", "OKAY", new PopupButtonData("OKAY"));
        // No time passes between the popup and this check, so the icons must go at once and not
        // fly on above it.
        Assert.Empty(World.FindAll<Doober>());
    }
}
