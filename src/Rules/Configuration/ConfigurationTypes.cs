/*
 * Gives the names by which kinds of configuration are told apart, as constants so that they can
 * serve in switch cases and attributes. The values are what counts outside the code, so a member
 * can be renamed freely but its text cannot. They are all in lower case, which matters because
 * ConfigurationCacheKey lowers its type: a constant with a capital would no longer equal the Type
 * of its own key.
 */
namespace Klavern.Configuration;

/// <summary>The kinds of configuration files, as the server names them.</summary>
public static class ConfigurationTypes
{
    /// <summary>
    /// The text is "default", not the member's name.
    /// </summary>
    public const string Master = "default";
    public const string Meta = "meta";
    public const string ScheduleModule = "schedulemodule";
    public const string OfferModule = "offermodule";
    public const string Runtime = "runtime";
    /// <summary>
    /// The plain "breeding" is the client's; the server's carries a prefix.
    /// </summary>
    public const string ClientBreeding = "breeding";
    public const string ServerBreeding = "serverbreeding";
    public const string Bloodline = "bloodline";
    public const string Food = "food";
    public const string DailyBonus = "dailybonus";
    public const string Training = "training";
    public const string TrainingBoosts = "trainingboosts";
    public const string RaceTuning = "racetuning";
    public const string Gacha = "gacha";
    public const string Localization = "localization";
    public const string News = "news";
    public const string DailyQuests = "dailyquests";
    public const string WeeklyQuests = "weeklyquests";
    public const string MonthlyQuests = "monthlyquests";
    public const string DynamicQuests = "dynamicquests";
    public const string Achievements = "achievements";
    public const string SeasonQuests = "seasonquests";
    public const string SeriesQuests = "seriesquests";
    public const string ScheduleParams = "scheduleparams";
    public const string OnlineSchedule = "onlineschedule";
    public const string ThresholdRewards = "thresholdrewards";
    public const string RankRewards = "rankrewards";
    public const string SeasonRaceTuning = "seasonracetuning";
    public const string SeasonOffersTemplate = "seasonofferstemplate";
    public const string SeasonOffersModule = "seasonoffersmodule";
    public const string DailyOffersTemplate = "dailyofferstemplate";
    public const string DailyOffersMasterList = "dailyoffersmasterlist";
}
