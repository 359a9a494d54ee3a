namespace Klavern;

/// <summary>A race as a mail: its conditions, then every runner's furlong times between commas, for a spreadsheet.</summary>
public static class RaceReportMail
{
    public static string Subject(RaceResult race) => $"{BkLoc.T("raceMailSubject", new BkLocHash("race", race.Race.Name))} | {BkDateTime.Now}";

    public static string Body(RaceResult race)
    {
        var conditions = race.Race.Conditions;
        string[] lines =
        [
            $"{race.Race.Name} | {RaceTexts.NameOf(race.Race.Location)}",
            RaceTexts.Distance(conditions),
            RaceTexts.NameOf(conditions.Direction),
            RaceTexts.NameOf(conditions.Weather),
            RaceTexts.NameOf(conditions.Surface),
            "",
            "",
            .. from entry in race.Results
               let times = entry.Result.FurlongTimes.Select(time => UIUtils.GetRaceTimeString((float)time, point: ".") + ",")
               select entry.Entrant.Horse.Name + "," + string.Concat(times),
        ];
        return string.Join('\n', lines) + "\n";
    }
}
