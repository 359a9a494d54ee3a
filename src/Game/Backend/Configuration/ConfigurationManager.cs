using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Model;
using Klavern.Offers;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// The session's configuration: the rules and the content that the server named. It is complete before the first screen of the game proper opens; read it where
/// it is needed, and keep no copy.
/// </summary>
public static class ConfigurationManager
{
    private static readonly string[] Types =
    [
        ConfigurationTypes.Gacha, ConfigurationTypes.Food, ConfigurationTypes.ClientBreeding, ConfigurationTypes.Runtime,
        ConfigurationTypes.Bloodline, ConfigurationTypes.DailyBonus, ConfigurationTypes.Training, ConfigurationTypes.TrainingBoosts,
        ConfigurationTypes.MonthlyQuests, ConfigurationTypes.WeeklyQuests, ConfigurationTypes.DailyQuests, ConfigurationTypes.DynamicQuests,
        ConfigurationTypes.Achievements, ConfigurationTypes.SeasonQuests, ConfigurationTypes.SeriesQuests, ConfigurationTypes.Localization,
        ConfigurationTypes.RaceTuning, ConfigurationTypes.OfferModule, ConfigurationTypes.ScheduleModule, ConfigurationTypes.News,
    ];

    public static MasterSchedule Schedule { get; private set; } = null!;
    public static MasterOfferList OfferList { get; private set; } = null!;
    public static RuntimeConfiguration RuntimeConfiguration { get; private set; } = null!;
    public static GachaConfiguration GachaConfiguration { get; private set; } = null!;
    public static BreedingConfiguration BreedingConfiguration { get; private set; } = null!;
    public static BloodlineConfiguration BloodlineConfiguration { get; private set; } = null!;
    public static FoodConfiguration FoodConfiguration { get; private set; } = null!;
    public static TrainingConfiguration TrainingConfiguration { get; private set; } = null!;
    public static TrainingBoostConfiguration TrainingBoostConfiguration { get; private set; } = null!;
    public static RaceTuningConfiguration RaceTuningConfiguration { get; private set; } = null!;
    public static NewsConfiguration NewsConfiguration { get; private set; } = null!;
    public static DailyBonusConfiguration DailyBonusConfiguration { get; private set; } = null!;
    public static QuestsConfiguration DailyQuestsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration WeeklyQuestsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration MonthlyQuestsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration DynamicQuestsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration AchievementsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration SeasonQuestsConfiguration { get; private set; } = null!;
    public static QuestsConfiguration SeriesQuestsConfiguration { get; private set; } = null!;
    public static List<LocalizationExpansion> LocalizationExpansions { get; private set; } = [];

    /// <summary>Reads the cached files of the last session. Call it before the session request.</summary>
    public static void Initialize()
    {
        foreach (string type in Types) DynamicData.InitializeFromCache(type);
    }

    /// <summary>Downloads the configuration files that have changed. When none has, success comes before the call returns.</summary>
    public static void Refresh(Uri dataRoot, List<ConfigurationSpecification> configSpecs, Action? onSuccess, Action? onFailure)
    {
        var byType = new NestedMap<string, ConfigurationSpecification>();
        foreach (var spec in configSpecs) byType.Add(spec.Type, spec);

        DynamicData.OnRefreshProgress += OnRefreshProgress;
        DynamicData.Refresh(byType, dataRoot, () =>
        {
            DynamicData.OnRefreshProgress -= OnRefreshProgress;
            (TryUse(DynamicData.GetData) ? onSuccess : onFailure)?.Invoke();
        }, () =>
        {
            DynamicData.OnRefreshProgress -= OnRefreshProgress;
            onFailure?.Invoke();
        });
    }

