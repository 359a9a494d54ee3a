using System.Globalization;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>What the player is asked to do: today, this week, this month and over a career.</summary>
internal static class QuestLists
{
    /// <param name="Short">The task, as row and toast name it.</param>
    /// <param name="Long">What Nell says about it: this is where the game is taught.</param>
    /// <param name="Group">Of a group the player sees one goal at a time, the nearest.</param>
    /// <param name="ShowsSteps">Every step gets a toast, not only the last.</param>
    /// <param name="Grade">Where only races or foals of a grade count.</param>
    /// <param name="Race">Where only this one counts; the game names the task after it.</param>
    /// <param name="Family">Of quests that share their texts, which may hold the count.</param>
    private sealed record Quest(string Id, string Short, string Long, string Type, string Action,
        int Count, object Reward, string? Group = null, bool ShowsSteps = false, string? Grade = null, string? Race = null, string? Family = null);

    private static readonly Quest[] Tutorial =
    [
        new("first_race", "Run your first race", "A horse may race once a month. Pick a distance and a surface that suit it.",
            "tutorial", "race_start", 1, Award.Cash(200)),
        new("first_training", "Train your horse", "What training adds, a horse keeps. It also raises form and costs energy; hard work costs weight, too.",
            "tutorial", "train", 1, Award.Cash(200)),
        new("first_feeding", "Feed your horse", "Hard work takes pounds off, feed puts them back. A horse runs best at its ideal weight.",
            "tutorial", "feed", 1, Award.Food("FOOD_TREATS", 2)),
        new("first_campaign", "Start in 3 races", "Three starts, and a breeder I know will lend you a stallion. Keep the right for your first foal.",
            "tutorial", "race_start", 3, Award.BreedingRight("breeding_030"), ShowsSteps: true),
        new("first_routine", "Train 4 times", "Each surface builds other strengths. Work on the shortest bar first.",
            "tutorial", "train", 4, Award.Boost("boost_stamina"), ShowsSteps: true),
        new("first_win", "Win a race",
            "Good form, full energy and the right weight win more races than luck. The first win lifts a horse out of the maiden class.",
            "tutorial", "race_win", 1, Award.Horseshoes(20)),
        new("first_rest", "Send a tired horse to rest",
            "When a horse has less than half its energy, Race and Train first offer the masseur or the spa. At zero, the paddock is free.",
            "tutorial", "rejuvenate_horse", 1, Award.Horseshoes(10)),
        new("first_foal", "Breed a foal", "Training only goes as far as a horse's talent. For more talent you need a foal by a better stallion.",
            "tutorial", "breed", 1, Award.Horseshoes(30)),
    ];

