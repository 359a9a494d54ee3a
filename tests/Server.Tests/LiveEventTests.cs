using System.Text;
using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;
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
        int period = EventCalendar.PeriodAt(Today);

        await client.Do<RaceResponse>(GameActions.Race, Cup());
        Assert.Equal(QuestStatus.InProgress, Status("final"));
        Assert.False((await client.Call(GameActions.Race, Cup())).IsSuccess, "A locked task's race uses up the month's start.");
        await Train("2");
        Assert.Equal((QuestStatus.Complete, 1), (Status("train"), (int)Quests()[$"event_prize_{period}"].TotalStepsComplete));
        await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = [$"event_train_{period}"] });

        await fixture.Change(new DevelopmentSettings { Calendar = Today.AddDays(14), NextPlace = 1 });
        await client.StartSession();
        Assert.False(Quests().ContainsKey($"event_train_{period}"));
        period++;
        Assert.Equal(QuestStatus.InProgress, Status("train"));

        await Train("3");
        await fixture.Change(new DevelopmentSettings { Calendar = Today.AddDays(28) });
        await client.StartSession();
        Assert.Contains(client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts, gift => gift.GlobalGiftID == $"quest-event_train_{period}");

        await fixture.Change(new DevelopmentSettings { Calendar = Today });
        await client.StartSession();
        period--;
        Assert.Equal((QuestStatus.Claimed, 1), (Status("train"), (int)Quests()[$"event_prize_{period}"].TotalStepsComplete));

        IReadOnlyDictionary<string, QuestProgress> Quests() => client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests;
        QuestStatus Status(string task) => Quests()[$"event_{task}_{period}"].Status;
        Task Train(string horse) => client.Do<TrainHorseResponse>(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = horse, Surface = "dirt", Competition = "solo", Exertion = "light" });
        RaceRequest Cup() => new() { HorseID = "2", RaceID = $"event_cup_{period}", ExhaustsHorse = false };
    }

    [Fact]
    public async Task OnlyRacesOfTheRunningNightsCountForThem()
    {
        await using var fixture = new ServerFixture(new DevelopmentSettings { Calendar = Today, Player = "rich" });
        SignedClient client = await fixture.Join();
        int period = EventCalendar.PeriodAt(Today);

        await Race("3", NightRace("amateur"));
        await Race("2", "expert_05_1");
        Assert.Equal(1, Starts());

        string last = NightRace("introductory");
        period++;
        Assert.NotEqual(last, NightRace("introductory"));
        await fixture.Change(new DevelopmentSettings { Calendar = Today.AddDays(14) });
        await Race("1", last);
        Assert.Equal(0, Starts());

        Task Race(string horse, string race) =>
            client.Do<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = horse, RaceID = race, ExhaustsHorse = true });
        int Starts() => (int)client.Read<GameState>(DataHunkIDs.GameState).ActiveQuests[$"event_night_starts_{period}"].TotalStepsComplete;
        string NightRace(string tier) => RulesOf(period).Races.Values
            .Single(race => race.ID.StartsWith(tier + "_05", StringComparison.Ordinal) && race.Conditions.Time == TimeOfDay.NIGHT).ID;
    }

    [Fact]
    public void EveryFestivalHasAnotherRaceAndAnotherPrizeThanTheLast()
    {
        var festivals = Enumerable.Range(600, 35).Select(period =>
        {
            RuleBook rules = RulesOf(period);
            string race = KlavernJson.Write(rules.Races[$"event_cup_{period}"].Conditions);
            return (Race: race, Prize: KlavernJson.Write(rules.Quests[$"event_final_{period}"].Quest.Awards));
        }).ToArray();
        Assert.All(festivals.Zip(festivals.Skip(1)), pair => Assert.True(pair.First.Race != pair.Second.Race && pair.First.Prize != pair.Second.Prize));
        Assert.Equal(festivals.Length, festivals.Distinct().Count());
    }

    [Fact]
    public void TheRunningFestivalIsTheFirstNews()
    {
        var news = RuleFiles(600).Single(file => file.Type == ConfigurationTypes.News);
        Assert.Equal(["event_festival_600", "breeding", "calendar", "welcome"],
            KlavernJson.Read<NewsConfiguration>(Encoding.UTF8.GetString(news.Bytes))!.NewsItems.Select(item => item.ID));
    }

    private static RuleBook RulesOf(int period) => new(RuleFiles(period));

    private static List<ConfigurationFile> RuleFiles(int period) => EventCalendar.Dated(new ContentHost(ServerFixture.ContentFolder).Configuration, period);
}
