/*
 * Turns gameplay moments such as a breeding, a training or a race into publisher events that carry
 * attributes and, where something was spent or gained, an economy delta. Each public method hands
 * its whole body to Report, which logs what the body throws, so a failed lookup costs the event
 * and not the caller. Changes to a single horse funnel through ReportHorseUpdate, and publisher
 * events leave through Send. A race is told a second time to StandardEvents as a level, numbered
 * by a counter in Preferences.
 */
using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Scheduling;
using static Klavern.AnalyticsCollector;

namespace Klavern;

/// <summary>
/// Datum lowers the member's name and sends it as the action, so Retiring travels as "retiring";
/// renaming a member changes the reported data.
/// </summary>
public enum HorseUpdateAction { Retiring, Selling, Maturing, Promoting, Rejuvenating, Stabling }

/// <summary>The reports of months, horses and races.</summary>
public static partial class AnalyticsReporter
{
    private const string LocalRaceCounter = "LocalRaceCounter";

    /// <summary>
    /// A gene needs an entry here before a foal can carry it: the lookup in ReportBreeding throws
    /// on an unknown key, and the breeding event is then lost.
    /// </summary>
    private static readonly Dictionary<string, string> FormattedGeneNames = new()
    {
        ["E"] = "eumelanin", ["KIT"] = "kit_genes", ["G"] = "grey", ["Cr"] = "cream", ["Ch"] = "champagne", ["D"] = "dun", ["F"] = "flaxen", ["A"] = "agouti",
        ["Z"] = "silver", ["Rb"] = "rabicano", ["STY"] = "sooty", ["SPL"] = "splashed", ["O"] = "overo", ["Lp"] = "varnish_roan",
        ["PATN1"] = "pattern_1", ["PATN2"] = "pattern_2",
    };

    /// <summary>
    /// BeginTracking subscribes this to Game.OnAdvanceMonth; calling it directly as well would
    /// count the month twice.
    /// </summary>
    public static void ReportAdvanceMonth() =>
        Report(() => Send("calendar.advance", Attributes(new Datum("to_month", User.Game.Month)), PointsFor(ActionTypes.AdvanceMonthAction)));

    public static void ReportEndLease() => Report(() => Send("lease.end", Attributes()));

    public static void ReportBreeding(Horse owned, Horse? stud, Horse? foal) => Report(() =>
    {
        // Each gene becomes one text of its allele ids, so ids 3 and 7 give "3_7". Without a foal
        // the result is null.
        var genes = foal?.FindModule<GeneticsModule>()?.Genes.Genes
            .ToDictionary(gene => FormattedGeneNames[gene.Key], gene => string.Join('_', gene.Value.Select(allele => allele.Id.ToDigits())));
        var delta = PointsFor(ActionTypes.BreedAction);
        // The stud counts as one item spent under its own id; without one, only the action points
        // are in the delta.
        if (stud != null) delta.Add(stud.ID, -1L);
        Send("breeding", Attributes(GetHorseData(owned), new Datum("breeding_rights_used", stud?.Name), GetHorseData(stud), GetHorseData(foal),
            new Datum("foal_phenotype", genes)), delta);
        StandardEvents.Send("Breeding");
    });

    /// <summary>
    /// The flag marks the offer's price as spending. If there is no such offer, the null price adds
    /// nothing and the event still goes out.
    /// </summary>
    public static void ReportStableHorse(Horse horse) => Report(() =>
        ReportHorseUpdate(horse, HorseUpdateAction.Stabling, new EconomyDelta { { OfferManager.GetStaticOffer("move_horse_to_stable")?.VcPrice, true } }));

    public static void ReportSellHorse(Horse horse) => Report(() => ReportHorseUpdate(horse, HorseUpdateAction.Selling, new EconomyDelta { horse.Value }));

    public static void ReportOtherHorseUpdate(Horse horse, HorseUpdateAction action) => Report(() => ReportHorseUpdate(horse, action, null));

    public static void ReportTraining(Horse horse, TrainingConfig training) => Report(() =>
    {
        var delta = PointsFor(ActionTypes.TrainHorseAction);
        delta.Add(TrainingManager.GetPrice(horse, training), isPrice: true);
        // Only a boost that is not free counts as an item spent; no boost at all fails the pattern
        // too.
        if (training.AppliedTrainingBoostOffer is { IsFree: false } boost) delta.Add(boost.ID, -1L);
        ReportHorseUpdate(horse, "training", delta,
            new Datum("track_surface", training.Surface), new Datum("competition", training.Competition), new Datum("exertion", training.Exertion));
    });

