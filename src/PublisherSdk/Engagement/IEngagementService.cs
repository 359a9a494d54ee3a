namespace Klavern.PublisherSdk;

/// <summary>The engagement service, which sends players messages according to what they did.</summary>
public interface IEngagementService
{
    CRMMessageListener? MessageListener { get; set; }
    CRMButtonListener? ButtonListener { get; set; }
    PushNotificationListener? PushListener { get; set; }

    void Init(int appId, string apiKey, EngagementSetup setup);
    void NamedEvent(string name, TextMap? payload = null);
    void UserUpdate(TextMap properties);
    void CurrencyGiven(string currency, double amount);
    void Purchase(string? item, string currency, int cost, int quantity);
    void Iap(int quantity, string? productId, double price, string? currency, IReadOnlyDictionary<string, long> rewards);
    void IapGooglePlay(string? productId, double price, string? currency, IReadOnlyDictionary<string, long> rewards, string receipt, string signature);

    /// <summary>A value that the publisher can change without a new build; null when it has set none.</summary>
    string? ResourceAttribute(string resourceId, string attributeName);
}

public sealed record EngagementSetup
{
    public string? UserId { get; init; }
    public bool AbTestDetails { get; init; } = true;
    public bool Push { get; init; } = true;
    public string PushPermissionEvent { get; init; } = "pushnotifs.enable";
    public bool DownloadsAutomatically { get; init; }
    public bool Location { get; init; } = true;
    public bool LogsAdvertisingId { get; init; } = true;
    public bool LogsDeviceId { get; init; } = true;
    public required string PushSenderId { get; init; }
    public required string PushTitle { get; init; }
    public string? PushIcon { get; init; }
    public string? PushLargeIcon { get; init; }
    public int PushAccentColor { get; init; }
}