    private static readonly Quest[] Racing =
    [
        new("races_10", "Start in 10 races", "Read the conditions before the purse. A sprinter will not thank you for twelve furlongs.",
            "racing", "race_start", 10, Award.Cash(500), "races"),
        new("races_25", "Start in 25 races", "A horse shows its hidden skills in races. Try it on grass, in the mud, the other way round.",
            "racing", "race_start", 25, Award.Horseshoes(15), "races"),
        new("races_50", "Start in 50 races", "Two horses in the yard are two starts a month.", "racing", "race_start", 50, Award.Horseshoes(25), "races"),
        new("races_100", "Start in 100 races", "Careers are short. Have the next horse ready before this one is past its peak.",
            "racing", "race_start", 100, Award.Horseshoes(50), "races"),
        new("races_200", "Start in 200 races", "By now the starter knows your colours without his glasses.",
            "racing", "race_start", 200, Award.Horseshoes(100), "races"),
        new("races_400", "Start in 400 races", "There are stables that close after forty. You are not one of them.",
            "racing", "race_start", 400, Award.Horseshoes(120), "races"),
        new("races_550", "Start in 550 races", "The weather has beaten us more often than the others have.",
            "racing", "race_start", 550, Award.Horseshoes(120), "races"),
        new("races_700", "Start in 700 races", "I have worn out three pairs of boots at the rail. Send the bill to the stable.",
            "racing", "race_start", 700, Award.Horseshoes(150), "races"),
        new("races_850", "Start in 850 races", "The ladies at the tote know my order by now: tea, and the outsider.",
            "racing", "race_start", 850, Award.Horseshoes(150), "races"),
        new("races_1000", "Start in 1,000 races", "A thousand times eight horses, and my heart still goes when the gate opens.",
            "racing", "race_start", 1000, Award.BreedingRight("breeding_059"), "races"),
        new("races_1250", "Start in 1,250 races", "Somewhere there is a horse we have not met. I would like to see it.",
            "racing", "race_start", 1250, Award.Horseshoes(200), "races"),
        new("races_1500", "Start in 1,500 races", "You still check the girth yourself. Good.", "racing", "race_start", 1500, Award.Horseshoes(250), "races"),
        new("races_2000", "Start in 2,000 races", "They will name a race after this yard. Give them time.",
            "racing", "race_start", 2000, Award.Horseshoes(500), "races"),
        new("wins_3", "Win 3 races", "Short odds mean a good chance. A small race won pays better than a big one lost.",
            "racing", "race_win", 3, Award.Cash(500), "wins"),
        new("wins_10", "Win 10 races", "Wins move a horse up a class, where the purses are larger and so are the rivals.",
            "racing", "race_win", 10, Award.Horseshoes(30), "wins"),
        new("wins_25", "Win 25 races", "Winners get noticed. This many will open the door of a very good stud.",
            "racing", "race_win", 25, Award.BreedingRight("breeding_042"), "wins"),
        new("wins_50", "Win 50 races", "No horse does this alone. It takes a family.", "racing", "race_win", 50, Award.Horseshoes(150), "wins"),
        new("wins_75", "Win 75 races", "The photographer has stopped asking us to smile.", "racing", "race_win", 75, Award.Horseshoes(150), "wins"),
        new("wins_100", "Win 100 races", "I have seen it done twice in twenty years.", "racing", "race_win", 100, Award.BreedingRight("breeding_056"), "wins"),
        new("wins_135", "Win 135 races", "Lend somebody else the trophy polish.", "racing", "race_win", 135, Award.Horseshoes(200), "wins"),
        new("wins_175", "Win 175 races", "We need a longer shelf.", "racing", "race_win", 175, Award.Horseshoes(200), "wins"),
        new("wins_215", "Win 215 races", "It never gets old. I do.", "racing", "race_win", 215, Award.Horseshoes(250), "wins"),
        new("wins_250", "Win 250 races", "Nobody asks any more whose colours those are.",
            "racing", "race_win", 250, Award.BreedingRight("breeding_060"), "wins"),
        new("wins_500", "Win 500 races", "Now I have seen it done once.", "racing", "race_win", 500, Award.Horseshoes(1000), "wins"),
        new("trainings_10", "Train 10 times", "Heavy work teaches more and tires more. Before a race, keep it light.",
            "racing", "train", 10, Award.Horseshoes(10), "trainings"),
        new("trainings_25", "Train 25 times", "A boost adds to one morning's work. Spend it where there is room to grow.",
            "racing", "train", 25, Award.Boost("boost_speed", 2), "trainings"),
        new("trainings_100", "Train 100 times", "Form slips a little every month. Regular work keeps it up.",
            "racing", "train", 100, Award.Horseshoes(60), "trainings"),
        new("trainings_250", "Train 250 times", "Sleep is for people without horses.", "racing", "train", 250, Award.Boost("boost_burst", 4), "trainings"),
        new("trainings_400", "Train 400 times", "The gallop knows the way by now. So do the horses.",
            "racing", "train", 400, Award.Boost("boost_heart", 5), "trainings"),
        new("trainings_700", "Train 700 times", "The stopwatch is at the mender's again.", "racing", "train", 700, Award.Boost("boost_start", 6), "trainings"),
        new("trainings_1000", "Train 1,000 times", "A thousand mornings. Most of them were wet.", "racing", "train", 1000, Award.Horseshoes(200), "trainings"),
        new("feedings_10", "Feed 10 times", "Look at the scales first, then choose the bucket.", "racing", "feed", 10, Award.Food("FOOD_OATS", 3), "feedings"),
        new("feedings_50", "Feed 50 times", "Too heavy is as slow as too light, whatever the horse tells you.",
            "racing", "feed", 50, Award.Horseshoes(20), "feedings"),
        new("feedings_250", "Feed 250 times", "The oat merchant has bought a second house.", "racing", "feed", 250, Award.Horseshoes(50), "feedings"),
        new("feedings_600", "Feed 600 times", "They hear the bucket before I have touched it.", "racing", "feed", 600, Award.Horseshoes(100), "feedings"),
        new("trainings_1400", "Train 1,400 times", "One more, and then breakfast. As always.", "racing", "train", 1400, Award.Horseshoes(300), "trainings"),
        new("graded_giii", "Win a Grade III race", "Experts may run for bronze. The others there are bred for it, so bring a horse that is, too.",
            "racing", "graded_race_win", 1, Award.Horseshoes(40), "graded", Grade: "GIII"),
        new("graded_gii", "Win 3 Grade II races", "Silver asks for a grade A horse. That takes a generation or two.",
            "racing", "graded_race_win", 3, Award.Horseshoes(80), "graded", Grade: "GII"),
        new("graded_gi", "Win 5 Grade I races", "Gold. Twenty years, and I still take my hat off.",
            "racing", "graded_race_win", 5, Award.BreedingRight("breeding_058"), "graded", Grade: "GI"),
        new("graded_gi_25", "Win 25 Grade I races", "One is luck, five are a horse. Twenty-five are a stable.",
            "racing", "graded_race_win", 25, Award.Horseshoes(500), "graded", Grade: "GI"),
    ];