    public static void ReportFeeding(Horse horse, string foodUsed) => Report(() =>
    {
        // Translated once so that delta and attribute agree: "Hay" is "food_hay" in both.
        string food = ItemNameTranslator.ToPrettyFood(foodUsed);
        ReportHorseUpdate(horse, "feeding", new EconomyDelta { { food, -1L } }, new Datum("training_item", food));
    });

    public static void ReportRace(Horse horse, RaceEvent race, HorseResult result, List<SkillName> learnedSkills) => Report(() =>
    {
        var attributes = Attributes(GetHorseData(horse));
        attributes.Add("race_id", race.ID);
        attributes.Add("race_weather", race.Conditions.Weather);
        attributes.Add("race_length", race.Conditions.Distance);
        attributes.Add("race_purse", race.Purse.GetPrimaryCurrency());
        attributes.Add("place", result.FinishPosition);
        attributes.Add("track_surface", race.Conditions.Surface);
        attributes.Add(RaceSkippedFlag);
        attributes.Add("race_type", TypeOf(race));
        attributes.Add("race_tier", race.Tier);
        // True only for a win below EXPERT; a win at EXPERT reports false.
        attributes.Add("advance_tier", result.WonRace && race.Tier < RaceTiers.EXPERT);
        attributes.Add(new Data("info_unlock", learnedSkills.Select(skill => new Datum("info", skill))));
        if (race is not OfflineRaceEvent) attributes.Add(OnlineInfo(race));
        var fee = race is OfflineRaceEvent ? race.EntryFee : HorseUtils.GetModifiedOnlineEntryFeeForHorse(horse, race.EntryFee);
        // Amounts of the same currency merge: winnings of 500 cash and a fee of 200 cash leave one
        // entry of 300.
        Send("race", attributes, new EconomyDelta { { result.Winnings, false }, { fee, true } });
        ReportLevel(horse.GetModule<RacingModule>(), race, result);
    });

    /// <summary>The action points that the server takes for an action of <see cref="ActionTypes"/>.</summary>
    private static EconomyDelta PointsFor(string actionType) =>
        new() { { EconomyDelta.ACTIONS, -(long)ActionDrip.GetCost(ConfigurationManager.RuntimeConfiguration, actionType) } };

    private static void ReportHorseUpdate(Horse horse, object action, EconomyDelta? delta, params Datum[] details) =>
        Send("horse.update", Attributes([GetHorseData(horse), new Datum("action", action), .. details]), delta);

    /// <summary>
    /// The offline arms must stay above the general GI arm, or an offline GI race would be "g1"
    /// instead of "gold". A GII race is "silver" offline and "non_g1" online.
    /// </summary>
    private static string TypeOf(RaceEvent race) => (race, race.Tier) switch
    {
        (OfflineRaceEvent, RaceTiers.GIII) => "bronze",
        (OfflineRaceEvent, RaceTiers.GII) => "silver",
        (OfflineRaceEvent, RaceTiers.GI) => "gold",
        (OfflineRaceEvent, _) => "normal",
        (_, RaceTiers.GI) => "g1",
        _ => "non_g1",
    };

    private static Data OnlineInfo(RaceEvent race) => new("online_info")
    {
        { "season_id", OnlineState.CurrentSeason?.SeasonNumber },
        { "time", BkDateTime.Now },
        { "diamond_level", race.Requirements.LevelRequirement },
        { "age_req", race.Requirements.AgeRange },
        { "horse_grade", race.Requirements.GradeRange is { } grades ? Stats.Grade.ToLetter(grades.MinValue) + Stats.Grade.ToLetter(grades.MaxValue) : null },
        { "G1", race.Tier == RaceTiers.GI ? 1 : 0 },
    };

    /// <summary>Reports a race as a level, which is what the publisher's standard events call it.</summary>
    private static void ReportLevel(RacingModule racing, RaceEvent race, HorseResult result)
    {
        var data = new Data("")
        {
            { "curOverall", racing.OverallRating.Current }, { "maxOverall", racing.OverallRating.Maximum }, { "finish", result.FinishPosition },
            { "form", racing.Form.Current }, { "energy", racing.Energy.Current }, { "weight", racing.Weight.Current },
        };
        // The first race gets index 1. Both events share this object, so start and end carry the
        // same index.
        var level = new { level_index = Preferences.GetInt(LocalRaceCounter, 1), level_name = race.ID, data = data.GetValue() };
        StandardEvents.Send("level_start", level);
        StandardEvents.Send(result.WonRace ? "level_complete" : "level_fail", level);
        // Moves on only after both events are written; if one throws, the next race uses the same
        // index again.
        Preferences.SetInt(LocalRaceCounter, level.level_index + 1);
    }
}
