using Klavern.Configuration;

namespace Klavern;

public static partial class PopupLoader
{
    /// <summary>Also below another popup.</summary>
    public static bool IsDailyBonusOpen => NormalQueue.Exists(static popup => popup.GetComponent<DailyBonusPopup>() is { IsAlive: true });

    public static void LoadDailyBonus(List<DailyBonusCollection> collections, BkAction? onClose, bool showInboxOnClose) =>
        DailyBonusPopup.Open(collections, onClose, showInboxOnClose);
}
