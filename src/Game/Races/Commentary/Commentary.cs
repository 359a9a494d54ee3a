using System.Globalization;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The commentary: what the race caller will say, and when: a word on the leader before every post, and the time at it.</summary>
public sealed class Commentary
{
    /// <summary>So many seconds before the leader reaches a post, the line on the way to it is spoken.</summary>
    internal const float FillerLeads = 6;

    private readonly OrderedDictionary<float, LocalizedString> _commentaryLines = [];
    private float _lastSpoken = float.MinValue;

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
    /// <param name="timeToRead">How much of the race a line has for itself. What comes sooner is left unsaid, but for the last word.</param>
    public LocalizedString? TakeLineDueAt(double playbackTime, double timeToRead = 0)
    {
        if (_commentaryLines.Count == 0) return null;
        var (time, line) = _commentaryLines.GetAt(0);
        if (playbackTime <= time) return null;
        _commentaryLines.RemoveAt(0);
        if (time < _lastSpoken + timeToRead && _commentaryLines.Count > 0) return null;
        _lastSpoken = time;
        return line;
    }

    private void GenerateCommentaryLines(RaceResult race, OrderedDictionary<int, FurlongDetails> standings)
    {
        var caller = new RaceCaller(race);
        foreach (var (furlong, post) in standings)
        {
            float time = post.LeaderHorse.TotalTime;
            (_commentaryLines[time - FillerLeads], _commentaryLines[time]) = caller.Call(furlong, post);
        }
        foreach (var (time, line) in _commentaryLines) Logger.Info(string.Create(CultureInfo.InvariantCulture, $"Commentary at {time:0.000}: \"{line}\""));
    }
}
