using Klavern.Engine;
using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>The player's world follows a career on the real server, request by request, without a word in the log.</summary>
public sealed class MonthsOnTheServerTests : PlayerTest
{
    private readonly string _dataFolder = Directory.CreateTempSubdirectory("klavern-months-").FullName;

    public override void Dispose()
    {
        Directory.Delete(_dataFolder, recursive: true);
        base.Dispose();
    }

    [Theory]
    [InlineData("new", 6)]
    [InlineData("rich", 6)]
    [InlineData("online", 2)]
    public async Task TheWorldFollowsTheServer(string player, int months)
    {
        await using var server = LocalServer.Start(_dataFolder, new ServerSettings
        {
            ContentFolder = ContentFolder.Path,
            Development = new DevelopmentSettings { Seed = 7, Player = player, PointSeconds = 0.001 },
        });
        using var client = await SignedClient.Connect(server.BaseAddress);
        var session = await client.StartSession();
        TimeKeeper.PeriodDuration = session.SeasonPeriodConfig.OnlinePeriodDuration;
        await Configure(session);
        Take(session);

        for (int month = 0; month < months; month++)
        {
            uint monthsPlayed = User.Game.MonthsPlayed;
            foreach (string id in User.Stable.StableHorses.Select(horse => horse.ID).ToList())
            {
                if (ScheduleHelper.GetRecommendedRace(User.Stable.HorsesByID[id]) is { } race)
                    Take(await client.Do<RaceResponse>(GameActions.Race, new RaceRequest
                    {
                        HorseID = id, RaceID = race.ID, CompletedTutorialSteps = User.Game.CachedTutorialSteps,
                    }));
                if (CanTrain(User.Stable.HorsesByID[id]))
                    Take(await client.Do<TrainHorseResponse>(GameActions.TrainHorse, new TrainHorseRequest
                    {
                        HorseId = id, Surface = "dirt", Competition = "solo", Exertion = "light", CompletedTutorialSteps = User.Game.CachedTutorialSteps,
                    }));
            }
            Take(await client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest
            {
                CompletedTutorialSteps = User.Game.CachedTutorialSteps, UpdateTimeStamps = UpdateScheduler.LastUpdateTimestamps,
            }));
            Assert.Equal(monthsPlayed + 1, User.Game.MonthsPlayed);
        }
        await server.StopAsync();
        Assert.True(User.Game.Races > 0);

        void Take(IStateResponse reply)
        {
            ServerCache.HandleDataUpdate(reply.Snapshot, notifyImmediately: true);
            UpdateScheduler.Schedule(reply.UpdateCommands);
            UpdateScheduler.Publish();
            AssertSameWorld(client);
            AskEverything();
            Assert.Empty(TakeLog());
        }
    }

    private static async Task Configure(InitializeSessionResponse session)
    {
        using var http = LocalServer.NewClient();
        var texts = new List<(string Type, string Text)>();
        foreach (var file in session.ConfigurationSpecifications)
            texts.Add((file.Type, await http.GetStringAsync(new Uri(new Uri(session.ConfigDataRoot), file.Url))));
        ConfigurationManager.Use(type => [.. texts.Where(file => file.Type == type).Select(file => file.Text)]);
    }

    private static bool CanTrain(Horse horse) =>
        !horse.TrainedToday && !horse.IsResting && horse.GetModule<RacingModule>().Energy.Current > TrainingManager.GetRestCutoff() &&
        User.Wallet.HasSufficientFunds(TrainingManager.GetCost("dirt_solo_light") * 2 + new Actions(1));

    private static void AssertSameWorld(SignedClient client)
    {
        var game = client.Read<GameState>(DataHunkIDs.GameState);
        Assert.Equal((game.CashBalance, game.HorseshoesBalance, game.VersusPointsBalance),
            (User.Wallet.Cash, User.Wallet.Horseshoes, User.Wallet.VersusPoints));
        var stable = client.Read<Model.Stable>(DataHunkIDs.Stable);
        Assert.Equal(
            stable.Horses.Select(horse => (horse.ID, horse.Name, horse.GradeValue())),
            User.Stable.LivingHorses.Select(horse => (horse.ID, horse.Name, horse.LetterGrade.Value)));
        Assert.Equal(client.Read<Model.Inventory>(DataHunkIDs.Inventory).Items.Sum(item => item.Number), User.Inventory.ItemCount);
        Assert.Equal(client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts.Count, User.Inbox.UnclaimedGifts.Count);
    }

    /// <summary>What the screens ask. Every horse named anywhere must be found.</summary>
    private static void AskEverything()
    {
        var stable = User.Stable;
        Assert.Equal(stable.LivingHorses.Count, stable.OrderedHorses.Count);
        Assert.NotNull(User.CurrentHorse);
        _ = (stable.HasLeaseConflicts(), stable.HasOpenStableSlot, stable.PastureHorses, stable.RetiredHorses, stable.Foals);
        foreach (var horse in stable.HorsesByID.Values)
        {
            var bloodline = horse.GetModule<BloodlineModule>();
            Assert.All(new[] { bloodline.Parent1, bloodline.Parent2 }.Where(id => !string.IsNullOrEmpty(id)), id => Assert.NotNull(HorseFinder.FindHorse(id)));
        }
        foreach (var horse in stable.LivingHorses)
        {
            Assert.NotNull(horse.CurrentJockey);
            _ = (ScheduleHelper.GetQualifiedRaces(horse), horse.GetModule<RacingModule>().FullAttributes, stable.GetLocationType(horse));
        }
        _ = ScheduleHelper.GetTrophyRaces((Months)User.Game.Month);
        Assert.All(User.Inventory.GetBreedingContracts(true), right => Assert.NotNull(right.Key.Horse));
        _ = (User.Inventory.GetActionPacks(), User.Inventory.GetRejuvenationItems(), User.Inventory.AmountOwned(CommonItemTypes.FoodHay));

        Assert.NotNull(User.Profile.SeasonProgress);
        _ = (User.Inbox.GetNewGiftSources(), User.Inbox.GetGiftsBySource(GiftSourceTypes.RankRewards));
        _ = DailyBonusHelper.GetActiveDailyBonusCollections().ConvertAll(DailyBonusHelper.GetGifts);
        foreach (var season in new[] { OnlineState.LastSeason, OnlineState.CurrentSeason, OnlineState.NextSeason }.OfType<SeasonState>())
            foreach (var lobby in season.Lobbies) _ = (OnlineState.GetLobby(lobby.ID, season.SeasonNumber).State, season.PlayerPercentile);
    }
}