    private static readonly Quest[] Breeding =
    [
        new("foals_3", "Breed 3 foals", "A foal takes after both parents. Choose a stallion who is strong where your horse is weak.",
            "breeding", "breed", 3, Award.BreedingRight("breeding_037"), "foals"),
        new("foals_6", "Breed 6 foals", "A coat can skip a generation. The genetics page shows what a horse carries unseen.",
            "breeding", "breed", 6, Award.BreedingRight("breeding_047"), "foals"),
        new("foals_10", "Breed 10 foals", "Breed from your best each time, and every generation starts further up the hill.",
            "breeding", "breed", 10, Award.Horseshoes(100), "foals"),
        new("foals_25", "Breed 25 foals", "Not one of them like another. That is why I still get up for it.",
            "breeding", "breed", 25, Award.BreedingRight("breeding_054"), "foals"),
        new("foals_35", "Breed 35 foals", "We are running out of names. Not of hay, luckily.", "breeding", "breed", 35, Award.Horseshoes(200), "foals"),
        new("foals_50", "Breed 50 foals", "Half the horses at the races have your horses' ears.", "breeding", "breed", 50, Award.Horseshoes(300), "foals"),
        new("foals_75", "Breed 75 foals", "I knew the grandmother of every one of them.", "breeding", "breed", 75, Award.Horseshoes(400), "foals"),
        new("talent_b", "Breed a grade B foal", "What counts is the best that it can become: the big shield on its card.",
            "breeding", "breed_grade", 1, Award.Horseshoes(20), "talent", Grade: "B"),
        new("talent_a", "Breed a grade A foal", "Two good parents and a lucky night. Try again when the night was not lucky.",
            "breeding", "breed_grade", 1, Award.Horseshoes(50), "talent", Grade: "A"),
        new("talent_s", "Breed a grade S foal", "Such a foal is worth waiting for. You will know it when it stands up.",
            "breeding", "breed_grade", 1, Award.Horseshoes(100), "talent", Grade: "S"),
        new("talent_ss", "Breed a grade SS foal", "Above the best stallions there is nothing left but patience.",
            "breeding", "breed_grade", 1, Award.Horseshoes(250), "talent", Grade: "SS"),
        new("talent_ss_plus", "Breed a grade SS+ foal", "I have only read about one.",
            "breeding", "breed_grade", 1, Award.Horseshoes(1000), "talent", Grade: "SS+"),
        new("move_foal_1", "Give a grown foal a stall", "At two a foal is ready to race. It needs a stall of its own first.",
            "breeding", "move_foal_to_stable", 1, Award.Cash(300), "stalls"),
        new("move_foal_5", "Give 5 grown foals a stall", "A yard of your own breeding. That is what it was all for.",
            "breeding", "move_foal_to_stable", 5, Award.Horseshoes(50), "stalls"),
        new("move_foal_20", "Give 20 grown foals a stall", "Four generations under one roof. The roof has been mended twice.",
            "breeding", "move_foal_to_stable", 20, Award.Horseshoes(150), "stalls"),
        new("move_foal_35", "Give 35 grown foals a stall", "The swallows have moved out. Too much coming and going.",
            "breeding", "move_foal_to_stable", 35, Award.Horseshoes(200), "stalls"),
        new("move_foal_60", "Give 60 grown foals a stall", "Every door here has been kicked by three generations.",
            "breeding", "move_foal_to_stable", 60, Award.Horseshoes(300), "stalls"),
        new("lease_1", "Lease a stall", "Two stalls are yours for good. Further ones are leased by the year.", "breeding", "renew_lease", 1, Award.Cash(1000)),
        new("sell_1", "Sell a horse", "Not every foal is a champion. A sold horse makes room, and stays in the family tree.",
            "breeding", "sell_horse", 1, Award.Horseshoes(10)),
        new("retire_1", "Retire a horse", "A retired horse gives up its stall for the pasture. It has earned the grass.",
            "breeding", "retire_horse", 1, Award.Cash(500)),
    ];

