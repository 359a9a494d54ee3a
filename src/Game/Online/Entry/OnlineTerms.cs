using Klavern.Scheduling;

namespace Klavern;

/// <summary>What an online race costs and pays: both follow the grade of the horse that runs.</summary>
public readonly record struct OnlineTerms(VirtualCurrencyBundle Fee, VirtualCurrencyBundle Purse)
{
    public static OnlineTerms For(Horse horse, RaceEvent race) => new(
        HorseUtils.GetModifiedOnlineEntryFeeForHorse(horse, race.EntryFee), HorseUtils.GetModifiedOnlinePurseForHorse(horse, race.Purse));

    /// <summary>Those of the horse that was entered, else of the one that the entry form suggests.</summary>
    public static OnlineTerms Of(Lobby lobby) => lobby.UserData?.Horse is { } entered ? For(entered, lobby.Race) : Of(lobby.Race);

    /// <summary>Those of the first horse that may run, be it once the month has turned.</summary>
    public static OnlineTerms Of(RaceEvent race)
    {
        var horse = Suggested(ignoreRacedToday: false) ?? Suggested(ignoreRacedToday: true);
        return horse == null ? new(race.EntryFee, race.Purse) : For(horse, race);

        Horse? Suggested(bool ignoreRacedToday) =>
            User.Stable.StableHorses.FirstOrDefault(each => HorseUtils.IsHorseQualifiedForRace(each, race, ignoreRacedToday));
    }
}
