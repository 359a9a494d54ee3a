using System.Text;
using Klavern.Configuration;
using Klavern.Model;
using Klavern.Offers;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>The content checker: reads all rule files as game and server do and resolves every id, key, picture and range in them.</summary>
public sealed class Checker
{
    /// <summary>The pictures that the game's shop icons must hold.</summary>
    public static readonly string[] Sprites =
    [
        "DefaultLogo", "GachaSingle", "GachaMulti", "action_full_recharge", "cash01", "gold01", "rest_small", "rest_med", "rest_large",
        "food_water", "food_hay", "food_oats", "food_treats",
        "boost_none", "boost_speed", "boost_heart", "boost_stamina", "boost_temper", "boost_burst", "boost_start",
        "bundle_starter", "bundle_trainer", "bundle_feed", "bundle_owner",
        .. from heap in (string[])["gold", "cash", "actions"] from step in Enumerable.Range(1, 5) select $"heap_{heap}_{step}",
    ];

    /// <summary>Offers that screens ask for by name.</summary>
    private static readonly string[] RequiredOffers =
    [
        "move_horse_to_stable", "genetic_test_kit_1", "genetic_test_kit_2", "genetic_test_kit_3", "genetic_test_kit_4", "genetic_test_kit_5",
        "food_water_1", "food_hay_1", "food_oats_1", "food_treats_1", "food_treats_5",
        "action_full_recharge_1", "training_boost_noboost", FirstPack.Id,
    ];

    private const char FileJoint = '\u2021';

    /// <summary>So many fortnights show every entry of the live events' lists.</summary>
    private const int LongestRotation = 9;

    private readonly List<string> _findings = [];
    private readonly ContentHost _content;
    private readonly RuleBook _rules;
    private readonly HashSet<string> _texts = new(StringComparer.OrdinalIgnoreCase);

    private Checker(string contentFolder, int eventPeriod)
    {
        _content = new ContentHost(contentFolder);
        _rules = new RuleBook(EventCalendar.Dated(_content.Configuration, eventPeriod));
    }

    /// <summary>Everything that is wrong with the files, in words; empty when all is well.</summary>
    public static IReadOnlyList<string> Run(string contentFolder)
    {
        HorseGenes.Register();
        var checker = new Checker(contentFolder, eventPeriod: 0);
        checker.CheckTexts();
        checker.CheckAgainstOwnTexts(Path.Combine(contentFolder, "texts", "English"));
        checker.CheckRaces();
        checker.CheckOffers();
        checker.CheckPacks();
        checker.CheckHorses();
        checker.CheckQuests();
        checker.CheckEconomy();
        checker.CheckPictureAddresses();
        return [.. checker._findings.Concat(Enumerable.Range(1, LongestRotation).SelectMany(period => CheckEvents(contentFolder, period))).Distinct()];
    }

    private static List<string> CheckEvents(string contentFolder, int period)
    {
        var checker = new Checker(contentFolder, period);
        checker.CheckTexts();
        checker.CheckRaces();
        checker.CheckQuests();
        return checker._findings;
    }

    private void CheckPictureAddresses()
    {
        foreach (ConfigurationFile file in _content.Configuration)
            foreach (string address in System.Text.Encoding.UTF8.GetString(file.Bytes).Split('"')
                .Where(text => text.StartsWith("pictures/", StringComparison.Ordinal)))
                Expect(_content.HasPicture(address), $"{file.Type}: there is no picture \"{address}\"");
    }

    private void Expect(bool condition, string finding)
    {
        if (!condition) _findings.Add(finding);
    }

    private void ExpectText(string? key, string where)
    {
        if (key is not null) Expect(_texts.Contains(key), $"{where}: there is no text \"{key}\"");
    }

    private string TextOf(string type) => Encoding.UTF8.GetString(_content.Configuration.First(file => file.Type == type).Bytes);

    private void CheckTexts()
    {
        foreach (ConfigurationFile file in _content.Configuration)
            Expect(!Encoding.UTF8.GetString(file.Bytes).Contains(FileJoint), $"{file.Type} holds the sign that the game joins files with");
        string?[,] cells = CSVReader.SplitCsvGrid(TextOf(ConfigurationTypes.Localization));
        for (int row = 1; row < cells.GetLength(1) - 1; row++)
        {
            _texts.Add(cells[0, row]!);
            for (int language = 1; language <= 14; language++)
                Expect(!string.IsNullOrEmpty(cells[language, row]), $"text \"{cells[0, row]}\" lacks column {language}");
        }
    }

