namespace Klavern.Server;

/// <summary>What a season's points and ranks are worth.</summary>
internal static class SeasonAwards
{
    private const uint AnyRank = 500000;

    public static List<Model.Online.ThresholdAward> Thresholds(uint season, RuleBook rules)
    {
        var studs = rules.Studs.BreedersByID.Values.Where(stud => stud.LetterGrade.TrimEnd('+', '-') == "A").ToArray();
        var right = new BreedingContractAward { HorseId = studs[season % studs.Length].Id, Count = 1 };
        return
        [
            new() { Threshold = 50, Reward = Cash("threshold_50", 500) },
            new() { Threshold = 600, Reward = Cash("threshold_600", 2500) },
            new() { Threshold = 1500, Reward = Of("threshold_1500", "season_award_ticket", "raceTicket", 1), IsTicket = true },
            new() { Threshold = 3500, Reward = Horseshoes("threshold_3500", 150) },
            new() { Threshold = 7000, Reward = Of("threshold_7000", "season_award_right", right.HorseId, 1, right) },
        ];
    }

    /// <summary>The awards for ranks, by the last rank that earns each.</summary>
    public static OrderedDictionary<uint, Gift> ByRank() => new()
    {
        [1] = Horseshoes("rank_1", 500),
        [3] = Horseshoes("rank_3", 300),
        [10] = Horseshoes("rank_10", 150),
        [50] = Horseshoes("rank_50", 75),
        [150] = Horseshoes("rank_150", 30),
        [AnyRank] = Cash("rank_any", 1000),
    };

    /// <summary>The award for that rank; null when the rank that was rewarded before has earned it, or a better one.</summary>
    public static Gift? ForRank(uint rank, uint? rewarded)
    {
        var (last, award) = ByRank().First(each => rank <= each.Key);
        return rewarded <= last ? null : award;
    }

    private static Gift Cash(string id, uint amount) => Of(id, "season_award_cash", "cash01", amount, SeasonOffers.Money(cash: amount));
    private static Gift Horseshoes(string id, uint amount) => Of(id, "season_award_horseshoes", "gold01", amount, SeasonOffers.Money(horseshoes: amount));

    private static Gift Of(string id, string title, string sprite, uint count, params Award[] awards) => new()
    {
        GlobalGiftID = id, Title = title, SpritePath = sprite, Count = (int)count,
        Description = id.StartsWith("rank", StringComparison.Ordinal) ? "season_award_for_rank" : "season_award_for_points",
        AwardEnvelopes = [.. awards.Select(award => new AwardEnvelope(award))],
    };
}