    /// <summary>Parses the configuration from the texts of each type. Nothing is taken over unless all can be read.</summary>
    /// <exception cref="Exception">A text is missing or unreadable.</exception>
    internal static void Use(Func<string, List<string>> textsOf)
    {
        var schedule = new MasterSchedule(All<ScheduleModule>(ConfigurationTypes.ScheduleModule));
        var offers = new MasterOfferList(All<OfferModule>(ConfigurationTypes.OfferModule));
        var runtime = One<RuntimeConfiguration>(ConfigurationTypes.Runtime);
        var gacha = One<GachaConfiguration>(ConfigurationTypes.Gacha);
        var breeding = BreedingConfiguration.LoadFromData(First(ConfigurationTypes.ClientBreeding));
        var bloodline = BloodlineConfiguration.LoadFromData(First(ConfigurationTypes.Bloodline));
        var food = FoodConfiguration.LoadFromData(First(ConfigurationTypes.Food));
        var training = TrainingConfiguration.LoadFromData(First(ConfigurationTypes.Training));
        var boosts = One<TrainingBoostConfiguration>(ConfigurationTypes.TrainingBoosts);
        var raceTuning = One<RaceTuningConfiguration>(ConfigurationTypes.RaceTuning);
        var news = One<NewsConfiguration>(ConfigurationTypes.News);
        var dailyBonus = One<DailyBonusConfiguration>(ConfigurationTypes.DailyBonus);
        var (daily, weekly) = (Quests(ConfigurationTypes.DailyQuests), Quests(ConfigurationTypes.WeeklyQuests));
        var monthly = Quests(ConfigurationTypes.MonthlyQuests);
        var (dynamic, achievements) = (Quests(ConfigurationTypes.DynamicQuests), Quests(ConfigurationTypes.Achievements));
        var (season, series) = (Quests(ConfigurationTypes.SeasonQuests), Quests(ConfigurationTypes.SeriesQuests));
        List<LocalizationExpansion> expansions = [.. textsOf(ConfigurationTypes.Localization).Select(LocalizationExpansion.LoadFromData)];

        (Schedule, OfferList, RuntimeConfiguration, GachaConfiguration) = (schedule, offers, runtime, gacha);
        (BreedingConfiguration, BloodlineConfiguration, FoodConfiguration) = (breeding, bloodline, food);
        (TrainingConfiguration, TrainingBoostConfiguration, RaceTuningConfiguration) = (training, boosts, raceTuning);
        (NewsConfiguration, DailyBonusConfiguration) = (news, dailyBonus);
        (DailyQuestsConfiguration, WeeklyQuestsConfiguration, MonthlyQuestsConfiguration) = (daily, weekly, monthly);
        (DynamicQuestsConfiguration, AchievementsConfiguration) = (dynamic, achievements);
        (SeasonQuestsConfiguration, SeriesQuestsConfiguration) = (season, series);
        LocalizationExpansions = expansions;
        GachaFetcher.OnConfigurationUpdate(gacha);

        string First(string type) =>
            textsOf(type).FirstOrDefault() ?? throw new InvalidDataException($"There is no configuration file of the type '{type}'.");
        T One<T>(string type) => KlavernJson.Read<T>(First(type))!;
        List<T> All<T>(string type) => [.. textsOf(type).Select(text => KlavernJson.Read<T>(text)!)];
        QuestsConfiguration Quests(string type) => One<QuestsConfiguration>(type);
    }

    private static bool TryUse(Func<string, List<string>> textsOf)
    {
        try
        {
            Use(textsOf);
            return true;
        }
        catch (Exception e)
        {
            Logger.Exception(e, "The configuration cannot be read");
            return false;
        }
    }

    private static void OnRefreshProgress(DownloadProgressTracker tracker)
    {
        if (BkUtils.IsDebugBuild())
            InitializeBroadcaster.Broadcast(new LocalizedString(
                $"Downloaded {tracker.GetCompletedDownloads()} / {tracker.GetNumberOfDownloads()} ({tracker.GetBytesDownloaded():N0} bytes)"));
        InitializeBroadcaster.BroadcastDownloadProgress(tracker.GetProgress());
    }
}
