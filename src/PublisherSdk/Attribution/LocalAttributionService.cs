/*
 * Queues attribution events and sends them one at a time from a single routine, which Start
 * launches. No event leaves before a session reply has filled DeviceId, because each event's body
 * carries that id. The routine and the reply callbacks share DeviceId, _waiting and _setup.
 * TrackEvent only appends to the queue, so it works before Start too, and its events then wait
 * there.
 */
using System.Globalization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The attribution service's stand-in: tells the local server, whose settings say where the player came from.</summary>
public sealed class LocalAttributionService : Component, IAttributionService
{
    private const string AttributionPreference = "local.attribution", DeferredLinkPreference = "local.attribution.link";
    private const double BufferSeconds = 2, RetrySeconds = 30;

    private sealed record SessionReply(Attribution Attribution, string? DeferredLink);

    /// <summary>
    /// The id is made once, when the event is queued, so each repeat of a failed send carries the
    /// same id.
    /// </summary>
    private readonly Queue<(string Id, AttributionEvent Event)> _waiting = [];
    private AttributionSetup _setup = null!;

    public string DeviceId { get; private set; } = "";

    public void Start(AttributionSetup setup)
    {
        _setup = setup;
        StartRoutine(Deliver());
    }

    public void TrackEvent(AttributionEvent trackedEvent) => _waiting.Enqueue((Guid.NewGuid().ToString("N"), trackedEvent));
    public void GetAdvertisingId(Action<string> onKnown) => MainThread.Post(() => onKnown(VtDeviceInfo.Gaid));

    /// <summary>The session first, then the events in order; each is repeated until it has arrived.</summary>
    private IEnumerator<Wait?> Deliver()
    {
        while (true)
        {
            // Null means no answer yet, false a failure, true an arrival. The callback sets it and
            // the wait below watches it, so just one request is under way at a time.
            bool? hasArrived = null;
            if (DeviceId.Length == 0) SendSession(result => hasArrived = result);
            else SendEvent(result => hasArrived = result);
            yield return Wait.Until(() => hasArrived != null);

            // A failure waits 30 seconds and tries the same thing again. After a success with
            // events left, the next goes out without a pause. The 2 seconds of buffering apply
            // only when the queue had run empty: of three events tracked within that time, the
            // first starts the wait and all three then follow one after another.
            if (hasArrived == false) yield return Wait.RealSeconds(RetrySeconds);
            else if (_waiting.Count == 0)
            {
                yield return Wait.Until(() => _waiting.Count > 0);
                if (_setup.BuffersEvents) yield return Wait.RealSeconds(BufferSeconds);
            }
        }
    }

    private void SendSession(Action<bool> onDone) => PartnerCall.Post("/partners/attribution/session", new { install = VtDeviceInfo.InstallKey }, response =>
    {
        // A reply without an attribution, or with an empty Adid, counts as a failure as well, so
        // DeviceId stays empty and the next pass asks for a session again.
        if (PartnerCall.Read<SessionReply>(response) is not { Attribution.Adid: { Length: > 0 } id } reply)
        {
            onDone(false);
            _setup.OnSessionFailure(Failure(response));
            return;
        }
        DeviceId = id;
        onDone(true);
        if (IsNews(AttributionPreference, reply.Attribution.ToString())) _setup.OnAttributionChanged(reply.Attribution);
        if (reply.DeferredLink is { Length: > 0 } link && IsNews(DeferredLinkPreference, link)) _setup.OnDeferredDeeplink(link);
    });

    private void SendEvent(Action<bool> onDone)
    {
        // The event stays at the head until it has arrived; a failed one therefore holds back
        // those behind it and the order is kept.
        var (id, sent) = _waiting.Peek();
        var body = new
        {
            id, adid = DeviceId, environment = _setup.IsSandbox ? "sandbox" : "production", sent.Token, sent.Revenue, sent.Currency, sent.TransactionId,
            parameters = sent.Parameters.Select(parameter => $"{parameter.Key}={parameter.Value}"),
        };
        PartnerCall.Post("/partners/attribution/event", body, response =>
        {
            bool hasArrived = response is { IsSuccess: true };
            onDone(hasArrived);
            if (hasArrived) _waiting.Dequeue();
            else _setup.OnEventFailure(Failure(response) with { EventToken = sent.Token });
        });
    }

    private AttributionFailure Failure(HttpResponse? response) =>
        new(response?.ReasonPhrase ?? "No answer", Clock.UtcNow().ToString("O", CultureInfo.InvariantCulture), DeviceId, WillRetry: true, response?.Text);

    /// <summary>
    /// Compares with the text last stored under the preference and stores the new one before the
    /// caller reports it. An attribution is compared as the whole record's text, so a change in
    /// Campaign alone is news.
    /// </summary>
    private static bool IsNews(string preference, string text)
    {
        if (Preferences.GetText(preference) == text) return false;
        Preferences.SetText(preference, text);
        return true;
    }
}
