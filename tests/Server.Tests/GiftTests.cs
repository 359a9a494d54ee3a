using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class GiftTests
{
    private static readonly DateTime FirstDay = new(2040, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>The running event has a track of its own.</summary>
    private static bool IsOfTheWeek(Gift gift) => gift.GlobalGiftID.StartsWith("week:", StringComparison.Ordinal);

    [Theory]
    [InlineData(true, 10, 3)]
    [InlineData(false, 7, 7)]
    public async Task TheBonusGivesOneGiftADayAndOnlyALoopingOneStartsAgain(bool loops, int gifts, int progress)
    {
        await using var fixture = new ServerFixture(new DevelopmentSettings { Calendar = FirstDay });
        string content = ServerFixture.ContentWith("dailybonus.json", "\"looping\": true", loops ? "\"looping\":true" : "\"looping\":false");
        await fixture.Restart(content);
        SignedClient client = await fixture.Join();
        Assert.Equal("week:week_day_1", Assert.Single(Inbox().NewGifts, IsOfTheWeek).GlobalGiftID);

        // The same day again, the clock set back, then far ahead, and the same day each time between; a missed day loses nothing.
        foreach (int day in (int[])[0, -3, 0, 40, 0]) await StartOn(day);
        Assert.Equal((2, 0), (Inbox().UnclaimedGifts.Count(IsOfTheWeek), Inbox().NewGifts.Count));
        foreach (int day in (int[])[1, 2, 5, 6, 7, 8, 9, 10]) await StartOn(day);
        Assert.Equal((gifts, progress), (Inbox().UnclaimedGifts.Count(IsOfTheWeek), Inbox().CollectionProgresses["week"]));
        Directory.Delete(content, recursive: true);

        Inbox Inbox() => client.Read<Inbox>(DataHunkIDs.Inbox);

        async Task StartOn(int day)
        {
            await fixture.Change(new DevelopmentSettings { Calendar = FirstDay.AddDays(day) });
            await client.StartSession();
        }
    }

    /// <summary>Midnight passes while the finished quest is on the screen, and once more before the player looks into his inbox.</summary>
    [Fact]
    public async Task AFinishedQuestIsPaidAlsoAfterItsDay()
    {
        await using var fixture = new ServerFixture(new DevelopmentSettings { Calendar = FirstDay, Player = "returning" });
        SignedClient client = await fixture.Join();
        uint cash = Cash();
        Assert.Equal(QuestStatus.Complete, client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests["day_race"].Status);
        await fixture.Change(new DevelopmentSettings { Calendar = FirstDay.AddDays(1) });
        Assert.Equal(["day_race"], await Claim());
        Assert.Equal(cash + 150, Cash());
        Assert.Empty(await Claim());

        await client.Do<UpdateInboxResponse>(GameActions.UpdateInbox, new UpdateInboxRequest());
        Gift prize = Assert.Single(client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts, gift => gift.Source!.Type == GiftSourceTypes.Quest);
        Assert.Equal("quest-day_win", prize.GlobalGiftID);

        uint Cash() => client.Read<GameState>(DataHunkIDs.GameState).CashBalance;

        async Task<List<string>> Claim() => (await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards,
            new ClaimQuestAwardRequest { questIds = ["day_race", "made up"] })).ClaimedQuestIDs;
    }

    /// <summary>A sponsor's gift must not take the place of a season's award that is still to be revealed.</summary>
    [Fact]
    public async Task AnotherGiftDoesNotMakeTheFirstOneOld()
    {
        await using var fixture = new ServerFixture(new DevelopmentSettings { Calendar = FirstDay, FreeGifts = true });
        SignedClient client = await fixture.Join();
        await client.Do<AddGiftToInboxResponse>(GameActions.AddGiftToInbox, new AddGiftToInboxRequest());
        await client.Do<UpdateInboxResponse>(GameActions.UpdateInbox, new UpdateInboxRequest());
        Assert.Superset(new HashSet<GiftSourceTypes> { GiftSourceTypes.DailyBonus, GiftSourceTypes.Adwatch },
            client.Read<Inbox>(DataHunkIDs.Inbox).NewGifts.Select(gift => gift.Source!.Type).ToHashSet());
    }

    [Fact]
    public async Task AGiftPaysOnce()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        uint cash = client.Read<GameState>(DataHunkIDs.GameState).CashBalance;
        string id = client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts.Single(IsOfTheWeek).PlayerGiftID!;

        Assert.Equal([id], await Claim());
        Assert.Empty(await Claim());
        Assert.Equal(cash + 200, client.Read<GameState>(DataHunkIDs.GameState).CashBalance);
        Assert.DoesNotContain(client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts, IsOfTheWeek);

        async Task<List<string>> Claim() => (await client.Do<ClaimGiftsResponse>(GameActions.ClaimGifts,
            new ClaimGiftsRequest { GiftIDs = [id, null!, "made up", id] })).ClaimedGiftIDs;
    }
}
