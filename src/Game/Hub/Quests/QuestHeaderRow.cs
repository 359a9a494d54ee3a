using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>A quest list's title, dates and countdown. When the time is up, it sends the player home for the next list.</summary>
public sealed class QuestHeaderRow : UIComponentBase
{
    /// <summary>The seconds by which midnight may be off by this machine's clock.</summary>
    private const double ClockSlack = 60;

    public Graphic ColoredBacking = null!;
    public Text QuestListTitle = null!;
    public Text ExpiringInLabel = null!;
    public Text ExpirationDatesLabel = null!;
    public Node AchievementProgressContainer = null!;
    public Node ExpirationContainer = null!;

    private BkDateTime? _activeListStartDate;

    public BkDateTime? ActiveListExpirationDate { get; private set; }

    protected override void OnCreate() => AchievementProgressContainer.SetActive(false);

    /// <param name="list">With its running period written in.</param>
    public void SetData(QuestList list)
    {
        HasOneSecondTickTimer = true;
        QuestListTitle.Value = list.Title == null ? "" : BkLoc.T(list.Title);
        if (list.LinkedInterstitialOfferId is { } id && OfferManager.GetInterstitialOffer(id)?.HighlightColor is { Length: > 0 } colour)
            ColoredBacking.Color = BkUtils.StringToColor(colour);

        var end = ActiveListExpirationDate = list.ExpirationDate;
        var start = _activeListStartDate = end == null ? null : list.StartDate;
        ExpirationContainer.SetActive(end != null);
        AchievementProgressContainer.SetActive(end == null);
        if (end != null) ExpirationDatesLabel.Value = DaysOf(start, end);
        OnOneSecondTick();
    }

    protected override void OnOneSecondTick()
    {
        if (ActiveListExpirationDate is not { } end) return;
        var now = BkDateTime.Now;
        if (_activeListStartDate is { } start && start > now) ExpiringInLabel.Value = Countdown.Long("startsInTime", (start - now).TotalSeconds);
        else if (end > now) ExpiringInLabel.Value = Countdown.Long("expiresInTime", (end - now).TotalSeconds);
        else AnnounceTheEnd();
    }

    /// <summary>The days on which a list runs: one that ends at midnight no longer does on the day that begins then.</summary>
    private static string DaysOf(BkDateTime? start, BkDateTime end)
    {
        string last = UIUtils.DayAndMonth(end.SubtractSeconds(ClockSlack));
        string first = start == null ? last : UIUtils.DayAndMonth(start.AddSeconds(ClockSlack));
        return first == last ? last : $"{first} -\n{last}";
    }

    private void AnnounceTheEnd()
    {
        HasOneSecondTickTimer = false;
        PopupLoader.LoadImagePop("CONFIRMATION", "questRolloverPopupInfo", IconManager.SpriteForTutorialLady(), new PopupButtonData("OKAY", static () =>
        {
            PopupLoader.CloseAllPopups();
            Game.UpdateQuests();
            UIUtils.ReturnToMainMenu();
        }), hideCloseButton: true);
    }
}
