namespace Klavern;

/// <summary>Shows the daily bonus when it has brought new gifts.</summary>
public static class DailyBonusPrompt
{
    extension(DailyBonusHelper)
    {
        /// <summary>Shows the bonus, if there is a new one. True when a popup opened, which runs the action when it closes; else the action has run.</summary>
        public static bool CheckForDailyBonus(BkAction? onFlowComplete)
        {
            if (TutorialManager.IsMyTutorialDone() && User.Inbox.HasNewGifts
                && DailyBonusHelper.GetCollectionsByID(User.Inbox.GetNewGiftSources()) is { Count: > 0 } collections)
            {
                PopupLoader.LoadDailyBonus(collections, onFlowComplete, showInboxOnClose: true);
                return true;
            }
            onFlowComplete?.Execute();
            return false;
        }
    }
}
