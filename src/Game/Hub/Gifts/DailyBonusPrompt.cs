namespace Klavern;

/// <summary>Shows the daily bonus when it has brought new gifts.</summary>
public static class DailyBonusPrompt
{
    extension(DailyBonusHelper)
    {
        /// <summary>
        /// Shows the bonus, if there is a new one. True when a popup opened, which runs the action when it closes; else the action has run. A bonus or inbox
        /// that still stands open comes first: what it does not show waits for the next way home.
        /// </summary>
        public static bool CheckForDailyBonus(BkAction? onFlowComplete)
        {
            // One that has ended has no days left to show: its gifts lie in the inbox.
            var collections = DailyBonusHelper.GetCollectionsByID(User.Inbox.GetNewGiftSources()).FindAll(collection => collection.IsActive(BkDateTime.Now));
            if (TutorialManager.IsMyTutorialDone() && !PopupLoader.AreGiftsOpen && collections.Count > 0)
            {
                PopupLoader.LoadDailyBonus(collections, onFlowComplete, showInboxOnClose: true);
                return true;
            }
            onFlowComplete?.Execute();
            return false;
        }
    }
}
