namespace Klavern.PublisherSdk;

/// <summary>The attribution service, which knows which advertisement brought a player. Delivery and retries are its business.</summary>
public interface IAttributionService
{
    /// <summary>Empty until the service has given this device an id.</summary>
    string DeviceId { get; }

    void Start(AttributionSetup setup);
    void TrackEvent(AttributionEvent trackedEvent);
    void GetAdvertisingId(Action<string> onKnown);
}

/// <summary>The settings with which the attribution service starts.</summary>
/// <param name="BuffersEvents">Events go out every few seconds instead of at once.</param>
public sealed record AttributionSetup(string AppToken, bool IsSandbox, bool BuffersEvents)
{
    public required Action<AttributionFailure> OnSessionFailure { get; init; }
    public required Action<AttributionFailure> OnEventFailure { get; init; }
    public required Action<Attribution> OnAttributionChanged { get; init; }
    public required Action<string> OnDeferredDeeplink { get; init; }
}

public sealed record AttributionEvent(string Token)
{
    /// <summary>In order; a key may stand there twice.</summary>
    public List<KeyValuePair<string, string?>> Parameters { get; } = [];
    public double? Revenue { get; set; }
    public string? Currency { get; set; }
    public string? TransactionId { get; set; }

    public AttributionEvent Add(string key, string? value) => Add([new(key, value)]);

    public AttributionEvent Add(IEnumerable<KeyValuePair<string, string?>> parameters)
    {
        Parameters.AddRange(parameters);
        return this;
    }
}

public sealed record AttributionFailure(string? Message, string? Timestamp, string? Adid, bool WillRetry, string? JsonResponse, string? EventToken = null);
