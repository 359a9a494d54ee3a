/*
 * Accepts reports of play and does nothing with them: each method has an empty body, so a call
 * reads none of its arguments, changes no state and returns at once. The methods are independent
 * of each other and may be called in any order. Callers still evaluate the arguments they pass.
 */
using Klavern.Offers;

namespace Klavern;

public enum HorseUpdateAction { Rejuvenating, Retiring }

/// <summary>What the publisher would like to know of how the game is played. Nothing is sent: these are the places that would tell him.</summary>
public static class AnalyticsReporter
{
    /// <summary>
    /// Subscribes to no events, so reports come only from direct calls.
    /// </summary>
    public static void BeginTracking() { }
    public static void TrackFirstInteraction() { }
    public static void ReportConnectToService(string network) { }
    public static void ReportFrontEndLoadAsNeeded() { }
    /// <summary>
    /// The list is neither kept nor changed, so the caller may go on using it.
    /// </summary>
    public static void ReportDailyBonusEarned(List<Gift> gifts) { }
    public static void ReportTraining(Horse horse, TrainingConfig training) { }
    public static void ReportFeeding(Horse horse, string food) { }
    public static void ReportOtherHorseUpdate(Horse horse, HorseUpdateAction action) { }
    public static void ReportStableHorse(Horse horse) { }
    public static void ReportSellHorse(Horse horse) { }
    public static void ReportBreeding(Horse horse, Horse? stud, Horse? foal) { }
    public static void ReportRace(Horse horse, Scheduling.RaceEvent race, HorseResult result, List<SkillName> learnedSkills) { }
    public static void ReportEndLease() { }
    public static void StoreOpened(bool isPremium) { }
    public static void ReportUseActionPack() { }
    public static void ReportGiftClaimed(IReadOnlyList<Gift> gifts) { }
    public static void ReportQuestCompleted(string questID, string? questType) { }
    public static void ReportQuestClaimed(IReadOnlyList<string> questIds) { }
    public static void ReportGachaOpening(string offerId, IReadOnlyList<RollResult> results) { }
    public static void ReportEconomyTransaction(NamedOffer offer) { }
}