    /// <summary>The texts of the rule files join the game's own; a key that means something else there would change a screen.</summary>
    private void CheckAgainstOwnTexts(string folder)
    {
        if (!Directory.Exists(folder)) return;
        string?[,] cells = CSVReader.SplitCsvGrid(TextOf(ConfigurationTypes.Localization));
        var own = Directory.EnumerateFiles(folder).SelectMany(File.ReadLines).Select(line => line.Split('=', 2)).Where(parts => parts.Length == 2)
            .GroupBy(parts => parts[0].Trim(), StringComparer.OrdinalIgnoreCase)
            .ToDictionary(group => group.Key, group => group.First()[1].Trim(), StringComparer.OrdinalIgnoreCase);
        for (int row = 1; row < cells.GetLength(1) - 1; row++)
            Expect(!own.TryGetValue(cells[0, row]!, out string? text) || text == cells[1, row],
                $"text \"{cells[0, row]}\" means \"{text}\" in the game and \"{cells[1, row]}\" here");
    }

    private void CheckRaces()
    {
        var races = _rules.Races.Values.OfType<MonthlyRaceEvent>().ToArray();
        foreach (MonthlyRaceEvent race in races)
        {
            RaceConditions conditions = race.Conditions;
            Expect(conditions is { Weather: not null, Time: not null, Surface: not null, Direction: not null, Distance: >= 4 and <= 12 },
                $"race {race.ID}: conditions");
            Expect(Enum.IsDefined(race.Location) && Enum.IsDefined(race.Tier) && Enum.IsDefined(race.Month), $"race {race.ID}: place, tier or month");
            Expect(race is { EntryFee: not null, Purse.Cash.Value: > 0, Opponents: not null, Requirements.MaxEntrants: 8 },
                $"race {race.ID}: fee, purse, opponents or field");
            Expect(race.Opponents?.TargetGrade is null or (>= 1550 and <= 5449), $"race {race.ID}: target grade");
            Expect(race.LinkedInterstitialOfferId is not { } owner || _rules.Offers.Get(owner) is InterstitialOffer, $"race {race.ID}: there is no such event");
        }
        foreach (Months month in Enum.GetValues<Months>())
            foreach (RaceTiers tier in Enum.GetValues<RaceTiers>())
            {
                var offered = races.Where(race => race.Month == month && race.Tier == tier).ToArray();
                Expect(offered.Length >= 3, $"{month}, {tier}: only {offered.Length} races");
                Expect(offered.Any(race => race is { EntryFee.Cash.Value: 0, Requirements.AgeRange: null, Requirements.GradeRange: null }),
                    $"{month}, {tier}: no race is open to all");
            }
    }

    private void CheckOffers()
    {
        MasterOfferList offers = _rules.Offers;
        Expect(offers.AndroidProductIds.Count > 0, "there is no product to buy");
        foreach (string id in RequiredOffers) Expect(offers.Get(id) is not null, $"there is no offer \"{id}\"");
        foreach (StoreOffer offer in offers.StoreOffers.Concat(offers.GachaOffers))
        {
            ExpectText(offer.Title, offer.ID);
            ExpectText(offer.Description, offer.ID);
            Expect(Sprites.Contains(offer.Sprite), $"{offer.ID}: there is no picture \"{offer.Sprite}\"");
            uint[] price = [offer.VcPrice.Cash, offer.VcPrice.Horseshoes, offer.VcPrice.Actions, offer.VcPrice.VersusPoints];
            Expect(price.Count(amount => amount > 0) <= 1, $"{offer.ID}: a price is in one currency");
            // Outside the store a price in versus points would count as free.
            Expect(offer.VcPrice.VersusPoints.Value == 0 || offer.Tags is ["versus"] or ["versus", "gacha_pack"],
                $"{offer.ID}: only the versus tab takes versus points");
            Expect(offer.IapProductId is null || offers.AndroidProductIds.Contains(offer.IapProductId), $"{offer.ID}: the product is not listed");
            ExpectAwards(offer.AwardEnvelopes, offer.ID);
            Expect(offer.AwardEnvelopes is { Count: > 0 }, $"{offer.ID} gives nothing");
        }
        foreach (string tag in (string[])["premium", "cash", "actions", "featured", "versus", "food", "training", "rejuvenation"])
            Expect(offers.StoreOffers.Any(offer => offer.Tags.Contains(tag)), $"no offer carries the tag \"{tag}\"");
        Expect(offers.StoreOffers.Last(offer => offer.Tags.Contains("training")).ID == "training_boost_noboost", "the free boost is not the last one");
        var rests = offers.StoreOffers.Where(offer => offer.Tags.Contains("rejuvenation")).ToArray();
        Expect(rests.Any(rest => rest.IsFree) && rests.Any(rest => !rest.IsFree), "rests must be offered free and paid");
        var leases = offers.StaticOffers.Where(offer => offer.Tags.Contains("lease")).SelectMany(offer => offer.FilterAwards<LeaseAward>());
        Expect(leases.Any(lease => lease.NumberSlotsUnlocked == 1), "no single stall can be leased");
    }

