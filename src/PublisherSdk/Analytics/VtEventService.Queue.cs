using Klavern.Engine;
using EventRecord = System.Collections.Generic.OrderedDictionary<string, object?>;

namespace Klavern.PublisherSdk;

/// <summary>
/// The queue. A record is pending until the server's time is known, then ready until the collector has confirmed its batch.
/// Both kinds are on the disk when the tracking call returns, so delivery is at least once.
/// </summary>
public sealed partial class VtEventService
{
    private const int RecordsBeforeFlush = 25, BytesBeforeFlush = 128_000, MostRecordsInBatch = 250, LongestBatch = 512_000;
    private const double FlushSeconds = 30;

    private readonly QueueFile _readyFile = new("ready.events"), _pendingFile = new("pending.events");
    private readonly List<string> _readyEvents = [];
    private readonly List<EventRecord> _pendingEvents = [];

    /// <summary>How many records at the front of the ready list are on their way.</summary>
    private int _inFlight;

    /// <summary>A write failed: the ready file lacks records that the list has.</summary>
    private bool _isReadyFileBehind;

    public bool HasBatchInFlight => _inFlight > 0;

    public int GetPendingEventsLeft() => _pendingEvents.Count;
    public int GetReadyEventsLeft() => _readyEvents.Count - _inFlight;
    public bool IsPendingEventsSent() => _pendingEvents.Count == 0 && _readyEvents.Count == 0;

    /// <summary>Sends one batch, unless one is on its way. One that fails goes again with the next.</summary>
    public Routine? Flush() => StartRoutine(SendBatch());

    private void LoadAllEvents()
    {
        _readyEvents.AddRange(_readyFile.Read());
        _pendingEvents.AddRange(_pendingFile.Read().Select(line => new EventRecord(VtUtils.ToGeneric(VtJson.ReadObject(line)))));
    }

    /// <summary>Queues a record. True when enough has gathered for a batch.</summary>
    private bool AddNewEvent(EventRecord record)
    {
        _pendingEvents.Add(record);
        if (!VtTimeKeeper.ServerTimeReady)
        {
            _pendingFile.Append([GetEventString(record)]);
            return false;
        }
        MakePendingEventsReady();
        if (GlobalEventData is not { } globalData) return false;
        int count = GetReadyEventsLeft();
        return count > RecordsBeforeFlush || _readyFile.Size + count * globalData.Length >= BytesBeforeFlush;
    }

    private void MakePendingEventsReady()
    {
        foreach (var record in _pendingEvents)
        {
            AddServerTime(record, "session_start_time_local", "session_start_time_server");
            AddServerTime(record, "event_time_local", "event_time_server");
        }
        var texts = _pendingEvents.ConvertAll(GetEventString);
        _pendingEvents.Clear();
        _readyEvents.AddRange(texts);
        _isReadyFileBehind = !(_isReadyFileBehind ? _readyFile.Replace(_readyEvents) : _readyFile.Append(texts));
        if (!_isReadyFileBehind) _pendingFile.Replace([]);
    }

    private static void AddServerTime(EventRecord record, string localKey, string serverKey)
    {
        if (long.TryParse(VtUtils.ToText(record.GetValueOrDefault(localKey)), System.Globalization.CultureInfo.InvariantCulture, out long local))
            record[serverKey] = VtTimeKeeper.LocalTimeToServerTimeInt64(local);
    }

    /// <summary>Sends batches at intervals of real time: a paused game goes on reporting.</summary>
    private IEnumerator<Wait?> FlushRegularly()
    {
        while (true)
        {
            yield return Wait.RealSeconds(FlushSeconds);
            Flush();
            yield return Wait.Until(() => !HasBatchInFlight);
        }
    }

    private IEnumerator<Wait?> SendBatch()
    {
        if (HasBatchInFlight || GlobalEventData is not { } globalData) yield break;
        int count = BatchLength(globalData.Length);
        var config = Sdk.AppConfig!;
        if (count == 0 || config.Post(FormattableString.Invariant($"{config.EventCollector}/{config.VtGameIdAbbr}/v{EventVersion}")) is not { } request)
            yield break;

        _inFlight = count;
        string batch = $"{{\"batch_data\":{globalData},\"events\":[{string.Join(',', _readyEvents.Take(count))}]}}";
        request.Headers.Add(("Content-Encoding", "gzip"));
        request.Body = VtGZipUtil.Compress(VtGZipUtil.EncodeString(batch));
        yield return request.Send();

        _inFlight = 0;
        if (request.Response?.Text.Contains("RecordId", StringComparison.Ordinal) != true)
        {
            VtLogger.LogWarning($"event flush fail\nerror: {request.ErrorText}\nresponse: {request.Response?.Text}");
            yield break;
        }
        _readyEvents.RemoveRange(0, count);
        _isReadyFileBehind = !_readyFile.Replace(_readyEvents);
    }

    /// <summary>The collector stores each record with a copy of the global data, and its limit counts them so.</summary>
    private int BatchLength(int globalDataLength)
    {
        int total = 0;
        return _readyEvents.Take(MostRecordsInBatch).TakeWhile(text => (total += text.Length + globalDataLength) <= LongestBatch).Count();
    }
}
