using System.Globalization;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The commentary: what the race caller will say, and when: a word on the leader before every post, and the time at it.</summary>
public sealed class Commentary
{
    /// <summary>So many seconds before the leader reaches a post, the line on the way to it is spoken.</summary>
    internal const float FillerLeads = 6;

    private readonly Queue<(float Time, LocalizedString Line, bool IsAtPost)> _commentaryLines = [];

    public Commentary(RaceResult race)
    {
        string amount = UIUtils.VirtualCurrencyAmount(race.Race.Purse);
        var currency = UIUtils.VirtualCurrencyTypeKey(race.Race.Purse);
        OpeningLine = BkLoc.T(Wordings.Fresh("commentaryRaceStart"), new BkLocHash(
            "count", race.ResultsByHorse.Count.ToDigits(),
            "amount", amount,
            "type", LocalizationKey.HasText(currency) ? BkLoc.Spoken(currency, new BkLocHash("amount", amount)) : ""));
        GenerateCommentaryLines(race, RaceCommentator.Initialize(race));
    }

    /// <summary>The caller's first line, spoken while the gate is still shut.</summary>
    public LocalizedString OpeningLine { get; }

    /// <summary>Takes the next line of the commentary, once its time has passed. After a skip the lines still come one by one.</summary>
    /// <param name="isHurried">Leaves time to read: only the lines at the posts are spoken, which tell the order, the times and of the player's horse.</param>
    public LocalizedString? TakeLineDueAt(double playbackTime, bool isHurried = false)
    {
        if (!_commentaryLines.TryPeek(out var next) || playbackTime <= next.Time) return null;
        _commentaryLines.Dequeue();
        return isHurried && !next.IsAtPost ? null : next.Line;
    }

    private void GenerateCommentaryLines(RaceResult race, OrderedDictionary<int, FurlongDetails> standings)
    {
        var caller = new RaceCaller(race);
        foreach (var (furlong, post) in standings)
        {
            float time = post.LeaderHorse.TotalTime;
            var (onTheWay, atPost) = caller.Call(furlong, post);
            _commentaryLines.Enqueue((time - FillerLeads, onTheWay, IsAtPost: false));
            _commentaryLines.Enqueue((time, atPost, IsAtPost: true));
        }
        foreach (var (time, line, _) in _commentaryLines) Logger.Info(string.Create(CultureInfo.InvariantCulture, $"Commentary at {time:0.000}: \"{line}\""));
    }
}
