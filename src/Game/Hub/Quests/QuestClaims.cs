namespace Klavern;

/// <summary>How every screen claims a quest's awards.</summary>
public static class QuestClaims
{
    extension(QuestsManager)
    {
        /// <summary>Sends the claim behind the waiting overlay, and shows the cards that it brings. The list may be cleared as soon as this returns.</summary>
        /// <param name="onFailure">Runs before the player is told.</param>
        public static void ClaimRewards(IReadOnlyList<string> questIds, Action? onSuccess = null, Action? onFailure = null) =>
            Game.ClaimQuestRewards(questIds, () =>
            {
                onSuccess?.Invoke();
                CardRevealHandler.Reveal(returnToIAP: false);
            }, () =>
            {
                onFailure?.Invoke();
                Game.Failure.ShowPopup();
            });
    }
}
