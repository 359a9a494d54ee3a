namespace Klavern;

/// <summary>Turns what the server sent into the game's own things, so that one broken entry costs only itself.</summary>
internal static class Entries
{
    public static List<TResult> BuildEach<TRecord, TResult>(this IEnumerable<TRecord>? records, string kind, Func<TRecord, TResult> build)
    {
        var built = new List<TResult>();
        foreach (var record in records ?? [])
        {
            try { built.Add(build(record)); }
            catch (Exception e) { Logger.HandledException(e, $"Left out a {kind} that cannot be built"); }
        }
        return built;
    }
}
