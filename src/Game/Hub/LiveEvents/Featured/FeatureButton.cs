using Klavern.Configuration;
using Klavern.Engine;
using Klavern.Model;
using Klavern.Offers;

namespace Klavern;

/// <summary>A card of a featured event. It shows the player's progress where its link leads, else a few words.</summary>
public sealed class FeatureButton : Component
{
    private static readonly string[] SocialPages = ["twitter", "facebook", "discord"];

    public PictureFromWeb Feature = null!;
    public Image FeatureButtonIcon = null!;
    public Text TitleText = null!;
    public Node MessageContainer = null!;
    public Text MessageText = null!;
    public Node ProgressBarContainer = null!;
    public ProgressBar FeatureProgressBar = null!;
    public TierCrate RewardCrate = null!;
    public Node RaceTrophy = null!;

    private InterstitialOffer _myOffer = null!;
    private InterstitialDisplayCard _myDisplayCard = null!;

    public void SetData(InterstitialOffer offer, InterstitialDisplayCard card)
    {
        (_myOffer, _myDisplayCard) = (offer, card);
        TitleText.Value = BkLoc.T(card.Title);
        if (!string.IsNullOrEmpty(card.ImageUrl)) Feature.Load(card.ImageUrl);
        if (SocialPages.Any(LeadsTo)) ShowIcon("HeartIcon");
        if (CheckForLiveEvents() || CheckForQuests() || CheckForOffers() || CheckForDailyBonus() || string.IsNullOrEmpty(card.Body)) return;
        MessageContainer.SetActive(true);
        MessageText.Value = BkLoc.T(card.Body);
    }

    public void OnDeepLinkTapped()
    {
        if (!string.IsNullOrEmpty(_myDisplayCard.DeepLink)) BkUtils.OpenUrl(_myDisplayCard.DeepLink);
    }

    private bool CheckForLiveEvents()
    {
        if (!LeadsTo(nameof(Screens.Screen_LiveEvent)) || LinkedList(QuestsManager.GetSeriesQuestConfig()) is not { } list) return false;
        ShowIcon("LiveEventIcon");
        RaceTrophy.SetActive(ShowProgress(list));
        return RaceTrophy.Active;
    }

    private bool CheckForQuests()
    {
        if (!LeadsTo(nameof(Popups.Screen_Quests)) || LinkedList(QuestsManager.GetDynamicQuestConfig()) is not { } list) return false;
        ShowIcon("QuestIcon");
        ShowProgress(list);
        RewardCrate.ShowPrizes(
            [.. QuestsManager.GetQuestsOfList(list).Where(quest => QuestsManager.GetUserQuestProgress(quest) != null).SelectMany(quest => quest.Awards)]);
        return true;
    }

    /// <summary>Counts what was bought of all offers with a limit, not only of the one to which the link leads.</summary>
    private bool CheckForOffers()
    {
        if (!LeadsTo(nameof(Popups.PopupInAppPurchases))) return false;
        ShowIcon("StoreIcon");
        var capped = OfferManager.GetCappedOffers(OfferTag.featured, OfferTag.premium, OfferTag.cash, OfferTag.bundle);
        return ShowProgress(capped.Sum(offer => (int)OfferManager.GetPurchaseCount(offer.ID)), capped.Sum(offer => offer.PurchaseCap!.Value));
    }

    private bool CheckForDailyBonus()
    {
        if (!LeadsTo(nameof(Popups.Popup_DailyBonus))) return false;
        ShowIcon("DailyBonusIcon");
        return DailyBonusHelper.GetActiveDailyBonusCollections().Find(collection => collection.LinkedInterstitialOfferId == _myOffer.ID) is { } track
            && ShowProgress(DailyBonusHelper.GetNumberOfCollectedItemsFromCollection(track), DailyBonusHelper.GetGiftsWithinReach(track).Count);
    }

    private bool LeadsTo(string target) => _myDisplayCard.DeepLink?.Contains(target, StringComparison.Ordinal) == true;

    private QuestList? LinkedList(QuestsConfiguration configuration) =>
        configuration.QuestLists.FirstOrDefault(list => list.LinkedInterstitialOfferId == _myOffer.ID && QuestsManager.CheckIfQuestListIsActive(list));

    private void ShowIcon(string name)
    {
        FeatureButtonIcon.Sprite = GameData.GetFeatureButtonIcons()[name];
        FeatureButtonIcon.Node.SetActive(true);
    }

    /// <summary>Shows how many tasks are done, without the prize for all of them, which stands in the same list.</summary>
    private bool ShowProgress(QuestList list)
    {
        var entries = QuestsManager.GetQuestsOfList(list).Where(quest => !QuestsManager.HasQuestAction(quest, "complete_quest"))
            .Select(QuestsManager.GetUserQuestProgress).OfType<QuestProgress>().ToList();
        return ShowProgress(entries.Count(entry => entry.Status != QuestStatus.InProgress), entries.Count);
    }

    /// <summary>Shows how much of the event's goal is done. False when there is nothing to count.</summary>
    private bool ShowProgress(int done, int total)
    {
        if (total < 1) return false;
        ProgressBarContainer.SetActive(true);
        var text = BkLoc.T("xofycompleted", new BkLocHash("x", done.ToDigits(), "y", total.ToDigits()));
        FeatureProgressBar.SetData(text, text, (float)done / total, animate: true);
        if (!string.IsNullOrEmpty(_myOffer.HighlightColor))
            FeatureProgressBar.BarFill!.Node.GetComponent<Graphic>()!.Color = BkUtils.StringToColor(_myOffer.HighlightColor);
        return true;
    }
}
