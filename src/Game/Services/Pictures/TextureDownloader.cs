using System.Globalization;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The download queue for pictures by web address. They are cached for the run, and on the device for 14 days. Everyone who asks for an address gets
/// the same texture: never change or free it. An address that begins with "pictures/" means the content host, wherever it is in this run.
/// </summary>
public sealed class TextureDownloader : BkSingleton<TextureDownloader>
{
    private const string Folder = "icons", OwnPictures = "pictures/";
    private const long LongestFile = 8 * 1024 * 1024;
    private const int LongestSide = 4096;

    /// <summary>64 MB of graphics memory: room for the store and the events together.</summary>
    private const int MostLoadedPixels = 12 * 1024 * 1024;

    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(14), Timeout = TimeSpan.FromSeconds(30);

    private readonly EngineLogger _log = new("TextureDownloader");
    private readonly Queue<Download> _queue = [];
    private readonly Dictionary<string, Texture> _cache = [];

    /// <summary>The pictures that may be in graphics memory, the one last asked for at the end.</summary>
    private readonly List<Texture> _loaded = [];
    private bool _isDownloading;

    private sealed record Download(string Url, Action<Texture> OnSuccess, Action OnFailure);

    public override void Init()
    {
        base.Init();
        string folder = DataFolder.PathOf(Folder);
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder))
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) is var age && age > Lifetime) TryOnDisk(() =>
            {
                File.Delete(file);
                _log.Info($"Texture cache file '{file}' was deleted; it was {age.TotalSeconds:0} seconds old");
            });
    }

    /// <summary>Tells a picture to download from the name of a sprite, where a text can be either.</summary>
    public static bool IsAddress(string? text) => IsOurs(text) || Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";

    public bool HasDownloaded(string url) => _cache.ContainsKey(KeyOf(url)) || File.Exists(GetPathForURL(url));

    /// <summary>
    /// Gives a picture, at once when it is known. Data that is no picture comes as one of 8 pixels' width; an address that gives nothing calls the failure
    /// handler, which must take away whatever waits for the picture.
    /// </summary>
    public void QueueDownload(string url, Action<Texture> onSuccess, Action onFailure)
    {
        _queue.Enqueue(new Download(url, onSuccess, onFailure));
        if (_queue.Count == 1) StartNext();
    }

    internal static string GetPathForURL(string url) => DataFolder.PathOf(Folder, KeyOf(url));

    private void StartNext()
    {
        while (!_isDownloading && _queue.TryDequeue(out var download))
        {
            if (FindKnown(download.Url) is { } known) Deliver(download, known);
            else Fetch(download);
        }
    }

    private Texture? FindKnown(string url)
    {
        string key = KeyOf(url);
        if (_cache.TryGetValue(key, out var texture)) return texture;
        string path = GetPathForURL(url);
        if (!File.Exists(path)) return null;
        _log.Info($"Loading cache texture file '{path}'");
        byte[] data = [];
        TryOnDisk(() => data = File.ReadAllBytes(path));
        texture = Decode(data);
        return IsPicture(texture) ? _cache[key] = texture : null;
    }

    /// <summary>Downloads a picture. Addresses come from other players, too: only the web, and nothing endless.</summary>
    private void Fetch(Download download)
    {
        if (!Uri.TryCreate(Resolve(download.Url), UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Fail(download, "not a web address");
            return;
        }
        _isDownloading = true;
        new HttpRequest(HttpMethod.Get, address)
        {
            LongestBody = LongestFile,
            Timeout = Timeout,
            OnCompleted = request =>
            {
                _isDownloading = false;
                if (request.Response is { IsSuccess: true } response) Deliver(download, Keep(download.Url, response.Body));
                else Fail(download, request.ErrorText ?? request.Response!.ReasonPhrase);
                StartNext();
            },
        }.Send();
    }

    private static bool IsOurs(string? url) => url?.StartsWith(OwnPictures, StringComparison.Ordinal) == true && !url.Contains("..", StringComparison.Ordinal);

    private static string Resolve(string url) => IsOurs(url)
        ? $"{RemoteEnvironmentManager.ServerScheme}://{RemoteEnvironmentManager.AssetServerAddress ?? RemoteEnvironmentManager.ServerAddress}/content/{url}"
        : url;

    /// <summary>Caches a picture. The game's own get no file on the device: it would outlive a change of the original.</summary>
    private Texture Keep(string url, byte[] data)
    {
        var texture = Decode(data);
        if (!IsPicture(texture)) return texture;
        _cache[KeyOf(url)] = texture;
        _log.Info($"Downloaded {WebAddress.ForLog(url)} as texture '{KeyOf(url)}'");
        if (!IsOurs(url)) TryOnDisk(() =>
        {
            DataFolder.Replace(GetPathForURL(url), texture.EncodePng());
            _log.Info($"Added {WebAddress.ForLog(url)} to cache at hash '{KeyOf(url)}'");
        });
        return texture;
    }

    /// <summary>Reads or writes a copy on the device. It only saves time: a full or locked disk stops nothing.</summary>
    private void TryOnDisk(Action work)
    {
        try { work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { _log.Warning("A picture's file cannot be used: " + e.Message); }
    }

    private static bool IsPicture(Texture texture) => texture.Width != Texture.PlaceholderSide;

    private static Texture Decode(byte[] data)
    {
        var texture = Texture.Decode(data, LongestSide);
        texture.Filter = TextureFilter.Trilinear;
        return texture;
    }

    private void Deliver(Download download, Texture texture)
    {
        MakeRoomFor(texture);
        try { download.OnSuccess(texture); }
        catch (Exception e)
        {
            _log.HandledException(e);
            Report(download.OnFailure);
        }
    }

    /// <summary>
    /// Unloads the pictures unused longest when a new one needs their graphics memory. They stay in the cache, and are decoded again when they are drawn.
    /// </summary>
    private void MakeRoomFor(Texture texture)
    {
        _loaded.Remove(texture);
        while (_loaded.Count > 0 && _loaded.Append(texture).Sum(picture => picture.Width * picture.Height) > MostLoadedPixels)
        {
            _loaded[0].Unload();
            _loaded.RemoveAt(0);
        }
        _loaded.Add(texture);
    }

    private void Fail(Download download, string error)
    {
        _log.Warning($"Failed to download texture from {WebAddress.ForLog(download.Url)} successfully: {error}");
        Report(download.OnFailure);
    }

    private void Report(Action onFailure)
    {
        try { onFailure(); }
        catch (Exception e) { _log.HandledException(e); }
    }

    /// <summary>A hash of the address. Unlike the text's own it is the same in every run, so that files are found again.</summary>
    private static string KeyOf(string url)
    {
        unchecked
        {
            int even = 5381, odd = 5381;
            for (int i = 0; i < url.Length; i += 2)
            {
                even = (even * 33) ^ url[i];
                if (i + 1 < url.Length) odd = (odd * 33) ^ url[i + 1];
            }
            return (even + odd * 1566083941).ToString(CultureInfo.InvariantCulture);
        }
    }
}
