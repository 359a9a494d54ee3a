using Klavern.Scheduling;

namespace Klavern;

/// <summary>Finds words for a race, furlong by furlong, that are true of it, and does not forget the player's horse.</summary>
internal sealed class RaceCaller(RaceResult race)
{
    /// <summary>For so many furlongs at most nothing is heard of the player's horse.</summary>
    private const int LongestSilence = 3;
    private const int LastNearPlace = 3;

    /// <summary>Gaps in seconds: two horses as one, the first three close together, a leader on his own, a long field.</summary>
    private const float Level = 0.08f, Bunched = 0.2f, Clear = 0.5f, Strung = 1.4f;

    private readonly string _own = race.UserHorse?.Name ?? "";
    private FurlongDetails? _before;
    private int _bestPlace, _silence;

    private RaceConditions Conditions => race.Race.Conditions;

    /// <summary>The lines in the middle of the next furlong and at its post.</summary>
    public (LocalizedString OnTheWay, LocalizedString AtPost) Call(int furlong, FurlongDetails post)
    {
        var before = _before ?? post;
        var lines = furlong == Conditions.Distance
            ? (OnTheWayHome(before, post), Finish(post))
            : (OnTheWay(furlong, before, post), AtPost(furlong, before, post));
        _before = post;
        return lines;
    }

    private LocalizedString OnTheWay(int furlong, FurlongDetails before, FurlongDetails post) => OfTheLeader(post, IsLeadChanging(post)
        ? ["commentaryChallenge"]
        : ["commentaryFiller" + furlong.ToDigits(), .. OfTheRace(furlong), .. _before == null ? [] : OfTheField(before, post)]);

    private LocalizedString OnTheWayHome(FurlongDetails before, FurlongDetails post) => OfTheLeader(post,
        PlaceIn(post) > 1 && PlaceIn(post) <= PurseShares.PaidPlaces && PlaceIn(post) < PlaceIn(before) ? "commentaryFinalOwn"
        : IsLeadChanging(post) ? "commentaryFinalFurlong" : "commentaryFinalLeader");

    private LocalizedString Finish(FurlongDetails post) =>
        BkLoc.T("commentaryFinish", new BkLocHash("horse", (race.WinningHorse ?? post.LeaderHorse.TheHorse).Name));

    /// <summary>Where the player's horse makes up places, the line is about that. To win back a single lost place is no news.</summary>
    private LocalizedString AtPost(int furlong, FurlongDetails before, FurlongDetails post)
    {
        int place = PlaceIn(post), gain = PlaceIn(before) - place;
        bool isNews = gain > 1 || gain == 1 && place < _bestPlace;
        _bestPlace = _before == null ? place : Math.Min(place, _bestPlace);
        _silence = isNews || place == 1 ? 0 : _silence + 1;
        if (isNews) return OfOwn(post, place == 1 ? "commentaryOwnLeads" : "commentaryOwnGains");
        if (_silence >= LongestSilence && place > 0)
        {
            _silence = 0;
            return OfOwn(post, place <= LastNearPlace ? "commentaryOwnNear" : "commentaryOwnBack");
        }
        List<LocalizationKey> texts = ["commentaryFurlong" + furlong.ToDigits(), .. OfTheField(post, post)];
        if (post.SortedHorsesAtFurlong.Count > 2) texts.Add("commentaryOrder");
        return Say(post, texts, post.LeaderHorse.TheHorse.Name, NameAt(post, 1), ClockAt(post));
    }

    private IEnumerable<LocalizationKey> OfTheRace(int furlong)
    {
        yield return "commentaryRail";
        yield return furlong * 2 <= Conditions.Distance ? "commentaryEarly" : "commentaryLate";
        if (Conditions.Weather == WeatherConditions.RAINY) yield return "commentaryWet";
        if (Conditions.Time == TimeOfDay.NIGHT) yield return "commentaryDark";
    }

    /// <summary>What the gaps allow to say, from one post to the other. Out of the gate there are none yet.</summary>
    private static IEnumerable<LocalizationKey> OfTheField(FurlongDetails before, FurlongDetails post)
    {
        if (Holds(field => Gap(field, 1) <= Level)) yield return "commentaryDuel";
        if (Holds(field => Gap(field, 2) <= Bunched)) yield return "commentaryBunched";
        if (Holds(field => Gap(field, 1) >= Clear)) yield return "commentaryClear";
        if (Holds(field => Gap(field, field.SortedHorsesAtFurlong.Count - 1) >= Strung)) yield return "commentaryStrung";

        bool Holds(Predicate<FurlongDetails> isSo) => isSo(before) && isSo(post);
    }

    /// <summary>On the way the leader is called with his number, and his rival is the one that he takes the lead from, or else the second.</summary>
    private LocalizedString OfTheLeader(FurlongDetails post, params IEnumerable<LocalizationKey> texts)
    {
        var leader = post.LeaderHorse;
        string numbered = BkLoc.T("numberedHorse", new BkLocHash("horse", leader.TheHorse.Name, "number", leader.PostPosition.ToDigits()));
        return Say(post, texts, numbered, IsLeadChanging(post) ? LeaderOnTheWay(post).Name : NameAt(post, 1), RaceTexts.NameOf(Conditions.Time));
    }

    private LocalizedString OfOwn(FurlongDetails post, LocalizationKey text) => Say(post, [text], _own, "", ClockAt(post));

    private LocalizedString Say(FurlongDetails post, IEnumerable<LocalizationKey> texts, string horse, string rival, string time) =>
        BkLoc.T(Wordings.Fresh(texts), new BkLocHash(
            "horse", horse, "rival", rival, "third", NameAt(post, 2), "last", post.LastPlaceHorse.TheHorse.Name,
            "own", _own, "place", PlaceIn(post) is var place and > 0 ? RaceTexts.SpokenPlace((uint)place) : "",
            "time", time, "weather", RaceTexts.NameOf(Conditions.Weather), "surface", RaceTexts.NameOf(Conditions.Surface),
            "furlongs", Conditions.Distance!.Value.ToDigits(), "location", RaceTexts.NameOf(race.Race.Location)));

    /// <summary>Whether another horse leads at the post than when the line on the way to it is spoken. Out of the gate nobody leads yet.</summary>
    private bool IsLeadChanging(FurlongDetails post) => _before != null && LeaderOnTheWay(post) != post.LeaderHorse.TheHorse;

    private static Horse LeaderOnTheWay(FurlongDetails post) => post.LeaderAt(post.LeaderHorse.TotalTime - Commentary.FillerLeads).TheHorse;

    /// <summary>The place of the player's horse, 0 when it does not run.</summary>
    private int PlaceIn(FurlongDetails post) => post.SortedHorsesAtFurlong.FindIndex(runner => runner.TheHorse == race.UserHorse) + 1;

    private static string NameAt(FurlongDetails post, int index) => post.SortedHorsesAtFurlong.ElementAtOrDefault(index)?.TheHorse.Name ?? "";

    private static string ClockAt(FurlongDetails post) => UIUtils.GetRaceTimeString(post.LeaderHorse.TotalTime);

    /// <summary>The seconds between the leader and another runner; without one no comparison is true.</summary>
    private static float Gap(FurlongDetails post, int index) =>
        post.SortedHorsesAtFurlong.ElementAtOrDefault(index) is { } runner ? runner.TotalTime - post.LeaderHorse.TotalTime : float.NaN;
}
