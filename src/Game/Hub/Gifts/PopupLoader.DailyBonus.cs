using Klavern.Configuration;

namespace Klavern;

public static partial class PopupLoader
{
    public static void LoadDailyBonus(List<DailyBonusCollection> collections, BkAction? onClose, bool showInboxOnClose) =>
        DailyBonusPopup.Open(collections, onClose, showInboxOnClose);
}
