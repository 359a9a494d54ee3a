using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The inbox popup, with the gifts that wait. A claim shows in the wallet at once; the claims go to the server together with the last gift, with one
/// that brings a card, or when the popup closes.
/// </summary>
public sealed class PopupInbox : UIPopupBase
{
    private const float SlideTarget = 1000, SlideSeconds = 0.3f;

    /// <summary>The last step of the older tutorial.</summary>
    private const string LastStep = "CompleteTutorial";

    public Template TemplateComponent = null!;
    public Node RowContainer = null!;
    public Button ClaimAllButton = null!;
    public Node EndNote = null!;
    public Node EmptyNote = null!;

    private readonly OrderedDictionary<InboxRowComponent, Gift> _itemsDisplayed = [];
    private bool _wasEmptied;

    public static void Open(BkAction? onClose = null) =>
        PopupLoader.LoadPopup(Popups.Popup_Inbox, onClose == null ? null : new ScreenParams { [ScreenParamHelper.CLOSE_CALLBACK] = onClose });

    protected override void PopupStart()
    {
        foreach (var gift in User.Inbox.UnclaimedGifts) GenerateRow(gift);
        User.Inbox.RemoveFromNewGifts();
        InboxRowComponent.OnClaimed += HandleOnRowClaimClicked;
        ClaimAllButton.Usable = _itemsDisplayed.Count > 0;
        EndNote.SetActive(_itemsDisplayed.Count > 0);
        EmptyNote.SetActive(_itemsDisplayed.Count == 0);
    }

    protected override void OnPopupDestroyed()
    {
        if (!UIManager.Exists) return;
        User.Inbox.CompleteClaiming();
        // Closed at any other time, the inbox would end the funnel early.
        if (TutorialStepReporter.ActiveStep == LastStep) TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, LastStep);
    }

    private void GenerateRow(Gift gift)
    {
        var row = TemplateComponent.Instantiate<InboxRowComponent>(RowContainer);
        row.Node.Name = gift.Title ?? gift.GlobalGiftID;
        row.SetData(gift);
        Entrance.OfRow(row.Node, _itemsDisplayed.Count);
        _itemsDisplayed[row] = gift;
    }

    private void HandleOnRowClaimClicked(InboxRowComponent row)
    {
        if (!_itemsDisplayed.Remove(row, out var gift)) return;
        TryClaimItem(row, gift);
        ClaimAllButton.Usable = _itemsDisplayed.Count > 0;
        if (_itemsDisplayed.Count == 0 || gift.AwardEnvelopes?.Any(award => award.BringsCards) == true) User.Inbox.CompleteClaiming();
    }

    public void OnClaimAllSelected()
    {
        foreach (var (row, gift) in _itemsDisplayed) TryClaimItem(row, gift);
        _itemsDisplayed.Clear();
        ClaimAllButton.Usable = false;
        User.Inbox.CompleteClaiming();
    }

    private void TryClaimItem(InboxRowComponent row, Gift gift)
    {
        row.ClaimButton.Usable = false;
        User.Inbox.Claim(gift);
        row.Face.MoveXTo(SlideTarget, SlideSeconds).Ease(Ease.OutSine).OnEnd(() => OnRowGone(row));
        if (row.ContainedVCB is not { } money) return;
        User.Wallet.CreditAhead(gift.PlayerGiftID!, money);
        DooberManager.Instance.SpawnDoobers(money, row.ClaimButton.Node.Position);
    }

    private void OnRowGone(InboxRowComponent row)
    {
        row.Node.Destroy();
        if (_itemsDisplayed.Count > 0 || _wasEmptied) return;
        _wasEmptied = true;
        ClosePopup();
    }
}
