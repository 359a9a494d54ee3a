using System.Diagnostics.CodeAnalysis;

namespace Klavern;

/// <summary>Converts the server's lists to the game's own objects entry by entry, so that one broken entry costs only itself.</summary>
internal static class Entries
{
    public static List<TResult> BuildEach<TRecord, TResult>(this IEnumerable<TRecord>? records, string kind, Func<TRecord, TResult> build)
    {
        var built = new List<TResult>();
        foreach (var record in records ?? [])
            if (TryBuild(record, kind, build, out var result)) built.Add(result);
        return built;
    }

    public static bool TryBuild<TRecord, TResult>(TRecord record, string kind, Func<TRecord, TResult> build, [MaybeNullWhen(false)] out TResult result)
    {
        try
        {
            result = build(record);
            return true;
        }
        catch (Exception e)
        {
            Logger.Error($"Left out a {kind} that cannot be built: {e.Message}");
            result = default;
            return false;
        }
    }
}
