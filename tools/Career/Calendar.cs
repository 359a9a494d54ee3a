using System.Collections.Concurrent;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>The rules with the live events of each fortnight, read once for all players.</summary>
public sealed class Calendar(string contentFolder)
{
    private readonly ContentHost _content = new(contentFolder);
    private readonly ConcurrentDictionary<int, Lazy<RuleBook>> _rules = new();

    public RuleBook RulesAt(DateTime now) =>
        _rules.GetOrAdd(EventCalendar.PeriodAt(now), period => new(() => new RuleBook(EventCalendar.Dated(_content.Configuration, period)))).Value;
}
