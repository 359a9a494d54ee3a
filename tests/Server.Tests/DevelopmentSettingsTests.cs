using System.Text.Json.Nodes;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class DevelopmentSettingsTests
{
    private static readonly RuleBook Rules =
        new(EventCalendar.Dated(new ContentHost(ServerFixture.ContentFolder).Configuration, EventCalendar.PeriodAt(DateTime.UtcNow)));

    public static TheoryData<string, Func<Stable, GameState, bool>> Players => new()
    {
        { "new", (stable, game) => game is { CompletedMonths: 0, TutorialStepsCompleted.Count: 0 } && stable.Horses.Count == 1 },
        { "month 11", (stable, game) => game.CompletedMonths == 11 && stable.Horses.Count(horse => horse.RacingStatus == RacingStatus.Racing) == 4
            && stable.Horses.Any(horse => horse.CurrentAgeMonths == horse.RetirementAgeMonths - 1)
            && stable.StableSlots.All(stall => stall.State != LeasableSlotStates.Available) && stable.StableSlots.Any(stall => stall.LeaseEndMonth == 12) },
        { "rich", (stable, game) => stable.Horses.Count == 8 && stable.Horses.Count(horse => horse.RacingStatus == RacingStatus.NotInStable) == 3
            && stable.UnlockedTrainingSurfaces.Count == 6 && stable.Horses.Any(horse => horse.CurrentAgeMonths == horse.AdultAgeMonths - 1) },
        { "online", (stable, game) => stable.Horses.Any(horse => horse.RaceTier == Model.HorseTiers.Expert) },
    };

    /// <summary>Also for a player who has long been playing: his game must take the prepared state for a new one.</summary>
    [Theory]
    [MemberData(nameof(Players))]
    public async Task TheNextStartFindsAPreparedPlayer(string name, Func<Stable, GameState, bool> isAsDescribed)
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        await fixture.Change(new DevelopmentSettings { Player = name });
        await client.StartSession();

        Assert.True(isAsDescribed(client.Read<Stable>(DataHunkIDs.Stable), client.Read<GameState>(DataHunkIDs.GameState)));
        var validator = new Validator(new ValidationContext
        {
            Now = DateTime.UtcNow.AddSeconds(1),
            StudIds = Rules.Studs.BreedersByID.Keys, QuestIds = Rules.QuestIds
        });
        Assert.Empty(client.Hunks.SelectMany(hunk => validator.CheckContent(hunk.Key, hunk.Value.Content)));
        await client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
        uint month = client.Read<GameState>(DataHunkIDs.GameState).CompletedMonths;
        await client.StartSession();
        Assert.Equal(month, client.Read<GameState>(DataHunkIDs.GameState).CompletedMonths);
    }

    [Fact]
    public async Task RacesPointsClockAndAnswersFollowTheSettingsWhileTheServerRuns()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        var sundayNight = new DateTime(2030, 6, 16, 23, 50, 0, DateTimeKind.Utc);
        await fixture.Change(new DevelopmentSettings
        {
            Calendar = sundayNight, Meeting = true, NextPlace = 6, PointSeconds = 0.01, PointCap = 99,
            Answers = new()
            {
                ["feed-horse"] = new AnswerRule { ErrorType = "SYSTEM", ErrorMessage = "no hay" }, ["update-inbox"] = new AnswerRule { LoseReply = true },
            },
        });
        InitializeSessionResponse session = await client.StartSession();
        Assert.InRange((DateTime)session.AuthoritativeTime - sundayNight, TimeSpan.FromSeconds(-1), TimeSpan.FromMinutes(1));
        Assert.Equal(2, session.ConfigurationSpecifications.Count(file => file.Type == "schedulemodule"));
        Assert.Equal(99u, client.Read<GameState>(DataHunkIDs.GameState).ActionsBalance);
        JsonObject again = (await client.Call(GameActions.InitializeSession, new InitializeSessionRequest())).Payload;
        string rules = (string)again["configs"]!.AsArray().Single(file => (string?)file!["type"] == "runtime")!["url"]!;
        using var http = LocalServer.NewClient();
        Assert.Contains("\"actionsCap\":99", await http.GetStringAsync((string)again["config_root"]! + rules));

        RaceResponse race = await client.Do<RaceResponse>(GameActions.Race,
            new RaceRequest { HorseID = "1", RaceID = "test_january_expert_grass_turn_right_rainy_night", ExhaustsHorse = true });
        Assert.Equal(6u, race.Results[race.UserSignature].FinishPosition);
        Assert.Equal("no hay", (await client.Call(GameActions.FeedHorse, new FeedRequest())).ErrorMessage);
        await Assert.ThrowsAnyAsync<HttpRequestException>(() => client.Call(GameActions.UpdateInbox, new UpdateInboxRequest()));
    }
}
