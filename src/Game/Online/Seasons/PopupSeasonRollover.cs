using Klavern.Engine;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The popup that tells how the player's last season ended.</summary>
public sealed class PopupSeasonRollover : UIPopupBase
{
    private const string SeasonKey = "last_season_data";
    private const float OffScreenX = -1500;

    public Text SeasonName = null!;
    public Node EarningsContainer = null!;
    public Text EarningsLabel = null!;
    public Node RankingContainer = null!;
    public Text RankingLabel = null!;
    public Node TicketContainer = null!;
    public Text TicketLabel = null!;
    public Node LevelContainer = null!;
    public Text LevelLabel = null!;

    /// <summary>What the player's new level means.</summary>
    public Text LevelNote = null!;

    public static void Open(SeasonLog lastSeason) => PopupLoader.LoadPopup(Popups.PopupSeasonRollover, new ScreenParams { [SeasonKey] = lastSeason });

    protected override void PopupStart()
    {
        var log = GetScreenParam<SeasonLog>(SeasonKey) ?? throw new InvalidOperationException("Season rollover popup requires season data.");
        SeasonName.Value = SeasonTexts.Name(log.SeasonNumber);
        EarningsLabel.Value = log.Winnings.ToGrouped();
        RankingLabel.Value = log.Rank.ToGrouped();
        if (SeasonTexts.Progression(log) is { } progression) LevelLabel.Value = progression;
        if (SeasonTexts.MeaningOf(log) is { } meaning) LevelNote.Value = meaning;
        TicketContainer.Parent!.SetActive(User.Profile.IsGIQualified);
        if (User.Profile.IsGIQualified)
        {
            TicketLabel.Value = SeasonTexts.Name(TimeKeeper.GetPeriodNumber()).ToUpper();
            User.Profile.HasNewG1Ticket = false;
        }
        DoScreenAnimation();
    }

    private void DoScreenAnimation()
    {
        foreach (var (i, container) in ((Node[])[EarningsContainer, RankingContainer, TicketContainer, LevelContainer]).Index())
        {
            BkUtils.SetLocalPosX(container, OffScreenX);
            container.MoveXTo(0, 0.5).After(i * 0.25).OnStart(() => AudioManager.Instance?.PlayTightWhoosh());
        }
    }
}
