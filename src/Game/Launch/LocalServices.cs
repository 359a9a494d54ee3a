using System.Globalization;
using System.Security.Cryptography;
using Klavern.Engine;
using Klavern.PublisherSdk;
using Klavern.Server;

namespace Klavern;

/// <summary>Starts the servers of the game, on this machine and inside this process. Players need nothing else.</summary>
internal sealed class LocalServices
{
    private static readonly TimeSpan BrowserStart = TimeSpan.FromSeconds(4);

    private readonly string _publisherKey = NewKey(), _controlToken = NewKey(), _adKey = NewKey();
    private readonly PublisherSettings _publisher = new();
    private readonly DevelopmentSettingsText _development = new();
    private readonly string _dataFolder = DataFolder.PathOf("server");
    private Uri _address = new("http://127.0.0.1:0/");
    private LocalServer? _server;
    private Task _pageOnItsWay = Task.CompletedTask;

    public LocalServices(LaunchOptions options)
    {
        if (options.Seed is { } seed) _development.Set("seed", seed.ToDigits());
        foreach (var (name, value) in options.Settings)
            if (Change(name, value) is { } problem) throw new FormatException(problem);
    }

    /// <summary>Starts the server, always on the same port once one was found, so that the game finds it again after a pause.</summary>
    public void Start()
    {
        _server = LocalServer.Start(_dataFolder, new ServerSettings
        {
            ContentFolder = ContentFolder.Path,
            PublisherApiKey = _publisherKey,
            AdNoticeKey = _adKey,
            ControlToken = _controlToken,
            Development = _development.Read(),
            MachineClock = () => Lockstep.UtcNow,
            Hold = Lockstep.IsOn ? Lockstep.Hold : ServerSettings.HoldInRealTime,
        }, _address.Port);
        _address = _server.BaseAddress;
    }

    /// <inheritdoc cref="LocalServer.Welcome"/>
    public void Welcome(string deviceSecret, string lostKey) => _server!.Welcome(deviceSecret, lostKey);

    public void Stop()
    {
        _pageOnItsWay.Wait(BrowserStart);
        _server?.DisposeAsync().AsTask().Wait();
        _server = null;
    }

    /// <summary>Sets the addresses of all network services to the server on this machine. Before the game's first object is made.</summary>
    public void Connect()
    {
        string address = _address.GetLeftPart(UriPartial.Authority);
        Reachability.ConfiguredAddresses.Add(_address);
        RemoteEnvironmentManager.LocalAddress = _address.Authority;
        RemoteEnvironmentManager.OverrideEnvironment(RemoteEnvironmentManager.Local);
        BuildSettings.Current = BuildSettings.Current with
        {
            ProfanityService = address,
            SocialService = address + "/social",
            SocialKey = _publisherKey,
            IdentityKey = _publisherKey,
            StorePage = address + "/pages/store",
            SupportLink = address + "/pages/support",
            CommunityLink = OrOwnPage(BuildSettings.Current.CommunityLink, "community"),
            SocialLink = OrOwnPage(BuildSettings.Current.SocialLink, "social"),
            MagazineLink = OrOwnPage(BuildSettings.Current.MagazineLink, "magazine"),
            PrivacyPolicyLink = address + "/pages/privacy",
            TermsOfServiceLink = address + "/pages/terms",
        };
        ((VantorelSDKConfig.LoadFromResources() ?? new VantorelSDKConfig()) with
        {
            VtApiKey = _publisherKey,
            RegistrationEndpoint = address + "/publisher/register",
            StoreEndpoint = address + "/store/purchase",
            ServerTimeEndpoint = address + "/publisher/time",
            EventCollector = address + "/publisher",
            ReceiptCollector = address + "/publisher/receipts",
            PartnerHost = address,
            IronSourceAppKey = _adKey,
            LegalTextHost = address + "/publisher",
        }).Use();
        _publisher.Apply();

        string OrOwnPage(string link, string page) => link.Length > 0 ? link : $"{address}/pages/{page}";
    }

    /// <summary>
    /// Adds the player's language to links that lead to the server's own pages. When the game quits as it opens its store page, the server stays until the
    /// browser has loaded it.
    /// </summary>
    public void WatchLinks()
    {
        var desktop = Links.Desktop;
        Links.Desktop = address =>
        {
            bool isOwnPage = address.StartsWith($"{_address}pages/", StringComparison.Ordinal);
            bool isOpened = desktop(isOwnPage ? $"{address}?language={BkLoc.CurLanguage}" : address);
            if (isOpened && address == BuildSettings.Current.StorePage && _server != null) _pageOnItsWay = _server.PageServed("store");
            return isOpened;
        };
    }

    /// <summary>Changes a development setting of the game or its server, also while both run. Null when it is known and fits.</summary>
    public string? Change(string name, string value)
    {
        switch (name)
        {
            case "forcedBuilds": RemoteSettings.Set("androidForceUpdateVersions", value); return null;
            case "recommendedBuilds": RemoteSettings.Set("androidRecUpdateVersions", value); return null;
            case "deviceClockShift":
                if (!TimeSpan.TryParse(value, CultureInfo.InvariantCulture, out var shift)) return $"'{value}' is no time span";
                Clock.UtcNow = () => Lockstep.UtcNow + shift;
                return null;
            case "safeArea":
                if (value.Split(',') is not [var above, var below] || !uint.TryParse(above, out uint top) || !uint.TryParse(below, out uint bottom))
                    return $"'{value}' is no pair of insets such as 48,68";
                Canvas.SafeInsets = (top, bottom);
                return null;
            case "developer": BkUtilsApp.DeveloperFeatures = value == "true"; return null;
            case "firstScreen":
                SplashScreen.SkipsHub = value == "stable";
                return value is "stable" or "hub" ? null : $"'{value}' is neither stable nor hub";
            case "fakeFilms":
                BkAdManager.FakesFilms = value == "true";
                return Change("freeGifts", value);
            case "show": return Gallery.Show(value);
            case "language":
                if (!Enum.TryParse<BkLoc.Language>(value, out var language)) return $"'{value}' is no language";
                BkLoc.CurLanguage = language;
                return null;
            case "server" when value == "stopped": Stop(); return null;
            case "server" when value == "running": Start(); return null;
        }
        if (_publisher.TryChange(name, value)) return null;
        if (_development.Set(name, value) is { } problem) return problem;
        if (_server == null) return null;
        string? refusal = Send(_development.ToString());
        if (name == "ads") World.Find<LocalAdService>()?.Refresh();
        return refusal;
    }

    private string? Send(string settings)
    {
        using var client = LocalServer.NewClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(_server!.BaseAddress, "control/settings"));
        request.Content = new StringContent(settings);
        request.Headers.Add("x-control-token", _controlToken);
        using var answer = client.Send(request);
        return answer.IsSuccessStatusCode ? null : $"the server answers {(int)answer.StatusCode}";
    }

    private static string NewKey() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
}
