using Klavern.Online;

namespace Klavern;

/// <summary>The shares of a season's players that move up and down, each from 0 to 1.</summary>
public readonly record struct SeasonLines(float Promotion, float Demotion)
{
    /// <summary>Reads the lines from the ranks where they are known, else from the percentiles.</summary>
    public static SeasonLines Of(SeasonState season)
    {
        float ranked = season.MaxRank;
        return new SeasonLines(
            season.LastPromotedRank is { } last && ranked > 0 ? last / ranked : (100 - (season.PromotionPercentile ?? 100)) / 100,
            season.FirstDemotedRank is { } first && ranked > 0 ? (ranked - first + 1) / ranked : (season.DemotionPercentile ?? 0) / 100);
    }

    /// <param name="ranking">From 0 for the last place to 1 for the first.</param>
    public bool Promotes(float ranking) => ranking >= 1 - Promotion;

    public bool Demotes(float ranking) => ranking < Demotion;
}
