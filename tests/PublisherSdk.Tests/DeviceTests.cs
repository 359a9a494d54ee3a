namespace Klavern.Tests;

public sealed class DeviceTests : SdkTest
{
    [Theory]
    [InlineData("vantorel://com.brackwell.klavernturf/goto?offer=a%20b&tab=x", false, "vantorel", "com.brackwell.klavernturf/goto", "offer:a%20b tab:x")]
    [InlineData("vantorel://Goto?a=1&a=2=3&&bare&", false, "vantorel", "Goto", "a:2 bare:")]
    [InlineData("nonsense", false, "nonsense", "", "")]
    [InlineData("https://x.example/?adj_deeplink=vantorel%3A%2F%2Fgoto%3Ftab%3Da+b&t=1", false, "vantorel", "goto", "tab:a b t:1")]
    [InlineData("https://x.example/?adj_deeplink=inner", true, "https", "x.example/", "adj_deeplink:inner")]
    public void ALinkIsTakenApartAsItIsWritten(string text, bool isDeferred, string scheme, string route, string props)
    {
        var link = new VtDeepLink(isDeferred, text);
        Assert.Equal((scheme, route, props), (link.Scheme, link.Route, string.Join(' ', link.Props.Select(prop => $"{prop.Key}:{prop.Value}"))));
    }

    [Fact]
    public void LinksOfOtherStartsWaitForTheSdkAndArriveOnce()
    {
        List<string> heard = [];
        VantorelSDK.OnDeeplinkData += heard.Add;
        LinkInbox.Leave("vantorel://early");
        Sdk.Node.AddComponent<LinkInbox>();
        Pass(1);
        Assert.Empty(heard);

        Start();
        LinkInbox.Leave("vantorel://late");
        Pass(2);
        Assert.Equal(["vantorel://early", "vantorel://late"], heard);
        Assert.Equal("late", VantorelSDK.PlayerProperties!.Custom["last_link_deep"]);
    }

    [Fact]
    public void AlertsQueueAboveAllThatComesLaterAndKeepTheirOwnHandlers()
    {
        List<string> answers = [];
        VantorelSDK.ShowNativeAlert("First", "", "Yes", "No", () => answers.Add("first yes"), () => answers.Add("first no"));
        VantorelSDK.ShowNativeAlert("Second", "", "Ok", () => answers.Add("second"));
        var gameLock = new Node("Lock", isInterface: true);
        gameLock.Rect!.Size = Canvas.Size;
        gameLock.AddComponent<Panel>();
        Pass(1);

        Assert.True(HitTest.IsReachable(World.Find("Negative")!));
        Assert.Equal("First", Assert.Single(World.FindAll<AlertView>()).Title.Value);
        Press("Negative");
        Press("Positive");
        Assert.Equal(["first no", "second"], answers);
        Assert.False(SystemLayer.HasView);
    }

    [Theory]
    [InlineData("Positive", NativeAndroidPermissionStatus.PERMISSION_GRANTED, false, false)]
    [InlineData("Negative", NativeAndroidPermissionStatus.PERMISSION_DENIED, false, true)]
    [InlineData("Neutral", NativeAndroidPermissionStatus.PERMISSION_DENIED, true, false)]
    public void OnlyAPlainNoIsAskedAgain(string button, NativeAndroidPermissionStatus status, bool neverAskAgain, bool isAskedAgain)
    {
        List<AndroidPermissionRequestResult> results = [];
        VantorelSDK.OnAndroidPermissionCallback += answers => results.AddRange(answers);
        VantorelSDK.RequestAndroidPermissions(AndroidPermissions.CAMERA);
        Pass(1);
        Press(button);
        Pass(1);
        Assert.Equal([new(AndroidPermissions.CAMERA, status, neverAskAgain)], results);

        VantorelSDK.RequestAndroidPermissions(AndroidPermissions.CAMERA);
        Pass(1);
        Assert.Equal(isAskedAgain, SystemLayer.HasView);
    }

    [Fact]
    public void AReminderShowsWhenDueUnlessItWasCancelledOrTheGameWasClosed()
    {
        VantorelSDK.ScheduleLocalNotification("Game", "missed", 5);
        VantorelSDK.ScheduleLocalNotification("Game", "due", 12);
        VantorelSDK.CancelLocalNotification(VantorelSDK.ScheduleLocalNotification("Game", "cancelled", 12));
        Preferences.Save();
        Now = Now.AddSeconds(10);
        NewProcess();
        VantorelSDK.ScheduleLocalNotification("Game", "past", 0);
        Pass(1);
        Assert.Empty(World.FindAll<NotificationBanner>());
        Pass(2);
        Assert.Equal("due", Assert.Single(World.FindAll<NotificationBanner>()).Message.Value);
        Pass(6);
        Assert.Empty(World.FindAll<NotificationBanner>());

        VantorelSDK.ScheduleLocalNotification("Game", "slept through", 20);
        Now = Now.AddHours(8); // the machine sleeps, and the player is back
        Pass(1);
        Assert.Empty(World.FindAll<NotificationBanner>());
    }

    [Fact]
    public void WithAnInvalidConfigurationThereIsNoSupport()
    {
        NewProcess(apiKey: "");
        Sdk.Initialize();
        Assert.Equal((false, false), (Sdk.PrepareCustomerSupport(), Sdk.ShowCustomerSupport()));
    }
}
