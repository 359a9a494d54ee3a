using System.Text;

namespace Klavern;

/// <summary>Works out how the field of a decided race stands at every furlong post.</summary>
public static class RaceCommentator
{
    /// <summary>The order of the field at each furlong post, by the post's number from 1, for the race that was worked out last.</summary>
    public static OrderedDictionary<int, FurlongDetails> AllFurlongDetails { get; private set; } = [];

    public static OrderedDictionary<int, FurlongDetails> Initialize(RaceResult race) => GenerateCommentaryLines(race);

    public static OrderedDictionary<int, FurlongDetails> GenerateCommentaryLines(RaceResult race)
    {
        AllFurlongDetails = [];
        for (int furlong = 1; furlong <= race.Race.Conditions.Distance; furlong++)
        {
            AllFurlongDetails[furlong] = new FurlongDetails(SortedHorsesAtFurlong(race, furlong));
            Logger.Debug(Summary(furlong, AllFurlongDetails[furlong]));
        }
        return AllFurlongDetails;
    }

    public static List<FurlongDetails.HorseAndTime> SortedHorsesAtFurlong(RaceResult race, int furlong) =>
    [
        .. from entry in race.Results
           let times = entry.Result.FurlongTimes
           let total = (float)times[..furlong].Sum() // as the split clock adds them, or the caller would be a thousandth off
           orderby total
           select new FurlongDetails.HorseAndTime(entry.Entrant.Horse, entry.Entrant.PostPosition, total, (float)times[furlong - 1]),
    ];

    private static string Summary(int furlong, FurlongDetails post)
    {
        int runners = post.SortedHorsesAtFurlong.Count;
        List<string> lines = [$"Furlong {furlong.ToDigits()}:", "1) " + Timed(post.LeaderHorse)];
        if (runners > 1) lines.Add($"2) {Timed(post.SecondPlaceHorse)} - {post.LengthsBetweenFirstAndSecond} lengths away");
        if (runners > 2) lines.Add($"3) {Timed(post.ThirdPlaceHorse)} - {post.LengthsBetweenSecondAndThird} lengths away");
        return new StringBuilder().AppendJoin('\n', lines).Append("\nLast) ").Append(Timed(post.LastPlaceHorse)).Append('\n').ToString();

        static string Timed(FurlongDetails.HorseAndTime runner) => $"{runner.TheHorse.Name} ({UIUtils.GetRaceTimeString(runner.TotalTime, ".")})";
    }
}
