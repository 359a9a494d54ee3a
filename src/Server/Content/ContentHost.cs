using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>
/// Serves rule files and pictures. A rule file's address holds its hash, so it may be kept for ever; a request can only
/// name what was found at start, never a path.
/// </summary>
public sealed class ContentHost
{
    private readonly ConcurrentDictionary<string, (string MediaType, Func<byte[]> Read)> _files = new(StringComparer.Ordinal);

    public IReadOnlyList<ConfigurationFile> Configuration { get; }

    /// <summary>A rule file's name is its type, optionally a part name, and its kind: "offermodule.store.json".</summary>
    public ContentHost(string contentFolder)
    {
        string configFolder = Path.Combine(contentFolder, "config");
        if (!Directory.Exists(configFolder)) throw new DirectoryNotFoundException($"There are no rule files at {configFolder}.");
        Configuration = [.. Directory.GetFiles(configFolder).Order(StringComparer.Ordinal)
            .Select(path => Offer(ConfigurationFile.Of(Path.GetFileName(path).Split('.')[0], Path.GetExtension(path), File.ReadAllBytes(path))))];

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

    public async Task Serve(HttpContext context, string address)
    {
        if (!_files.TryGetValue(address, out var file))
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