    private void ExpectAwards(IReadOnlyList<AwardEnvelope>? awards, string where)
    {
        foreach (AwardEnvelope envelope in awards ?? [])
        {
            bool resolves = envelope.Award switch
            {
                BreedingContractAward right => _rules.Studs.BreedersByID.ContainsKey(right.HorseId),
                TrainingBoostAward boost => _rules.Boosts.GetTrainingBoost(boost.BoostId) is not null,
                GachaAward pack => pack.RollIDs.All(_rules.Rolls.ContainsKey),
                // The game credits the plain amounts, whatever the count says.
                VirtualCurrencyBundleAward => envelope.Count == 1,
                null => false,
                _ => true,
            };
            Expect(resolves, $"{where}: the award {envelope.Type} does not resolve");
        }
    }

    private void CheckPacks()
    {
        foreach (GachaRoll roll in _rules.Rolls.Values)
        {
            Expect(Math.Abs(roll.BucketChances.Values.Sum() - 1) < 1e-9, $"{roll.RollID}: the chances do not add up to 1");
            foreach (string id in roll.BucketChances.Keys) Expect(_rules.Buckets.ContainsKey(id), $"{roll.RollID}: there is no bucket \"{id}\"");
        }
        foreach (GachaBucket bucket in _rules.Buckets.Values)
        {
            ExpectText(bucket.ID, "packs");
            ExpectAwards(bucket.Contents, bucket.ID);
        }
        double mostCashForAHorseshoe = _rules.Offers.StoreOffers.Where(offer => offer.VcPrice.Horseshoes.Value > 0)
            .Max(offer => offer.FilterAwards<VirtualCurrencyBundleAward>().Sum(money => (double)money.Cash) / offer.VcPrice.Horseshoes.Value);
        var packs = _rules.Offers.GachaOffers.Where(pack => pack.PurchaseCap is null).ToList();
        foreach (GachaOffer pack in packs)
        {
            Expect(WorthOf(pack) < PriceOf(pack) / 2, $"{pack.ID}: its rights sell for more than half its price");
            foreach (GachaOffer lesser in packs.Where(other => other.Count == pack.Count && WorthOf(other) < WorthOf(pack)))
                Expect(PriceOf(pack) > PriceOf(lesser), $"{pack.ID} is better than {lesser.ID}, and no dearer");
        }

        double PriceOf(GachaOffer pack) => pack.VcPrice.Horseshoes.Value + pack.VcPrice.Cash.Value / mostCashForAHorseshoe;
        double WorthOf(GachaOffer pack) => pack.FilterAwards<GachaAward>().SelectMany(award => award.RollIDs).Sum(WorthOfRoll);
        double WorthOfRoll(string id) => _rules.Rolls[id].BucketChances.Sum(chance => chance.Value * _rules.Buckets[chance.Key].Contents.Average(WorthOfRight));
        double WorthOfRight(AwardEnvelope right) =>
            _rules.Runtime.GetBreedingRightSellValue(_rules.Studs.BreedersByID[((BreedingContractAward)right.Award!).HorseId].LetterGrade);
    }

