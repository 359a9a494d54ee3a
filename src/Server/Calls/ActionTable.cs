using Klavern.Model;

namespace Klavern.Server;

/// <summary>The routing table of all actions that this server carries out.</summary>
public static class ActionTable
{
    public static readonly IReadOnlyDictionary<string, GameAction> Actions = new GameAction[]
    {
        GameAction.Of<InitializeSessionRequest, InitializeSessionResponse>(GameActions.InitializeSession, Session.Initialize)
            with { IsQuery = true, SendsGame = true },
        GameAction.Of<DeleteUserDataRequest, DeleteUserDataResponse>(GameActions.DeleteUserData, Session.AllowDeletion) with { BeginsAnew = true },
        GameAction.Of<SetDemographicsRequest, SetDemographicsResponse>(GameActions.SetDemographics, Session.SetDemographics),
        GameAction.Of<CompleteTutorialStepsRequest, CompleteTutorialStepsResponse>(GameActions.CompleteTutorialSteps, Tutorial.Complete)
            with { IsQuietAboutSeasons = true },
        GameAction.Of<SetTeamColorsRequest, SetTeamColorsResponse>(GameActions.SetTeamColors, Silks.SetTeamColors),
        GameAction.Of<AdvanceMonthRequest, AdvanceMonthResponse>(GameActions.AdvanceMonth, MonthAdvance.Run),
        GameAction.Of<TrainHorseRequest, TrainHorseResponse>(GameActions.TrainHorse, HorseCare.Train),
        GameAction.Of<FeedRequest, FeedResponse>(GameActions.FeedHorse, HorseCare.Feed),
        GameAction.Of<RejuvenateHorseRequest, RejuvenateHorseResponse>(GameActions.RejuvenateHorse, HorseCare.Rest),
        GameAction.Of<RevealPhenotypeRequest, RevealPhenotypeResponse>(GameActions.RevealPhenotype, GeneTest.Reveal),
        GameAction.Of<ManageHorsesRequest, ManageHorsesResponse>(GameActions.ManageHorses, HorseTrade.Manage),
        GameAction.Of<BreedingRequest, BreedingResponse>(GameActions.BreedHorses, Breeding.Breed),
        GameAction.Of<SellBreedingRightsRequest, SellBreedingRightsResponse>(GameActions.SellBreedingRights, Breeding.SellRights),
        GameAction.Of<RenewBreedingRightRequest, RenewBreedingRightResponse>(GameActions.RenewBreedingRight, Breeding.RenewRight),
        GameAction.Of<RaceRequest, RaceResponse>(GameActions.Race, RaceDay.Run),
        GameAction.Of<PurchaseRequest, PurchaseResponse>(GameActions.Purchase, Shop.Purchase),
        GameAction.Of<UseActionPackRequest, UseActionPackResponse>(GameActions.UseActionPack, Shop.UseActionPack),
        GameAction.Of<ClaimQuestAwardRequest, ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, Quests.Claim) with { SendsGame = true },
        GameAction.Of<ClaimGiftsRequest, ClaimGiftsResponse>(GameActions.ClaimGifts, GiftBox.Claim) with { SendsGame = true },
        GameAction.Of<UpdateQuestsRequest, UpdateQuestsResponse>(GameActions.UpdateQuests, (_, _) => new())
            with { IsQuery = true, SendsGame = true, IsQuietAboutSeasons = true },
        GameAction.Of<AddGiftToInboxRequest, AddGiftToInboxResponse>(GameActions.AddGiftToInbox, AdGifts.AddWithoutFilm),
        GameAction.Of<UpdateInboxRequest, UpdateInboxResponse>(GameActions.UpdateInbox, (_, _) => new()) with { IsQuery = true, IsQuietAboutSeasons = true },
        GameAction.Of<RefreshOnlineStateRequest, RefreshOnlineStateResponse>(GameActions.RefreshOnlineState, (_, _) => new()) with { IsQuery = true },
        GameAction.Of<JoinLobbyRequest, JoinLobbyResponse>(GameActions.JoinLobby, Lobbies.Join),
        GameAction.Of<RefreshShardRequest, RefreshShardResponse>(GameActions.RefreshShard, Lobbies.Refresh) with { IsQuery = true, HasNoSnapshot = true },
        GameAction.Of<SetOnlineProfileRequest, SetOnlineProfileResponse>(GameActions.SetOnlineProfile, Profiles.Set),
        GameAction.Of<GetUserDetailsRequest, GetUserDetailsResponse>(GameActions.GetUserDetails, Profiles.Details) with { IsQuery = true },
        GameAction.Of<GetSeasonStatsRequest, GetSeasonStatsResponse>(GameActions.GetSeasonStats, Statistics.Get) with { IsQuery = true },
    }.ToDictionary(action => action.Name, StringComparer.Ordinal);
}
