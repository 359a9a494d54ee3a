/*
 * Draws the player's season card from OnlineState and User.Profile. The server events just set
 * _isOutdated, and OnFrame calls Refresh when the flag is up, so several events between two frames
 * cost one redraw. Refresh clears the flag, picks the season of the current period, and hands it
 * with the player's progress to UpdateSeasonData for the bars, markers and glows.
 * UpdateUserProfile then writes name, rank and points.
 */
using Klavern.Engine;
using Klavern.Online;

namespace Klavern;

/// <summary>The player's season card: rank, points, the awards on their way, and the place between promotion and demotion. It keeps itself current.</summary>
public sealed class UserSeasonProgressComponent : UIComponentBase
{
    public Text UserName = null!;
    public Text TotalEarnings = null!;
    public Text CurrentRank = null!;
    public ProfilePicComponent ProfilePic = null!;
    public OwnerLevelComponent OwnerLevel = null!;
    public Node Ticket = null!;
    public Node NoTicket = null!;
    public UiRect VersusPointsFillBar = null!;
    /// <summary>The holder of the awards' markers, as wide as the bar of points.</summary>
    public Node PointParent = null!;
    public Template AwardPoint = null!;
    public CurrentSeasonRankingBar CurSeasonRankingBar = null!;
    public Graphic PromotionGlow = null!;
    public Graphic PromotionGlowBar = null!;
    public Graphic DemotionGlow = null!;
    public Graphic DemotionGlowBar = null!;
    public CurrentSeasonStatusBar? CurSeasonStatusBar;
    public Text? LastSeasonName;

    /// <summary>Whether the card must be drawn anew. One reply brings points, lines and rank one after the other, and the card waits for all of them.</summary>
    private bool _isOutdated = true;

    protected override void OnCreate()
    {
        ServerCache.OnOnlineProfileUpdate += OnHunkUpdate;
        ServerCache.OnOnlineActivityUpdate += OnHunkUpdate;
        OnlineState.OnLevelSeasonStateUpdate += OnSeasonUpdate;
        OnlineState.OnLeaderboardSeasonStateUpdate += OnSeasonUpdate;
    }

    protected override void OnFrame()
    {
        if (_isOutdated) Refresh();
    }

    public void Refresh()
    {
        // Cleared before the drawing, so that an update arriving while the card is drawn raises
        // the flag again and leads to another redraw.
        _isOutdated = false;
        var season = OnlineState.GetSeason(TimeKeeper.GetPeriodNumber());
        var progress = User.Profile.SeasonProgress ?? new SeasonProgress();
        UpdateSeasonData(season, progress);
        CurSeasonStatusBar?.Initialize(season);
        // The right side is evaluated just when there is a LastSeasonName; during season 12 it
        // names season 11.
        LastSeasonName?.Value = SeasonTexts.Name(season.SeasonNumber - 1);
        UpdateUserProfile(season.PlayerLeaderboardEntry?.Position, progress.Winnings.Value);
    }

    private void OnHunkUpdate(object? record) => _isOutdated = true;

    private void OnSeasonUpdate() => _isOutdated = true;

    private void UpdateSeasonData(SeasonState season, SeasonProgress progress)
    {
        var lines = SeasonLines.Of(season);
        // The percentile comes from the season the progress belongs to, which can differ from the
        // season of the lines and awards.
        float ranking = OnlineState.GetSeason(progress.SeasonNumber).PlayerPercentile;
        AnimateEffects(lines, ranking);
        CurSeasonRankingBar.InitBar(lines.Promotion, lines.Demotion, ranking);

        // Turns points into a place from 0 to 1 along the bar. With a MaxAward of 2400, 600 points
        // give 0.25 and 3000 are held at 1. The divisor is at least 1, so a MaxAward of 0 causes
        // no division by zero.
        float ShareOf(uint points) => Math.Min(1, (float)points / Math.Max(1, season.MaxAward.Value));
        VersusPointsFillBar.AnchorMax = VersusPointsFillBar.AnchorMax with { X = ShareOf(progress.Winnings.Value) };
        BkUtils.DeleteChildren(PointParent);
        foreach (var award in season.ThresholdAwards)
        {
            var marker = AwardPoint.Instantiate<ThresholdAwardDisplay>(PointParent);
            marker.SetData(award, isOwned: award.Threshold < progress.Winnings.Value);
            // Equal left and right anchors pin the marker to one point of PointParent, on the same
            // scale as the fill; Y is kept.
            marker.Rect.AnchorMin = marker.Rect.AnchorMax = marker.Rect.AnchorMin with { X = ShareOf(award.Threshold) };
        }
    }

    /// <summary>Lets the zone pulse in which the player stands, promotion or demotion.</summary>
    private void AnimateEffects(SeasonLines lines, float ranking)
    {
        bool rises = lines.Promotes(ranking), falls = lines.Demotes(ranking);
        Light(PromotionGlow, 1, rises);
        Light(PromotionGlowBar, 1, rises);
        Light(DemotionGlow, falls ? 0.66f : 0, falls);
        Light(DemotionGlowBar, falls ? 0.66f : 1, falls);

        static void Light(Graphic glow, float alpha, bool pulses)
        {
            // An earlier pulse would go on changing the alpha that is set next.
            glow.Node.KillTweens();
            BkUtils.SetAlpha(glow, alpha);
            if (pulses) glow.AlphaTo(0.2f, 0.5).Loop(kind: LoopKind.BackAndForth);
        }
    }

    private void UpdateUserProfile(uint? rank, uint points)
    {
        var (profile, manager) = (User.Profile, UIManager.Instance);
        // Must come first: a count still running from the last redraw would write over the dash.
        manager.StopAnimatingText(CurrentRank);
        if (rank != null) manager.AnimateText(CurrentRank, 0, rank.Value);
        else CurrentRank.Value = "-";
        manager.AnimateText(TotalEarnings, 0, points);
        UserName.Value = string.IsNullOrEmpty(profile.UserName) ? BkLoc.T("online-nameless") : profile.UserName;
        ProfilePic.SetToUserProfilePicture();
        OwnerLevel.SetLevel(profile.OwnerLevel);
        Ticket.SetActive(profile.IsGIQualified);
        NoTicket.SetActive(!profile.IsGIQualified);
    }
}
