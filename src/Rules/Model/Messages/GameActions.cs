namespace Klavern.Model;

/// <summary>The names under which the game sends its requests.</summary>
public static class GameActions
{
    public const string InitializeSession = "initialize-session";
    public const string SetDemographics = "set-demographics";
    public const string SetOnlineProfile = "set-online-profile";
    public const string DeleteUserData = "delete-user-data";
    public const string AdvanceMonth = "advance-month";
    public const string SetTeamColors = "set-team-colors";
    public const string TrainHorse = "train-horse";
    public const string FeedHorse = "feed-horse";
    public const string RejuvenateHorse = "rejuvenate-horse";
    public const string ManageHorses = "manage-horses";
    public const string BreedHorses = "breed-horses";
    public const string Race = "race";
    public const string CompleteTutorialSteps = "complete-tutorial-steps";
    public const string UseActionPack = "use-action-pack";
    public const string Purchase = "purchase";
    public const string ClaimGifts = "claim-gifts";
    public const string RevealPhenotype = "reveal-phenotype";
    public const string ClaimQuestAwards = "claim-quest-awards";
    public const string UpdateQuests = "update-quests";
    public const string UpdateInbox = "update-inbox";
    public const string AddGiftToInbox = "add-gift-to-inbox";
    public const string JoinLobby = "join-lobby";
    public const string RefreshShard = "refresh-shard";
    public const string RefreshOnlineState = "refresh-online-state";
    public const string GetUserDetails = "get-user-details";
    public const string SellBreedingRights = "sell-breeding-rights";
    public const string RenewBreedingRight = "renew-breeding-right";
    public const string GetSeasonStats = "get-season-stats";
}
