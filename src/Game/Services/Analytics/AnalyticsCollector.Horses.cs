/*
 * Builds the analytics description of a single horse and keeps it in HorseStats under the horse's
 * ID. GetHorseData returns the kept group while it is clean and otherwise has SetHorseData build a
 * new one from the horse's modules. OnStableUpdate marks the groups dirty without rebuilding them,
 * so the work is done at the next request. A horse without a RacingModule gets no group.
 */
using System.Globalization;

namespace Klavern;

/// <summary>Describes each horse in a cached group of its own; every change of the stable makes all of them dirty.</summary>
public static partial class AnalyticsCollector
{
    /// <summary>
    /// Searched for inside horse and parent IDs to tell a stud of a breeding right from an owned
    /// horse.
    /// </summary>
    private const string StudMark = "breeding";

    /// <summary>
    /// The order here is the order in which the attributes enter the group.
    /// </summary>
    private static readonly HorseAttributes[] Talents =
        [HorseAttributes.SPEED, HorseAttributes.STAMINA, HorseAttributes.START, HorseAttributes.BURST, HorseAttributes.HEART, HorseAttributes.TEMPER];

    private static readonly (string Key, SkillName Skill)[] Skills =
        [("left", SkillName.LeftTurn), ("right", SkillName.RightTurn), ("dirt", SkillName.Dirt), ("mud", SkillName.Mudder), ("grass", SkillName.Grass)];

    private static readonly Dictionary<string, Data> HorseStats = [];

    public static Data? GetHorseData(Horse? horse) => horse == null ? null : GetHorseData(horse.ID);

    /// <summary>The description of a horse; null for one that cannot be found or never races.</summary>
    public static Data? GetHorseData(string id)
    {
        // A missing and a dirty group are treated alike: both lead to a search for the horse and a
        // rebuild.
        if (HorseStats.GetValueOrDefault(id) is not { IsDirty: false } && HorseFinder.FindHorse(id) is { } horse) SetHorseData(horse);
        // Looked up again because SetHorseData may have stored nothing. A group that is still
        // dirty is withheld, so a horse that can no longer be found gives null and not its old
        // values.
        return HorseStats.GetValueOrDefault(id) is { IsDirty: false } group ? group : null;
    }

    public static void SetHorseData(Horse horse)
    {
        if (horse.FindModule<RacingModule>() is not { } racing) return;
        var aging = horse.FindModule<AgingModule>();
        bool isFoal = aging?.IsFoal == true;
        // Foal is tested first, so a foal whose ID contains the stud mark is still reported as
        // "foal_stats".
        var group = new Data(isFoal ? "foal_stats" : horse.ID.Contains(StudMark) ? "breeding_rights_stats" : "horse_stats")
        {
            { "id", horse.ID }, { "name", horse.Name }, { "status", racing.RaceStatus },
            { "grade", horse.LetterGrade.CompoundLetter.Replace("ENUM_STRING_", "") },
            { "tier", racing.HorseTier }, { "potential", racing.Potential }, { "age", aging?.CurrentAge },
            { "maturity", isFoal ? "foal" : racing.RaceStatus == RacingStatus.RETIRED ? "retired" : "mature" },
            { "style", racing.RunStyle }, { "distance", racing.Distance },
            { "form", racing.Form.Current }, { "rest", racing.Energy.Current }, { "weight", racing.Weight.Current },
        };
        foreach (var talent in Talents) group.Add(talent, racing.FullAttributes[talent].Current);
        group.Add("peak_age", aging?.PeakAge);
        // A skill that the horse lacks is added with a null level.
        foreach (var (key, skill) in Skills) group.Add(key, racing.Skills.GetValueOrDefault(skill)?.Level);
        // Without a history module an empty one stands in, so the same keys are written.
        AddHistory(group, horse.FindModule<HistoryModule>() ?? new HistoryModule());
        group.Add("generation", horse.Generation);
        group.Add("last_gacha_ancestor", StudAmongParents(horse.FindModule<BloodlineModule>()));
        // GetHorseData hands out a group only while this is false, so it is set once the group is
        // complete.
        group.IsDirty = false;
        HorseStats[horse.ID] = group;
    }

    /// <summary>
    /// Gives "" when the bloodline or either parent is missing, and null when both parents are
    /// known but neither is a stud. If both are studs, the first is named.
    /// </summary>
    private static string? StudAmongParents(BloodlineModule? bloodline) =>
        bloodline is { Parent1: { } one, Parent2: { } two } ? Array.Find([one, two], parent => parent.Contains(StudMark)) : "";

    private static void AddHistory(Data group, HistoryModule history)
    {
        var online = history.RaceHistory.FindAll(race => race.WasOnline);
        group.Add("races_started", history.Starts);
        group.Add("race_won", history.Wins);
        group.Add("races_placed", history.Places);
        group.Add("online_wins", online.Count(race => race.FinishPosition == 1));
        // Whatever is not a first place counts as lost: online finishes of 1, 3 and 1 give two
        // wins and one loss.
        group.Add("online_losses", online.Count(race => race.FinishPosition != 1));
        group.Add("online_purse_winnings", history.VsWinnings);
        // The invariant culture keeps the point as decimal sign in every language: 12.5 becomes
        // "12.50".
        group.Add("avg_furlong", history.AverageFurlongTime.ToString("N2", CultureInfo.InvariantCulture));
        group.Add("winnings", history.CashWinnings);
        group.Add("largest_purse_won", history.BiggestCashPrize);
    }
}
