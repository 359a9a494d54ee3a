using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>A career lasts for years: meanwhile rules change and clocks are set.</summary>
public class LongCareerTests
{
    [Fact]
    public async Task ABoostThatWasTunedIsStillTheSameItem()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        await Buy();
        string tuned = ServerFixture.ContentWith("trainingboosts.json", "120", "125");
        await fixture.Restart(tuned);
        client = await fixture.Join(client.Secret);
        await Buy();

        InventoryItem boost = client.Read<Inventory>(DataHunkIDs.Inventory).Items.Single(item => item.MyType == InventoryTypes.TrainingBoost);
        Assert.Equal((2u, 125), (boost.Number, (int)boost.Item["additiveEffects"]!["SPEED"]![0]!));
        Directory.Delete(tuned, recursive: true);

        Task Buy() => client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "training_boost_speed" });
    }

    [Fact]
    public async Task AQuestThatAsksForLessCanStillBeCompleted()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        string easier = ServerFixture.ContentWith("dailyquests.json", "\"count\": 2", "\"count\": 1");
        await fixture.Restart(easier);
        client = await fixture.Join(client.Secret);
        await client.Do<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = "1", RaceID = "introductory_01_1", ExhaustsHorse = true });
        Assert.Equal(QuestStatus.Complete, client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests["day_race"].Status);
        Directory.Delete(easier, recursive: true);
    }

    [Fact]
    public async Task DailyQuestsGoOnWhenAClockThatWasAheadIsSetRight()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        Assert.Equal(1, await StepsOn(new DateTime(2040, 5, 1), races: true));
        Assert.Equal(1, await StepsOn(new DateTime(2030, 5, 1)));
        Assert.Equal(0, await StepsOn(new DateTime(2030, 5, 2)));
        // Before the first season there is no calendar, but there is a game.
        Assert.Equal(0, await StepsOn(new DateTime(2001, 1, 1)));

        async Task<int> StepsOn(DateTime day, bool races = false)
        {
            await fixture.Change(new DevelopmentSettings { Calendar = DateTime.SpecifyKind(day, DateTimeKind.Utc) });
            await client.StartSession();
            if (races) await client.Do<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = "1", RaceID = "introductory_01_1", ExhaustsHorse = true });
            return client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests["day_race"].TotalStepsComplete;
        }
    }
}
