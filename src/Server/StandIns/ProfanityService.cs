/*
 * Replaces each listed word in the query's "text" by as many stars as it has characters and
 * returns the result as JSON. The list is read once, when the service is made, so a changed file
 * counts only after a restart.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>The profanity filter: checks names word by word against a list; the letters of a listed word come back as stars.</summary>
public sealed partial class ProfanityService(string contentFolder)
{
    private readonly HashSet<string> _listed = Load(Path.Combine(contentFolder, "profanity.txt"));

    public Task Serve(HttpContext context)
    {
        string text = context.Request.Query["text"].ToString();
        var reply = new JsonObject
        {
            ["rsp"] = new JsonObject
            {
                ["@attributes"] = new JsonObject { ["stat"] = "ok" },
                ["text"] = Clean(text),
            },
        };
        context.Response.ContentType = "application/json";
        return context.Response.WriteAsync(reply.ToJsonString());
    }

    /// <summary>
    /// A word is an unbroken run of letters and digits and must match as a whole, so a listed word
    /// inside a longer one stays.
    /// </summary>
    public string Clean(string text) =>
        Words().Replace(text, word => _listed.Contains(word.Value) ? new string('*', word.Length) : word.Value);

    /// <summary>
    /// Without the file the list is empty and texts pass unchanged.
    /// </summary>
    private static HashSet<string> Load(string path) =>
        new(File.Exists(path) ? File.ReadAllLines(path).Where(line => line.Length > 0) : [], StringComparer.OrdinalIgnoreCase);

    [GeneratedRegex(@"[\p{L}\p{N}]+")]
    private static partial Regex Words();
}
