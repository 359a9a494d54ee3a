using Klavern.Offers;

namespace Klavern.Online;

/// <summary>The part of a season that is the same for everybody: its dates, races, offers and rewards.</summary>
public sealed class GlobalSeasonState(Model.Online.GlobalSeasonState record)
{
    public uint SeasonNumber { get; } = record.SeasonNumber;
    public BkDateTime SeasonStart { get; } = record.SeasonStart;
    public BkDateTime SeasonEnd { get; } = record.SeasonEnd;
    public List<Lobby> Lobbies { get; } = record.Lobbies.BuildEach("online race", lobby => new Lobby(lobby));
    public OfferModule? SeasonalOfferList { get; } = record.SeasonalOfferList;
    public OrderedDictionary<DayOfWeek, OfferModule> DailyOfferList { get; } = record.DailyOfferList ?? [];
    public OrderedDictionary<uint, Gift> RankRewards { get; } = record.RankRewards ?? [];
}