    /// <summary>The classes whose great races make a collection: how often each of them is to be won, and what the first ones of a year pay.</summary>
    private static readonly (string Tier, int[] Wins, object[] Rewards)[] Trophies =
    [
        ("expert", [1], [Award.Cash(2000), Award.Food("FOOD_TREATS", 5), Award.Boost("boost_heart", 2)]),
        ("giii", [1], [Award.Cash(4000), Award.Horseshoes(10), Award.Boost("boost_start", 3)]),
        ("gii", [1, 3], [Award.Horseshoes(15), Award.Cash(7000), Award.Rest(100, 0, count: 2)]),
        ("gi", [1, 3, 6], [Award.Horseshoes(30), Award.Cash(12_000), Award.Boost("boost_speed", 5)]),
    ];

    /// <summary>The richest race of each month in those classes: a cabinet that takes a career to fill.</summary>
    private static IEnumerable<Quest> TrophyCabinet() =>
        from trophy in Trophies
        from wins in trophy.Wins
        from month in Enumerable.Range(0, Calendar.Months)
        select new Quest($"trophy_{trophy.Tier}_{month + 1:00}_{wins}", "Win a great race",
            "{class}, {month}. The richest race of the month in its class. Miss it, and it comes round again next year.",
            "racing", "race_win", wins, trophy.Rewards[month % trophy.Rewards.Length], "trophies_" + trophy.Tier,
            Race: Calendar.RichestRace(trophy.Tier, month), Family: "trophy");

    /// <summary>Small steps between the large ones, so that every evening of a career reaches something.</summary>
    private static IEnumerable<Quest> Milestones() =>
    [
        .. Every(10, 300, "wins", "race_win", "Win {countDisplay} races", "For every ten wins the lad paints another horseshoe on the stable door.",
            count => Award.Cash(count * 20)),
        .. Every(50, 2000, "races", "race_start", "Start in {countDisplay} races", "Fifty starts make a season. The next fifty make a habit.",
            count => count % 100 == 0 ? Award.Food("FOOD_TREATS", 4) : Award.Cash(count * 3)),
        .. Every(50, 2000, "trainings", "train", "Train {countDisplay} times", "Fifty more mornings. The kettle knows the hour by now.",
            count => Award.Boost(count % 100 == 0 ? "boost_stamina" : "boost_temper", 2)),
        .. Every(50, 2000, "feedings", "feed", "Feed {countDisplay} times", "Fifty buckets. The mice have stopped pretending to hide.",
            count => Award.Food("FOOD_OATS", count % 100 == 0 ? 5 : 3)),
        .. Every(5, 100, "foals", "breed", "Breed {countDisplay} foals", "Five more sets of legs, and each of them longer than the foal.",
            count => Award.Cash(count * 100), "breeding"),
        .. Every(25, 500, "online_races", "online_race_start", "Start in {countDisplay} online races",
            "The others out there have good horses and no manners. I like it.", count => Award.Cash(count * 20)),
        .. Every(10, 200, "online_wins", "online_race_win", "Win {countDisplay} online races",
            "Somewhere a stranger is looking up your name. Give him a reason.", count => count % 50 == 0 ? Award.Horseshoes(count) : Award.Cash(count * 50)),
        .. Every(2500, 10_000, "versus", Deeds.HoldBalance, "Save {countDisplay} versus points",
            "Have them all in hand at once. The prizes in the store can wait, they are good at it.", count => Award.Horseshoes(count / 100)),
    ];

    private static IEnumerable<Quest> Every(int step, int last, string goal, string action, string text, string note, Func<int, object> reward,
        string type = "racing") =>
        from number in Enumerable.Range(1, last / step)
        let count = number * step
        where !Racing.Concat(Breeding).Any(quest => quest.Action == action && quest.Count == count)
        select new Quest($"{goal}_{count}", text, note, type, action, count, reward(count), goal, Family: goal + "_more");

