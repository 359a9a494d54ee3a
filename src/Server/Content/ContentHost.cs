using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>
/// Serves rule files, pictures and the few web pages. A rule file's address holds its hash, so it may be kept for ever; a request can only
/// name what was found at start, never a path.
/// </summary>
public sealed class ContentHost
{
    private const string InEnglish = "english.png";

    private readonly ConcurrentDictionary<string, (string MediaType, Func<byte[]> Read)> _files = new(StringComparer.Ordinal);
    private readonly Dictionary<string, (string Path, TaskCompletionSource Served)> _pages = [];
    private readonly PageTexts _pageTexts;

    public IReadOnlyList<ConfigurationFile> Configuration { get; }

    /// <summary>
    /// Finds all files below the content folder. A rule file's name is its type, optionally a part name, and its kind: "offermodule.store.json".
    /// </summary>
    public ContentHost(string contentFolder)
    {
        string configFolder = Path.Combine(contentFolder, "config");
        if (!Directory.Exists(configFolder)) throw new DirectoryNotFoundException($"There are no rule files at {configFolder}.");
        Configuration = [.. Directory.GetFiles(configFolder).Order(StringComparer.Ordinal)
            .Select(path => Offer(ConfigurationFile.Of(Path.GetFileName(path).Split('.')[0], Path.GetExtension(path), File.ReadAllBytes(path))))];

        _pageTexts = new PageTexts(Path.Combine(contentFolder, "texts"));
        string pages = Path.Combine(contentFolder, "pages");
        foreach (string path in Directory.Exists(pages) ? Directory.GetFiles(pages, "*.html") : [])
            _pages[Path.GetFileNameWithoutExtension(path)] = (path, new());

        string pictures = Path.Combine(contentFolder, "pictures");
        if (!Directory.Exists(pictures)) return;
        foreach (string path in Directory.GetFiles(pictures, "*.png", SearchOption.AllDirectories))
        {
            string address = "pictures/" + Path.GetRelativePath(pictures, path).Replace(Path.DirectorySeparatorChar, '/');
            _files[address] = ("image/png", () => File.ReadAllBytes(path));
        }
    }

    /// <summary>Makes a rule file available under its address.</summary>
    public ConfigurationFile Offer(ConfigurationFile file)
    {
        _files[file.Address] = (file.Address.EndsWith(".csv", StringComparison.Ordinal) ? "text/csv" : "application/json", () => file.Bytes);
        return file;
    }

    /// <summary>Whether the address leads to a picture, or to a folder with one for each language.</summary>
    public bool HasPicture(string address) => _files.ContainsKey(address) || _files.ContainsKey($"{address}/{InEnglish}");

    public Task PageServed(string name) => _pages.TryGetValue(name, out var page) ? page.Served.Task : Task.CompletedTask;

    public async Task ServePage(HttpContext context, string name)
    {
        if (!_pages.TryGetValue(name, out var page))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        context.Response.ContentType = "text/html; charset=utf-8";
        await context.Response.WriteAsync(_pageTexts.Fill(await File.ReadAllTextAsync(page.Path), context.Request.Query["language"]));
        await context.Response.CompleteAsync();
        page.Served.TrySetResult();
    }

    /// <summary>Answers a request for a rule file or a picture. Art that was not made in the language asked for comes in English.</summary>
    public async Task Serve(HttpContext context, string address)
    {
        if (!_files.TryGetValue(address, out var file) && !_files.TryGetValue(address[..(address.LastIndexOf('/') + 1)] + InEnglish, out file))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        byte[] bytes = file.Read();
        context.Response.ContentType = file.MediaType;
        context.Response.ContentLength = bytes.Length;
        context.Response.Headers.CacheControl = "public, max-age=31536000, immutable";
        await context.Response.Body.WriteAsync(bytes);
    }
}
