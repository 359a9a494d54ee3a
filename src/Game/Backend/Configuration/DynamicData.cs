using System.Security.Cryptography;
using System.Text;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The cache of configuration files on the device. A refresh fetches those whose signature is new, all at once, and deletes those that the server no
/// longer names. What a failed refresh did fetch stays, so the next one asks for less.
/// </summary>
public static class DynamicData
{
    /// <summary>Joins the files of one type in the preference store; no file contains it.</summary>
    private const char Separator = '\u2021';
    private const int Retries = 3;

    private static readonly EngineLogger Log = new("DynamicData");
    private static readonly Dictionary<string, List<DataFile>> Files = [];

    /// <summary>Raised after each file that arrived.</summary>
    public static BkEvent<DownloadProgressTracker> OnRefreshProgress = new();

    public static void InitializeFromCache(string configurationType)
    {
        List<DataFile> files = [.. ReadData(configurationType).Select(bytes => new DataFile(GetSignature(bytes), bytes))];
        Files[configurationType] = files;
        foreach (var file in files) Log.Debug($"Initialized data for '{configurationType}' with {file.Bytes.Length:N0} bytes ({file.Signature}).");
        Log.Debug($"Initialized {files.Count} items for '{configurationType}'.");
    }

    /// <summary>The texts of a type's files, without the empty ones.</summary>
    public static List<string> GetData(string configurationType) =>
        [.. Files.GetValueOrDefault(configurationType, []).Where(file => file.Bytes.Length > 0).Select(file => Encoding.UTF8.GetString(file.Bytes))];

    public static void Refresh(NestedMap<string, ConfigurationSpecification> configSpecs, Uri dataRoot, Action? onSuccess, Action? onFailure)
    {
        List<ConfigurationSpecification> wanted = [.. configSpecs.Values.SelectMany(specs => specs).Where(IsMissing)];
        DeleteOutdated(configSpecs);
        if (wanted.Count == 0)
        {
            onSuccess?.Invoke();
            return;
        }
        new DataRefresh(wanted, onSuccess, onFailure).Start(dataRoot);
    }

    /// <summary>Whether the device has ever stored files of the type.</summary>
    public static bool CacheExists(string id) => Preferences.Has(GetCacheKey(id));

    internal static string GetCacheKey(string id) => $"DynamicData-{id}";

    internal static string GetSignature(byte[] data) => StringFormatter.ToLowerCaseHex(SHA1.HashData(data));

    /// <summary>Forgets what was read, as a new start does. For tests.</summary>
    internal static void Reset() => Files.Clear();

    private static bool IsMissing(ConfigurationSpecification spec) =>
        !Files.GetValueOrDefault(spec.Type, []).Exists(file => file.Signature == spec.Signature);

    private static void DeleteOutdated(NestedMap<string, ConfigurationSpecification> configSpecs)
    {
        foreach (var (type, files) in Files)
        {
            var named = configSpecs.GetValueOrDefault(type, []);
            if (files.RemoveAll(file => !named.Exists(spec => spec.Signature == file.Signature)) > 0) WriteData(type);
        }
    }

    private static void Keep(string type, DataFile file)
    {
        if (!Files.TryGetValue(type, out var files)) Files[type] = files = [];
        files.Add(file);
        WriteData(type);
    }

    private static List<byte[]> ReadData(string type) =>
        [.. Preferences.GetText(GetCacheKey(type)).Split(Separator).Select(Encoding.UTF8.GetBytes)];

    private static void WriteData(string type) =>
        Preferences.SetText(GetCacheKey(type), string.Join(Separator, Files[type].Select(file => Encoding.UTF8.GetString(file.Bytes))));

    private sealed record DataFile(string Signature, byte[] Bytes);

    /// <summary>One refresh: ends with its last file, or with its first failure.</summary>
    private sealed class DataRefresh(List<ConfigurationSpecification> wanted, Action? onSuccess, Action? onFailure)
    {
        private readonly DownloadProgressTracker _tracker = new();
        private int _outstanding = wanted.Count;
        private bool _hasFailed;

        public void Start(Uri dataRoot)
        {
            foreach (var spec in wanted)
            {
                try { Request(spec, new Uri(dataRoot, spec.Url)); }
                catch (Exception e)
                {
                    Log.Exception(e);
                    Fail();
                }
            }
        }

        private void Request(ConfigurationSpecification spec, Uri uri)
        {
            string address = uri.AbsoluteUri;
            Log.Debug($"Requesting data for '{spec.Type}' from {WebAddress.ForLog(spec.Url)} ({spec.Signature})");
            _tracker.SetProgress(address);
            WebApi.Get(address, (_, response) => Take(spec, address, response), (type, message) =>
            {
                Log.Error($"Failed to obtain '{spec.Type}' configuration from url: {WebAddress.ForLog(spec.Url)}");
                Log.Error($"ErrorType: '{type} ErrorMessage: '{message}'");
                Fail();
            }, Retries);
        }

        private void Take(ConfigurationSpecification spec, string address, HttpResponse response)
        {
            string signature = GetSignature(response.Body);
            if (signature != spec.Signature)
            {
                // An error page, or a damaged file: keeping it would break the session that reads it.
                Log.Error($"Signatures for '{spec.Type}' do not match.  Local {signature} vs Remote {spec.Signature}");
                Fail();
                return;
            }
            _tracker.SetProgress(address, response.WireLength, response.WireLength);
            OnRefreshProgress.Raise(_tracker);

            // An earlier refresh that failed may still have been waiting for the same file.
            if (IsMissing(spec)) Keep(spec.Type, new DataFile(signature, response.Body));
            Log.Debug($"Updated data for '{spec.Type}' with {response.Body.Length:N0} bytes from {WebAddress.ForLog(spec.Url)} ({signature})");
            if (--_outstanding == 0 && !_hasFailed) onSuccess?.Invoke();
        }

        private void Fail()
        {
            if (_hasFailed) return;
            _hasFailed = true;
            onFailure?.Invoke();
        }
    }
}