    private static readonly Quest[] Daily =
    [
        new("day_race", "Start in 2 races", "Start in 2 races today. Turn the month, and the same horse can run again.",
            "racing", "race_start", 2, Award.Cash(150), ShowsSteps: true),
        new("day_train", "Train twice", "Train twice today. Each horse works once a month.",
            "racing", "train", 2, Award.Food("FOOD_OATS", 1), ShowsSteps: true),
        new("day_feed", "Feed a horse", "Feed a horse today. The bucket comes after training.", "racing", "feed", 1, Award.Cash(50)),
        new("day_win", "Win a race", "Win a race today, in any class.", "racing", "race_win", 1, Award.Horseshoes(3)),
    ];

    private static readonly Quest[] Weekly =
    [
        new("week_race", "Start in 12 races", "Start in 12 races this week. Online races count, too.", "racing", "race_start", 12, Award.Horseshoes(10)),
        new("week_win", "Win 2 races", "Win 2 races this week.", "racing", "race_win", 2, Award.Horseshoes(10)),
        new("week_train", "Train 10 times", "Train 10 times this week. The pack of action points keeps until yours run out.",
            "racing", "train", 10, Award.ActionPack(12)),
        new("week_feed", "Feed 8 times", "Feed your horses 8 times this week.", "racing", "feed", 8, Award.Cash(400)),
    ];

    private static readonly Quest[] Monthly =
    [
        new("month_race", "Start in 40 races", "Start in 40 races this month. I mean the month on your own wall, not the yard's.",
            "racing", "race_start", 40, Award.Horseshoes(30)),
        new("month_win", "Win 8 races", "Win 8 races this month.", "racing", "race_win", 8, Award.Horseshoes(40)),
        new("month_rest", "Rest tired horses 3 times", "Give tired horses a rest 3 times this month.", "racing", "rejuvenate_horse", 3, Award.Cash(1000)),
        new("month_breed", "Breed 2 foals", "Breed 2 foals this month.", "breeding", "breed", 2, Award.Horseshoes(25)),
    ];

    private static readonly Quest[] Season =
    [
        new("season_race_3", "Start in 3 online races", "Start in 3 online races this season. One goes off every five minutes.",
            "racing", "online_race_start", 3, Award.Cash(500)),
        new("season_race_15", "Start in 15 online races", "Start in 15 online races this season. A few a day keep a stable climbing.",
            "racing", "online_race_start", 15, Award.Horseshoes(15)),
        new("season_win", "Win 2 online races", "Win 2 online races this season. Fee and purse follow your horse's grade.",
            "racing", "online_race_win", 2, Award.Horseshoes(15)),
    ];

    public static void Write(Output output, Texts texts)
    {
        output.Json("achievements",
            Lists(texts, ("career", "Achievements", "achievements", [.. Racing, .. Milestones(), .. TrophyCabinet(), .. Breeding]),
                ("tutorial", "First steps", "tutorial", Tutorial)));
        output.Json("dailyquests", Lists(texts, ("daily", "Daily", "daily", Daily)));
        output.Json("weeklyquests", Lists(texts, ("weekly", "Weekly", "weekly", Weekly)));
        output.Json("monthlyquests", Lists(texts, ("monthly", "Monthly", "monthly", Monthly)));
        output.Json("seasonquests", Lists(texts, ("season", "Season", "season", Season)));
        foreach (string type in (string[])["dynamicquests", "seriesquests"]) output.Json(type, Lists(texts));
    }

    private static object Lists(Texts texts, params (string Id, string Title, string Type, Quest[] Quests)[] lists) => new
    {
        questlists = lists.Select(list => new
        {
            id = list.Id,
            title = texts.Add("questlist_" + list.Id, list.Title),
            type = list.Type,
            quests = list.Quests.Select(quest => quest.Id),
        }),
        quests = new { quests = lists.SelectMany(list => list.Quests).Select(quest => Entry(texts, quest)) },
    };

    private static object Entry(Texts texts, Quest quest) => new
    {
        id = quest.Id,
        infoshort = texts.Add($"quest_{quest.Family ?? quest.Id}_short", quest.Short),
        infolong = texts.Add($"quest_{quest.Family ?? quest.Id}_long", quest.Long),
        type = quest.Type,
        awards = (object[])[quest.Reward],
        criteria = (object[])[new { action = quest.Action, count = quest.Count, @params = ParametersOf(quest) }],
        group_id = quest.Group,
        show_progress_options = quest.ShowsSteps ? "always" : "only_on_complete",
    };

    private static object? ParametersOf(Quest quest) =>
        quest.Race is not null ? new { race_id = quest.Race }
        : quest.Grade is not null ? new { grade = quest.Grade }
        : quest.Action == Deeds.HoldBalance ? new { vs_points_balance = quest.Count.ToString(CultureInfo.InvariantCulture) }
        : null;
}
