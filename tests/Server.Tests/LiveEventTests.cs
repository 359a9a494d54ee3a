using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class LiveEventTests
{
    private static readonly DateTime Today = new(2041, 2, 7, 12, 0, 0, DateTimeKind.Utc);

    [Fact]
    public async Task TasksCountInTheirOrderAndBeginAnewWithTheNextFortnightButNotWithAClockSetBack()
    {
        await using var fixture = new ServerFixture(new DevelopmentSettings { Calendar = Today, Player = "rich", NextPlace = 1 });
        SignedClient client = await fixture.Join();
        string horse = client.Read<Stable>(DataHunkIDs.Stable).Horses[0].ID;
        int period = EventCalendar.PeriodAt(Today);

        await Win("cup");
        Assert.Equal(QuestStatus.InProgress, Status("final"));
        Assert.False((await client.Call(GameActions.Race, Entry("cup"))).IsSuccess, "A locked task's race uses up the month's start.");
        await Win("daybreak");
        Assert.Equal((QuestStatus.Complete, 1), (Status("trial"), (int)Quests()[$"event_prize_{period}"].TotalStepsComplete));
        await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = [$"event_trial_{period}"] });

        await fixture.Change(new DevelopmentSettings { Calendar = Today.AddDays(14), NextPlace = 1 });
        await client.StartSession();
        Assert.False(Quests().ContainsKey($"event_trial_{period}"));
        period++;
        Assert.Equal(QuestStatus.InProgress, Status("trial"));

        await Win("daybreak");
        await fixture.Change(new DevelopmentSettings { Calendar = Today.AddDays(28) });
        await client.StartSession();
        Assert.Contains(client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts, gift => gift.GlobalGiftID == $"quest-event_trial_{period}");

        await fixture.Change(new DevelopmentSettings { Calendar = Today });
        await client.StartSession();
        period--;
        Assert.Equal((QuestStatus.Claimed, 1), (Status("trial"), (int)Quests()[$"event_prize_{period}"].TotalStepsComplete));

        IReadOnlyDictionary<string, QuestProgress> Quests() => client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests;
        QuestStatus Status(string task) => Quests()[$"event_{task}_{period}"].Status;
        RaceRequest Entry(string race) => new() { HorseID = horse, RaceID = $"event_{race}_{period}", ExhaustsHorse = false };
        Task Win(string race) => client.Do<RaceResponse>(GameActions.Race, Entry(race));
    }
}
