namespace Klavern;

/// <summary>The online home and what a season tells the player.</summary>
internal sealed class SeasonsGallery : GalleryPage
{
    public override string Title => "Seasons";

    public override Dictionary<string, Action> Views => new()
    {
        ["online-home"] = OnlineHomeScreen.Open,
        ["online-profile"] = PopupOnlineProfile.Open,
        ["statistics"] = StatsScreenScript.Open,
        ["ticket-won"] = PopupTicketGet.Open,
        ["ticket-required"] = PopupTicketRequired.Open,
        ["points-earned"] = () => PopupVersusPointsEarned.Open(TimeKeeper.GetPeriodNumber(), new VersusPoints(108)),
        ["season-summary"] = () => PopupSeasonRollover.Open(new Model.Online.SeasonLog
        {
            SeasonNumber = TimeKeeper.GetPeriodNumber() - 1, LevelDuringSeason = 2, Winnings = 12345, Rank = 7,
            ProgressionResult = Model.Online.SeasonProgressionResult.PROMOTED,
        }),
    };
}
