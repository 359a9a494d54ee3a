/*
 * Makes the records and keeps the session they belong to. A tracking call gathers its attributes,
 * ConstructBaseEvent stamps them with time and session, AddNewEvent queues the result, and a flush
 * follows when enough has gathered. OnCreate loads the stored records and opens a session, and
 * OnFirstFrame starts the regular sending. Focus changes are recorded too, and a long absence ends
 * one session and begins another.
 */
using System.Collections;
using Klavern.Engine;
using EventRecord = System.Collections.Generic.OrderedDictionary<string, object?>;

namespace Klavern.PublisherSdk;

/// <summary>The publisher's analytics recorder: keeps the session and makes one record of each occurrence. Main thread only.</summary>
public sealed partial class VtEventService : Component
{
    /// <summary>
    /// Goes into each record and also into the collector's address, so raising it changes both.
    /// </summary>
    private const uint EventVersion = 3;
    private const int LongestRecord = 64_000;
    private const double LongestAbsenceMilliseconds = 180_000;

    /// <summary>The collector takes it for the border between two records.</summary>
    private const string ForbiddenPair = "}{";

    /// <summary>
    /// NaN means that no loss of focus is waiting for its return.
    /// </summary>
    private double _sessionFocusOutTime = double.NaN;
    private string _currentSessionId = "";
    private long _currentSessionStartTime = -1;

    /// <summary>The session's start, moved on by every absence.</summary>
    private long _currentSessionStartTimeFocusedIn = -1;

    private static VantorelSDK Sdk => VantorelSDK.Instance;

    public string GetCurrentSessionId() => _currentSessionId;

    public void TrackEvent(string eventName, params (string Key, object? Value)[] attributes) => TrackEventWithCustom(eventName, null, attributes);

    /// <summary>Attributes without a value are left out; lists and maps are stored as their JSON text.</summary>
    public void TrackEventWithCustom(string eventName, CustomData? custom, params (string Key, object? Value)[] attributes)
    {
        var record = new EventRecord();
        // Zero and false are kept. Keys are put in small letters, so of two that differ only in
        // case the later one wins. A string is excluded from the list case because it is itself a
        // sequence of characters.
        foreach (var (key, value) in attributes)
            if (value is not (null or "")) record[key.ToLowerInvariant()] = value is IEnumerable and not string ? VtJson.Write(value) : value;
        if (custom != null) record["event_custom"] = VtJson.Write(custom);
        // The base fields are set last, so an attribute that shares a name with one of them, such
        // as session_id, is overwritten.
        if (AddNewEvent(ConstructBaseEvent(eventName, record))) Flush();
    }

    public void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus)
        {
            _sessionFocusOutTime = VtTimeKeeper.LocalEpochTime;
            TrackEvent("focus.out");
            Flush();
            return;
        }
        // A gain of focus without an earlier loss, as may happen at the start, records nothing.
        if (double.IsNaN(_sessionFocusOutTime)) return;
        double absence = VtTimeKeeper.LocalEpochTime - _sessionFocusOutTime;
        long wholeAbsence = (long)Math.Round(absence, MidpointRounding.ToEven);
        _sessionFocusOutTime = double.NaN;
        // Moving the start on takes the absence out of the focused time. After 60,000 ms with
        // 10,000 ms away, session_duration is 60,000 and session_duration_focused 50,000. It
        // happens before focus.in is tracked, so that record already has the right figure.
        _currentSessionStartTimeFocusedIn += wholeAbsence;
        TrackEvent("focus.in", ("focus_out_duration", wholeAbsence));
        // Exactly 180,000 ms still continues the session. A negative absence, when local time has
        // gone back, starts a new one just like a long absence. The focus.in record above still
        // belongs to the old session.
        if (absence is >= 0 and <= LongestAbsenceMilliseconds) return;
        VtTimeKeeper.ResetSync();
        BeginNewSession();
    }

    protected override void OnCreate()
    {
        // Loading must come first: session.start may empty the pending file, and stored records
        // not yet in memory would be lost with it.
        LoadAllEvents();
        BeginNewSession();
    }

    protected override void OnFirstFrame() => StartRoutine(FlushRegularly());
    protected override void OnWindowFocus(bool hasFocus) => OnApplicationFocus(hasFocus);

    /// <summary>
    /// The id and both start times must be set before session.start is tracked, because
    /// ConstructBaseEvent reads them.
    /// </summary>
    private void BeginNewSession()
    {
        _currentSessionId = NewId();
        _currentSessionStartTime = _currentSessionStartTimeFocusedIn = VtTimeKeeper.LocalEpochTimeInt64;
        TrackEvent("session.start", ("session_first_launch", VtLocalData.IsFirstLaunch), ("session_install_mode", NativeUtils.InstallMode));
    }

    /// <summary>
    /// Fills in and returns the same record that it is given, without a copy.
    /// </summary>
    private EventRecord ConstructBaseEvent(string eventName, EventRecord record)
    {
        long now = VtTimeKeeper.LocalEpochTimeInt64;
        record["event_version"] = EventVersion;
        record["event_id"] = NewId();
        record["event_name"] = eventName;
        record["event_time_local"] = now;
        record["session_id"] = _currentSessionId;
        record["session_start_time_local"] = _currentSessionStartTime;
        record["session_duration"] = now - _currentSessionStartTime;
        record["session_duration_focused"] = now - _currentSessionStartTimeFocusedIn;
        return record;
    }

    /// <summary>An error record takes the place of one that the collector could not take.</summary>
    private string GetEventString(EventRecord record)
    {
        string text = VtJson.Write(record);
        if (text.Length > LongestRecord) return ErrorText("EVENT_TOO_BIG", record);
        // The pair can only come from inside a text, such as "a}{b", since VtJson puts a comma
        // between objects in a list and does not escape braces.
        if (!text.Contains(ForbiddenPair, StringComparison.Ordinal)) return text;
        // The error record repeats the name, so the pair must go from it as well: "a}{b" becomes
        // "aERRORb".
        record["event_name"] = VtUtils.ToText(record.GetValueOrDefault("event_name"))?.Replace(ForbiddenPair, "ERROR");
        return ErrorText("EVENT_INVALID_CHARACTER_COMBO", record);
    }

    /// <summary>
    /// The new record gets its own id but takes over the times of the broken one, so it stands at
    /// the moment of the occurrence. A server time that is not yet known is skipped.
    /// </summary>
    private string ErrorText(string message, EventRecord broken)
    {
        var error = ConstructBaseEvent("error.tracking", new() { ["error_message"] = message, ["error_event_name"] = broken.GetValueOrDefault("event_name") });
        foreach (string key in (string[])["event_time_local", "event_time_server", "session_duration", "session_duration_focused"])
            if (broken.TryGetValue(key, out object? value)) error[key] = value;
        return VtJson.Write(error);
    }

    private static string NewId() => Guid.NewGuid().ToString("N");
}
