namespace Klavern;

/// <summary>How every screen claims a quest's awards.</summary>
public static class QuestClaims
{
    extension(QuestsManager)
    {
        /// <summary>Sends the claim behind the waiting overlay, and shows the cards that it brings. The list may be cleared as soon as this returns.</summary>
        /// <param name="onSuccess">Gets the quests that were paid; the player is told when others were not.</param>
        /// <param name="onFailure">Runs before the player is told.</param>
        public static void ClaimRewards(IReadOnlyList<string> questIds, Action<IReadOnlyList<string>>? onSuccess = null, Action? onFailure = null)
        {
            int count = questIds.Count;
            Game.ClaimQuestRewards(questIds, paid =>
            {
                onSuccess?.Invoke(paid);
                CardRevealHandler.Reveal(returnToIAP: false);
                if (paid.Count < count) PopupLoader.LoadGenericPop("questInfo", "questNotPaid", new PopupButtonData("OKAY"));
            }, () =>
            {
                onFailure?.Invoke();
                Game.Failure.ShowPopup();
            });
        }
    }
}
