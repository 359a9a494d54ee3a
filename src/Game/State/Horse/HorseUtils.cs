/*
 * Reduces a horse to the plain values that the shared rules take and passes their answers on.
 * Qualification needs age, tier and energy from modules, whereas purse and fee depend on the horse
 * only through its compound letter.
 */
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The shared racing rules, asked about the game's own horses.</summary>
public static class HorseUtils
{
    public static HorseTiers GetNextRaceTier(HorseTiers tier) => HorseProgress.GetNextRaceTier(tier);

    public static bool IsHorseQualifiedForRace(Horse horse, RaceEvent race, bool ignoreRacedToday = false)
    {
        // A horse without these modules is judged by their defaults: its age would be 24 months,
        // so two years.
        var racing = horse.GetModule<RacingModule>();
        int yearsOld = (int)horse.GetModule<AgingModule>().YearsOld;
        var entrant = new RaceEntrant(horse.RacedToday, yearsOld, horse.LetterGrade.Value, racing.HorseTier, racing.Energy.Current);
        return RaceQualification.IsQualified(entrant, race, ignoreRacedToday);
    }

    public static VirtualCurrencyBundle GetModifiedOnlinePurseForHorse(Horse horse, VirtualCurrencyBundle purse) =>
        OnlineStakes.GetPurse(purse, horse.LetterGrade.CompoundLetter, ConfigurationManager.RaceTuningConfiguration);

    public static VirtualCurrencyBundle GetModifiedOnlineEntryFeeForHorse(Horse horse, VirtualCurrencyBundle fee) =>
        OnlineStakes.GetEntryFee(fee, horse.LetterGrade.CompoundLetter, ConfigurationManager.RaceTuningConfiguration);
}
