/*
 * Parses a list of rule files into typed objects and tables by id, all in the constructor, so a
 * missing or malformed file shows there and not during a request. The helpers First, Json and All
 * read from one lookup of texts by type. First and Json demand a file of the type, while All
 * accepts none or several. FindTraining and StaticOffer then answer from the finished tables.
 */
using System.Text;
using Klavern.Configuration;
using Klavern.Model;
using Klavern.Offers;
using Klavern.Scheduling;
using Klavern.Training;

namespace Klavern.Server;

/// <summary>The rule files as the server uses them, read once; the game reads the very same files.</summary>
public sealed class RuleBook
{
    /// <summary>
    /// A lookup and not a dictionary, since several files may share a type, as the parts of an
    /// offer module do. An unknown type gives an empty sequence instead of an exception.
    /// </summary>
    private readonly ILookup<string, string> _texts;

    public IReadOnlyList<ConfigurationFile> Files { get; }
    public RuntimeConfiguration Runtime { get; }
    public TrainingConfiguration Training { get; }
    public TrainingBoostConfiguration Boosts { get; }
    public FoodConfiguration Food { get; }
    public BreedingConfiguration Studs { get; }
    public RaceTuningConfiguration RaceTuning { get; }
    public RaceValues RaceValues { get; }
    public DailyBonusConfiguration DailyBonus { get; }
    public MasterOfferList Offers { get; }
    public IReadOnlyDictionary<string, RaceEvent> Races { get; }
    public IReadOnlyDictionary<string, GachaRoll> Rolls { get; }
    public IReadOnlyDictionary<string, GachaBucket> Buckets { get; }

    /// <summary>Every quest of every list, with the list it stands in.</summary>
    public IReadOnlyDictionary<string, (Quest Quest, QuestList List)> Quests { get; }

    public IReadOnlyCollection<string> QuestIds { get; }

    public RuleBook(IReadOnlyList<ConfigurationFile> files)
    {
        // Must be filled before the lines below, which all read through it, ReadQuests included.
        _texts = files.ToLookup(file => file.Type, file => Encoding.UTF8.GetString(file.Bytes));
        Files = files;
        Runtime = Json<RuntimeConfiguration>(ConfigurationTypes.Runtime);
        Training = TrainingConfiguration.LoadFromData(First(ConfigurationTypes.Training));
        Boosts = Json<TrainingBoostConfiguration>(ConfigurationTypes.TrainingBoosts);
        Food = FoodConfiguration.LoadFromData(First(ConfigurationTypes.Food));
        Studs = BreedingConfiguration.LoadFromData(First(ConfigurationTypes.ClientBreeding));
        RaceTuning = Json<RaceTuningConfiguration>(ConfigurationTypes.RaceTuning);
        RaceValues = new RaceValues(RaceTuning);
        // All modules count here, so offers from an added file, such as the test offers, stand
        // beside the regular ones.
        Offers = new MasterOfferList([.. All<OfferModule>(ConfigurationTypes.OfferModule)]);
        // Race ids must be unique across all schedule modules, the test meeting included: a
        // duplicate or null id makes ToDictionary throw.
        Races = All<ScheduleModule>(ConfigurationTypes.ScheduleModule).SelectMany(module => module.Races).ToDictionary(race => race.ID!);
        GachaConfiguration packs = Json<GachaConfiguration>(ConfigurationTypes.Gacha);
        Rolls = packs.GachaRolls.ToDictionary(roll => roll.RollID);
        Buckets = packs.GachaBuckets.ToDictionary(bucket => bucket.ID);
        DailyBonus = Json<DailyBonusConfiguration>(ConfigurationTypes.DailyBonus);
        Quests = ReadQuests();
        QuestIds = new HashSet<string>(Quests.Keys);
    }

    /// <summary>The training of this surface, competition and exertion; null when the table lacks it.</summary>
    public TrainingOption? FindTraining(string? surface, string? competition, string? exertion)
    {
        // A missing part gives null before any id is built, so callers can pass on optional input.
        // The exertion is turned into a level only once the table is known to hold the id.
        if (surface is null || competition is null || exertion is null) return null;
        string id = TrainingRules.GetId(surface, competition, exertion);
        return Training.TrainingEffects.TryGetValue(id, out TrainingEffect? effect)
            ? new TrainingOption(this, id, TrainingRules.ToExertionLevel(exertion), effect)
            : null;
    }

    /// <summary>
    /// Throws when no static offer has this id, unlike FindTraining, which returns null.
    /// </summary>
    public NamedOffer StaticOffer(string id) => Offers.StaticOffers.First(offer => offer.ID == id);

    /// <summary>
    /// Each of these types needs a file, or First throws. A list may name only quests of its own
    /// file, otherwise the index into quests throws. A quest that stands in several lists keeps the
    /// last one read, so the order of types matters, and a quest in no list is left out.
    /// </summary>
    private Dictionary<string, (Quest, QuestList)> ReadQuests()
    {
        string[] types =
        [
            ConfigurationTypes.DailyQuests, ConfigurationTypes.WeeklyQuests, ConfigurationTypes.MonthlyQuests, ConfigurationTypes.Achievements,
            ConfigurationTypes.DynamicQuests, ConfigurationTypes.SeasonQuests, ConfigurationTypes.SeriesQuests,
        ];
        var found = new Dictionary<string, (Quest, QuestList)>();
        foreach (QuestsConfiguration configuration in types.Select(Json<QuestsConfiguration>))
        {
            var quests = configuration.Quests.ToDictionary(quest => quest.ID);
            foreach (QuestList list in configuration.QuestLists)
                foreach (string id in list.QuestIds) found[id] = (quests[id], list);
        }
        return found;
    }

    /// <summary>
    /// Takes the earliest file of the type in the order given to the constructor; further ones are
    /// ignored.
    /// </summary>
    private string First(string type) => _texts[type].FirstOrDefault() ?? throw new InvalidDataException($"There is no rule file \"{type}\".");
    private T Json<T>(string type) => KlavernJson.Read<T>(First(type))!;
    private IEnumerable<T> All<T>(string type) => _texts[type].Select(text => KlavernJson.Read<T>(text)!);
}
