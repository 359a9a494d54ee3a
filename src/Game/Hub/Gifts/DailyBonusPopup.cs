using Klavern.Configuration;
using Klavern.Engine;

namespace Klavern;

/// <summary>The daily bonus popup, a page for each collection. It only shows: the gifts are claimed in the inbox.</summary>
public sealed class DailyBonusPopup : UIPopupBase
{
    private const string CollectionsKey = "collections", InboxKey = "show_inbox_on_close";
    private const int SecondsToReminder = 86_400;
    private const float FirstDayDelay = 0.5f, DayDelay = 0.03f, RevealDelay = 1;

    public Template Template = null!;
    public Node ItemContainer = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node ExpirationContainer = null!;
    public Text ExpirationLabel = null!;
    public Node PageDotContainer = null!;
    public Template PageDotTemplate = null!;
    public Node HighlightedItem = null!;
    public ItemIconDisplay HighlightedItemIcon = null!;
    public Text HighlightedItemName = null!;

    /// <summary>Where the player finds the gift.</summary>
    public Text HighlightedItemPlace = null!;
    public LiveEventTag LiveTag = null!;
    public Text Title = null!;

    private readonly List<DelayedCall> _tweens = [];
    private Stack<DailyBonusCollection> _collections = [];
    private List<Graphic> _dots = [];
    private BkDateTime? _expirationDate;
    private int _pageIndex;

    /// <summary>Shows all running collections; the inbox does not open afterwards.</summary>
    public static void Open() => Open(DailyBonusHelper.GetActiveDailyBonusCollections(), null, showInboxOnClose: false);

    public static void Open(List<DailyBonusCollection> collections, BkAction? onClose, bool showInboxOnClose) =>
        PopupLoader.LoadPopup(Popups.Popup_DailyBonus, new ScreenParams
        {
            [CollectionsKey] = collections,
            [InboxKey] = showInboxOnClose,
            [ScreenParamHelper.HIDE_CLOSE_BUTTON] = true,
            [ScreenParamHelper.CLOSE_CALLBACK] = onClose,
        });

    protected override void PopupStart()
    {
        NotificationManager.ScheduleLocalNotification(BkLoc.T("dailyBonusNotif"), SecondsToReminder, "DAILY_BONUS");
        HasOneSecondTickTimer = true;
        if (GetScreenParam<List<DailyBonusCollection>>(CollectionsKey) is { Count: > 0 } collections)
        {
            _collections = new(collections);
            _dots = collections.ConvertAll(_ => PageDotTemplate.Instantiate<Graphic>(PageDotContainer));
            PageDotContainer.SetActive(collections.Count > 1);
        }
        else Logger.Error("NO COLLECTIONS PASSED IN TO DAILY BONUS SCREEN!");
        TryLoadNextCollection();
    }

    public void TryLoadNextCollection()
    {
        foreach (var call in _tweens) call.Cancel();
        _tweens.Clear();
        if (!_collections.TryPop(out var collection))
        {
            Finish();
            return;
        }
        PopulateContainerWithCollection(collection);
        foreach (var (index, dot) in _dots.Index()) BkUtils.SetAlpha(dot, index == _pageIndex ? 1 : 0.5f);
        _pageIndex++;
    }

    /// <summary>Closes the popup, and opens the inbox when it is to follow: whatever else was to come waits for that.</summary>
    private void Finish()
    {
        Logger.Debug("No more collections. Closing popup...");
        if (!GetScreenParam(InboxKey, false))
        {
            ClosePopup();
            return;
        }
        PopupLoader.Close(this);
        PopupInbox.Open(OnCloseCallback);
    }

    private void PopulateContainerWithCollection(DailyBonusCollection collection)
    {
        HighlightedItem.SetActive(false);
        BkUtils.DeleteChildren(ItemContainer);
        Dialoguer.ReadOneLine(BkLoc.T(string.IsNullOrEmpty(collection.Description) ? "defaultDailyBonusDescription" : collection.Description));
        ExpirationContainer.SetActive(BkDateTime.TryParse(collection.ExpirationDate, out _expirationDate));
        OnOneSecondTick();
        ShowDays(collection);
        ShowTitle(collection.LinkedInterstitialOfferId);
    }

    private void ShowDays(DailyBonusCollection collection)
    {
        int today = User.Inbox.CollectionProgresses?.GetValueOrDefault(collection.ID) ?? 0;
        var newGifts = User.Inbox.GetGiftsBySource(GiftSourceTypes.DailyBonus, newOnly: true);
        foreach (var (index, gift) in DailyBonusHelper.GetGiftsWithinReach(collection).Index())
        {
            int day = index + 1;
            var item = Template.Instantiate<DailyBonusDisplayController>(ItemContainer);
            item.SetData(gift, day);
            item.Face.SetActive(false);
            _tweens.Add(CallAfterUnscaled(FirstDayDelay + DayDelay * index, () =>
            {
                item.Face.SetActive(true);
                AudioManager.Instance?.PlayTickSound();
            }));
            string id = $"{collection.ID}:{gift.GlobalGiftID}";
            if (day < today) item.MarkAsClaimed();
            if (day == today)
            {
                if (newGifts.Exists(known => known.GlobalGiftID == id))
                    _tweens.Add(CallAfterUnscaled(FirstDayDelay + DayDelay * day + RevealDelay, () => Reveal(item, gift, id)));
                else ShowToday(item, gift, id);
            }
            // Also an earlier day that was never shown: it would bring this popup back at every return home.
            User.Inbox.RemoveFromNewGifts(id);
        }
    }

    /// <summary>Unwraps today's gift with a flash.</summary>
    private void Reveal(DailyBonusDisplayController item, Gift gift, string id)
    {
        AudioManager.Instance?.PlayCameraFlash();
        ShowToday(item, gift, id);
        BkUtils.PunchScale(item.Node);
        BkUtils.PunchScale(HighlightedItem);
    }

    private void ShowToday(DailyBonusDisplayController item, Gift gift, string id)
    {
        item.MarkAsToday();
        HighlightedItem.SetActive(true);
        HighlightedItemIcon.SetIcon(gift.SpritePath);
        HighlightedItemName.Value = gift.LocalizedTitle;
        HighlightedItemPlace.Value = BkLoc.T(User.Inbox.UnclaimedGifts.Exists(waiting => waiting.GlobalGiftID == id) ? "dailyBonusWaits" : "claimed");
    }

    private void ShowTitle(string? offerId)
    {
        if (string.IsNullOrEmpty(offerId))
        {
            Title.Value = BkLoc.T("DAILYBONUSLABEL");
            LiveTag.Node.SetActive(false);
        }
        else if (OfferManager.GetInterstitialOffer(offerId) is { } offer)
        {
            LiveTag.Node.SetActive(true);
            LiveTag.Init();
            LiveTag.LinkWithInterstitial(offerId);
            Title.Value = BkLoc.T(offer.EventTitle ?? "DAILYBONUSLABEL");
        }
    }

    protected override void OnOneSecondTick()
    {
        if (_expirationDate is not { } end) return;
        ExpirationLabel.Value = Countdown.EndsIn(end);
    }
}
