using System.Net;
using System.Net.Http.Json;
using System.Security.Cryptography;
using System.Text;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public sealed class AdTests : SdkTest
{
    private readonly List<string> _heard = [];
    private readonly SignedClient _player;

    public AdTests()
    {
        _player = Await(() => SignedClient.Connect(Address, key: Settings.PublisherApiKey));
        Await(() => _player.StartSession());
        VantorelSDK.OnRewardedVideoAdOpened += () => _heard.Add("opened");
        VantorelSDK.OnRewardedVideoAdStarted += () => _heard.Add("started");
        VantorelSDK.OnRewardedVideoAdEnded += () => _heard.Add("ended");
        VantorelSDK.OnRewardedVideoAdRewarded += placement => _heard.Add(placement.ToString());
        VantorelSDK.OnRewardedVideoAdClosed += () => _heard.Add("closed");
        VantorelSDK.OnRewardedVideoAdShowFailed += _ => _heard.Add("failed");
    }

    [Fact]
    public void AFilmPaysOnceWhenItIsWatchedToItsEndAndNotWhenClosedEarly()
    {
        StartAds();
        Sdk.SetPlayerID(_player.Credentials.IdentityId);
        Clock.TimeScale = 0;
        Watch(seconds: 3);
        Assert.Equal(["opened", "started", "closed"], _heard);

        _heard.Clear();
        Watch(seconds: 8);
        Assert.Equal(["opened", "started", "ended", "3 horseshoes from adoff", "closed"], _heard);
        Assert.Equal(["ad.willshow", "ad.didshow", "ad.wasclosed", "ad.willshow", "ad.didshow", "ad.wasrewarded", "ad.wasclosed"],
            Recorded("ad.").Select(NameOf));
        Assert.Equal([null, "results"], Recorded("ad.").Take(2).Select(record => (string?)record["ad_location"]));
        Until(() => Gifts().Count > 0);
        Assert.Equal(3u, Assert.IsType<VirtualCurrencyBundleAward>(Assert.Single(Assert.Single(Gifts()).Awards)).Horseshoes);
    }

    [Fact]
    public void AFilmWatchedWhileTheServerIsAwayPaysAtTheNextStart()
    {
        StartAds();
        StopServer();
        Watch(seconds: 8);
        NewProcess();
        StartServer();
        StartAds();
        Until(() => Gifts().Count == 1);
    }

    [Theory]
    [InlineData(AdSupply.None, false, false)]
    [InlineData(AdSupply.Capped, true, true)]
    [InlineData(AdSupply.Failing, true, false)]
    public void WithoutAFilmNothingOpens(AdSupply supply, bool isTried, bool isCapped)
    {
        Settings.Development = new DevelopmentSettings { Ads = supply };
        StartAds();
        Assert.Equal((isCapped, isTried), (Sdk.AdService.IsPlacementCapped("adoff"), Sdk.ShowRewardedVideoAd("adoff", "results")));
        Pass(1);
        Assert.Equal(isTried ? ["failed"] : [], _heard);
        Assert.False(SystemLayer.HasView);
    }

    [Fact]
    public void TheServerPaysSignedNoticesOnceEachAndFiveADay()
    {
        Assert.Equal(HttpStatusCode.Forbidden, Notify("forged", key: "guessed"));
        foreach (string id in (string[])["a", "a", "b", "c", "d", "e", "a"]) Assert.Equal(HttpStatusCode.OK, Notify(id));
        Assert.Equal(HttpStatusCode.TooManyRequests, Notify("f"));
        Assert.Equal(5, Gifts().Count);
        StartAds();
        Assert.True(Sdk.AdService.IsPlacementCapped("adoff"));

        Now = Now.AddDays(1);
        Assert.Equal((HttpStatusCode.OK, HttpStatusCode.OK), (Notify("a"), Notify("f")));
        Now = Now.AddDays(-1);
        Assert.Equal(6, Gifts().Count);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void GiftsWithoutAFilmAreForDevelopersAndFew(bool isOn, int gifts)
    {
        Settings.Development = new DevelopmentSettings { FreeGifts = isOn };
        for (int i = 0; i < 4; i++) Await(() => _player.Call(GameActions.AddGiftToInbox, new AddGiftToInboxRequest()));
        Assert.Equal(gifts, Gifts().Count);
    }

    private void StartAds()
    {
        Start(_player.Credentials.IdentityId);
        Until(() => Sdk.AdService.GetPlacementInfo("adoff") != null);
    }

    private void Watch(double seconds)
    {
        Assert.True(Sdk.ShowRewardedVideoAd("adoff", "results"));
        Pass(seconds);
        Press(World.Find("Done") != null ? "Done" : "CloseFilm");
    }

    private List<Gift> Gifts()
    {
        Await(() => _player.Call(GameActions.UpdateInbox, new UpdateInboxRequest()));
        return _player.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts.FindAll(gift => gift.Source!.Type == GiftSourceTypes.Adwatch);
    }

    private HttpStatusCode Notify(string eventId, string key = AdKey)
    {
        using var http = LocalServer.NewClient();
        string player = _player.Credentials.IdentityId;
        string signature =
            Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes($"{player}\nadoff\nhorseshoes\n{eventId}")));
        return Await(() => http.PostAsJsonAsync(new Uri(Address, "ads/reward"),
            new { player, placement = "adoff", rewardName = "horseshoes", eventId, signature })).StatusCode;
    }

    /// <summary>The engine wants one thread for the whole test.</summary>
    private static T Await<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}
