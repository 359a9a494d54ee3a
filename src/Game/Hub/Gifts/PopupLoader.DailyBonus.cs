using Klavern.Configuration;

namespace Klavern;

public static partial class PopupLoader
{
    /// <summary>Whether the daily bonus or the inbox is open, also below another popup.</summary>
    public static bool AreGiftsOpen => NormalQueue.Exists(static popup => popup.GetComponent<UIPopupBase>() is DailyBonusPopup or PopupInbox);

    public static void LoadDailyBonus(List<DailyBonusCollection> collections, BkAction? onClose, bool showInboxOnClose) =>
        DailyBonusPopup.Open(collections, onClose, showInboxOnClose);
}
