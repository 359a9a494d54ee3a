/*
 * Fetches every source at once and waits until each has answered, with a document or with null for
 * a failure. The answers meet in HandleRetrievedConfiguration, which collects the sections under a
 * lock and, on the last answer, merges them and calls back once. A failed source therefore leaves
 * its sections out but does not hold up the rest.
 */
using System.Text.Json.Nodes;
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Library;

/// <summary>Downloads several configuration documents and merges their sections. A section that two of them bring is trusted in neither.</summary>
public sealed class ConfigurationConsolidator
{
    private readonly EngineLogger _log = new(nameof(ConfigurationConsolidator));
    private readonly Lock _lock = new();
    private readonly IReadOnlySet<string> _sources;
    private readonly Action<Dictionary<string, JsonObject>>? _onComplete;
    /// <summary>
    /// Keeps the source beside each section so that a conflict can name where it came from.
    /// </summary>
    private readonly List<(string Source, string Key, JsonObject Section)> _retrieved = [];
    private int _requested, _completed;

    public ConfigurationConsolidator(IReadOnlySet<string> sources, Action<Dictionary<string, JsonObject>>? onComplete)
    {
        (_sources, _onComplete) = (sources, onComplete);
        // A null callback is only logged; the downloads still run and their result is dropped.
        if (onComplete == null) _log.Error("Registered a null callback with " + nameof(ConfigurationConsolidator));
    }

    /// <summary>
    /// The counters are set before the first download, since a malformed address is answered within
    /// the loop and must already find the full total.
    /// </summary>
    public void Consolidate()
    {
        (_requested, _completed) = (_sources.Count, 0);
        _retrieved.Clear();
        foreach (string source in _sources) Download(source);
    }

    /// <param name="document">Null when it could not be fetched.</param>
    public void HandleRetrievedConfiguration(string source, Dictionary<string, JsonObject>? document)
    {
        lock (_lock)
        {
            // The count goes up inside this argument, so deleting the log line would keep the
            // merge from being reached.
            _log.Debug($"Processing config download {++_completed} of {_requested}");
            foreach (var (key, section) in document ?? []) _retrieved.Add((source, key, section));
            // With three sources the first two answers return here and the third goes on to merge,
            // even if one of them was null.
            if (_completed < _requested) return;

            var merged = new Dictionary<string, JsonObject>();
            foreach (var entries in _retrieved.GroupBy(entry => entry.Key))
            {
                // Keys are unique within a document, so a count of two means two sources. Neither
                // section is merged, even if both are equal.
                if (entries.Count() == 1) merged[entries.Key] = entries.First().Section;
                else ReportConflict(entries.Key, entries.Select(entry => WebAddress.ForLog(entry.Source)));
            }
            _onComplete?.Invoke(merged);
        }
    }

    private void Download(string source)
    {
        try
        {
            WebApi.Get<Dictionary<string, JsonObject>>(source, document => HandleRetrievedConfiguration(source, document), (type, message) =>
            {
                _log.Error("Failed to download configuration from " + WebAddress.ForLog(source));
                _log.Error($"ErrorType: '{type} ErrorMessage: '{message}'");
                HandleRetrievedConfiguration(source, null);
            }, retries: 0);
        }
        catch (UriFormatException e)
        {
            // A malformed address throws instead of reaching the failure handler, so it is counted
            // as an answer here.
            _log.Error(e.Message);
            HandleRetrievedConfiguration(source, null);
        }
    }

    private void ReportConflict(string key, IEnumerable<string> sources)
    {
        string problem = $"Detected conflicting values for config {key} in {string.Join(", ", sources)}";
        _log.Error(problem);
        if (VantorelSDK.Instance.IsTestDevice) BkNativeUtils.Email("Invalid Swrve Data", problem);
    }
}
