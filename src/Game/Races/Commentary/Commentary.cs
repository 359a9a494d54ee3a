using System.Globalization;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The commentary: what the race caller will say, and when: a word on the leader before every post, and the time at it.</summary>
public sealed class Commentary
{
    private const float FillerLeads = 6;

    private readonly OrderedDictionary<float, LocalizedString> _commentaryLines = [];

    public Commentary(RaceResult race)
    {
        string amount = UIUtils.VirtualCurrencyAmount(race.Race.Purse);
        var currency = UIUtils.VirtualCurrencyTypeKey(race.Race.Purse);
        OpeningLine = BkLoc.T("commentaryRaceStart", new BkLocHash(
            "count", race.ResultsByHorse.Count.ToDigits(),
            "amount", amount,
            "type", LocalizationKey.HasText(currency) ? BkLoc.T(currency, new BkLocHash("amount", amount)) : ""));
        GenerateCommentaryLines(race, RaceCommentator.Initialize(race));
    }

    /// <summary>The caller's first line, spoken while the gate is still shut.</summary>
    public LocalizedString OpeningLine { get; }

    /// <summary>Takes the next line of the commentary, once its time has passed. After a skip the lines still come one by one.</summary>
    public LocalizedString? TakeLineDueAt(double playbackTime)
    {
        if (_commentaryLines.Count == 0) return null;
        var (time, line) = _commentaryLines.GetAt(0);
        if (playbackTime <= time) return null;
        _commentaryLines.RemoveAt(0);
        return line;
    }

    private void GenerateCommentaryLines(RaceResult race, OrderedDictionary<int, FurlongDetails> standings)
    {
        foreach (var (furlong, post) in standings)
        {
            var leader = post.LeaderHorse;
            string numbered = BkLoc.T("numberedHorse", new BkLocHash("horse", leader.TheHorse.Name, "number", leader.PostPosition.ToDigits()));
            bool isLast = furlong == standings.Count;
            _commentaryLines[leader.TotalTime - FillerLeads] = isLast
                ? BkLoc.T("commentaryFinalFurlong", new BkLocHash("horse", numbered))
                : Filler(furlong, race.Race, numbered);
            _commentaryLines[leader.TotalTime] = isLast
                ? BkLoc.T("commentaryFinish", new BkLocHash("horse", (race.WinningHorse ?? leader.TheHorse).Name))
                : AtPost(furlong, leader);
        }
        foreach (var (time, line) in _commentaryLines) Logger.Info(string.Create(CultureInfo.InvariantCulture, $"Commentary at {time:0.000}: \"{line}\""));
    }

    private static LocalizedString AtPost(int furlong, FurlongDetails.HorseAndTime leader) =>
        BkLoc.T("commentaryFurlong" + furlong.ToDigits(), new BkLocHash("horse", leader.TheHorse.Name, "time", UIUtils.GetRaceTimeString(leader.TotalTime)));

    private static LocalizedString Filler(int furlong, RaceEvent race, string horse) => BkLoc.T("commentaryFiller" + furlong.ToDigits(), new BkLocHash(
        "surface", RaceTexts.NameOf(race.Conditions.Surface),
        "weather", RaceTexts.NameOf(race.Conditions.Weather),
        "time", RaceTexts.NameOf(race.Conditions.Time),
        "furlongs", race.Conditions.Distance!.Value.ToDigits(),
        "location", RaceTexts.NameOf(race.Location),
        "horse", horse));
}