    private void CheckHorses()
    {
        BloodlineConfiguration ancestors = BloodlineConfiguration.LoadFromData(TextOf(ConfigurationTypes.Bloodline));
        foreach (BreedingHorse stud in _rules.Studs.BreedersByID.Values)
        {
            (int Least, int Most)[] ranges =
            [
                (stud.BurstMin, stud.BurstMax), (stud.HeartMin, stud.HeartMax), (stud.SpeedMin, stud.SpeedMax),
                (stud.StaminaMin, stud.StaminaMax), (stud.StartMin, stud.StartMax), (stud.TemperMin, stud.TemperMax),
            ];
            Expect(ranges.All(range => range.Least is >= 1000 && range.Least <= range.Most && range.Most <= 5999), $"{stud.Id}: attributes");
            Expect(stud.Id.Contains("breeding") && NameRule.IsValid(stud.Name), $"{stud.Id}: id or name");
            Expect(stud.DistanceMin is >= 2 && stud.DistanceMin <= stud.DistanceMax && stud.DistanceMax <= 12, $"{stud.Id}: distance");
            Expect(Stats.Grade.ToCompoundLetter((int)ranges.Average(range => range.Most)) == stud.LetterGrade, $"{stud.Id}: grade");
            Expect(KlavernJson.Read<Genes.Genome>(stud.Genome) is not null, $"{stud.Id}: genome");
            ExpectAncestor(stud.ParentOneId, stud.Id);
            ExpectAncestor(stud.ParentTwoId, stud.Id);
        }
        string bands = string.Concat(_rules.Studs.BreedersByID.Values.Select(stud => stud.LetterGrade[..1]).Distinct().Order());
        Expect(bands == "ABCDS", $"studs of the grades {bands} only");
        foreach (BloodlineData ancestor in ancestors.HorsesByID.Values)
        {
            Expect(ancestor.ID.Contains("bloodline") && ancestor.Grade is >= 1000 and <= 5999, $"{ancestor.ID}: id or grade");
            ExpectAncestor(ancestor.ParentOneID, ancestor.ID);
            ExpectAncestor(ancestor.ParentTwoID, ancestor.ID);
        }

        void ExpectAncestor(string? id, string child) =>
            Expect(string.IsNullOrEmpty(id) || ancestors.HorsesByID.ContainsKey(id), $"{child}: there is no ancestor \"{id}\"");
    }

    private void CheckQuests()
    {
        string[] types =
            [ConfigurationTypes.DailyQuests, ConfigurationTypes.WeeklyQuests, ConfigurationTypes.MonthlyQuests, ConfigurationTypes.Achievements];
        foreach (string type in types)
        {
            var lists = KlavernJson.Read<QuestsConfiguration>(TextOf(type))?.QuestLists;
            Expect(lists is [{ Title: not null, QuestIds.Count: > 0 }, ..], $"{type}: the first list needs a title and a quest");
        }
        foreach (var (id, (quest, list)) in _rules.Quests)
        {
            ExpectText(list.Title, list.ID);
            ExpectText(quest.InfoShort, id);
            ExpectText(quest.InfoLong, id);
            ExpectAwards(quest.Awards, id);
            foreach (QuestCriteria criterion in quest.CriteriaList)
            {
                Expect(Deeds.All.Contains(criterion.action) && criterion.count > 0, $"{id}: nothing counts \"{criterion.action}\"");
                Expect(criterion.Params?.GetValueOrDefault("race_id") is not { } race || _rules.Races.ContainsKey(race), $"{id}: there is no such race");
                Expect(criterion.Params?.GetValueOrDefault("event_id") is not { } owner
                    || _rules.Races.Values.Any(race => race.LinkedInterstitialOfferId == owner), $"{id}: its event has no races");
            }
        }
        var bonus = KlavernJson.Read<DailyBonusConfiguration>(TextOf(ConfigurationTypes.DailyBonus))!;
        foreach (string id in bonus.DailyBonusCollections.SelectMany(collection => collection.GiftIDs))
            Expect(bonus.DailyBonusAwards.Any(gift => gift.GlobalGiftID == id), $"daily bonus: there is no gift \"{id}\"");
        foreach (Gift gift in bonus.DailyBonusAwards)
        {
            ExpectText(gift.Title, gift.GlobalGiftID);
            Expect(Sprites.Contains(gift.SpritePath), $"{gift.GlobalGiftID}: there is no picture \"{gift.SpritePath}\"");
            ExpectAwards(gift.AwardEnvelopes, gift.GlobalGiftID);
        }
        foreach (NewsItem item in KlavernJson.Read<NewsConfiguration>(TextOf(ConfigurationTypes.News))!.NewsItems)
        {
            ExpectText(item.Title, item.ID);
            ExpectText(item.Body, item.ID);
        }
    }

    private void CheckEconomy()
    {
        Expect(_rules.Training.TrainingEffects.Count == 36, "there must be 36 trainings");
        Expect(_rules.Boosts.TrainingBoosts.All(boost => boost.BoostCostIncreases.Length == 3), "a boost needs three surcharges");
        Expect(_rules.Food.FoodEffects.Keys.Order().SequenceEqual(["Hay", "Oats", "Treats", "Water"]), "there must be four foods");
        Expect(_rules.RaceTuning.TrainingCurve.Count == Enum.GetValues<RaceTiers>().Length, "the race tuning lacks a class");
        foreach (ConfigurationFile file in _rules.Files)
            Expect(typeof(ConfigurationTypes).GetFields().Any(type => (string?)type.GetRawConstantValue() == file.Type),
                $"\"{file.Type}\" is no kind of rule file");
    }
}
