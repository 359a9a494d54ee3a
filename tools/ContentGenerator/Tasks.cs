namespace Klavern.ContentGenerator;

/// <summary>Quests, the daily bonus and the news.</summary>
internal static class Tasks
{
    private sealed record Task(string Id, string Short, string Long, string Type, string Action, int Count, object Reward, string? Group = null);

    private static readonly Task[] Tutorial =
    [
        new("first_race", "Run your first race", "Enter a race with your horse.", "tutorial", "race_start", 1, Award.Cash(200)),
        new("first_training", "Train your horse", "Training makes a horse faster for good.", "tutorial", "train", 1, Award.Cash(200)),
        new("first_feeding", "Feed your horse", "Bring your horse closer to its ideal weight.", "tutorial", "feed", 1, Award.Food("FOOD_TREATS", 2)),
        new("first_win", "Win a race", "The first win lifts your horse out of the maiden class.", "tutorial", "race_win", 1, Award.Horseshoes(20)),
        new("first_foal", "Breed a foal", "Choose a stud and breed your own champion.", "tutorial", "breed", 1, Award.Horseshoes(30)),
    ];

    private static readonly Task[] Career =
    [
        new("races_10", "Seasoned", "Start in 10 races.", "racing", "race_start", 10, Award.Cash(500), "races"),
        new("races_50", "Regular", "Start in 50 races.", "racing", "race_start", 50, Award.Horseshoes(25), "races"),
        new("races_200", "Fixture of the turf", "Start in 200 races.", "racing", "race_start", 200, Award.Horseshoes(100), "races"),
        new("wins_3", "On the board", "Win 3 races.", "racing", "race_win", 3, Award.Cash(500), "wins"),
        new("wins_10", "Crowd favourite", "Win 10 races.", "racing", "race_win", 10, Award.Horseshoes(30), "wins"),
        new("wins_50", "Hall of fame", "Win 50 races.", "racing", "race_win", 50, Award.Horseshoes(150), "wins"),
        new("trainings_25", "Early mornings", "Train 25 times.", "racing", "train", 25, Award.Boost("boost_speed", 2), "trainings"),
        new("trainings_100", "Master trainer", "Train 100 times.", "racing", "train", 100, Award.Horseshoes(60), "trainings"),
        new("foals_3", "Growing family", "Breed 3 foals.", "breeding", "breed", 3, Award.Horseshoes(30), "foals"),
        new("foals_10", "Bloodline", "Breed 10 foals.", "breeding", "breed", 10, Award.Horseshoes(100), "foals"),
        new("retire_1", "Well earned rest", "Retire a horse.", "breeding", "retire_horse", 1, Award.Cash(500)),
        new("move_foal_1", "Room for the young", "Bring a grown foal into the stable.", "breeding", "move_foal_to_stable", 1, Award.Cash(300)),
    ];

    private static readonly Task[] Daily =
    [
        new("day_race", "A day at the races", "Start in 2 races today.", "racing", "race_start", 2, Award.Cash(150)),
        new("day_train", "Morning work", "Train 2 times today.", "racing", "train", 2, Award.Food("FOOD_OATS", 1)),
        new("day_feed", "Full manger", "Feed your horses once today.", "racing", "feed", 1, Award.Cash(50)),
    ];

    private static readonly Task[] Weekly =
    [
        new("week_race", "Race week", "Start in 12 races this week.", "racing", "race_start", 12, Award.Horseshoes(10)),
        new("week_win", "Winning week", "Win 2 races this week.", "racing", "race_win", 2, Award.Horseshoes(10)),
        new("week_train", "Hard yards", "Train 10 times this week.", "racing", "train", 10, Award.ActionPack(12)),
    ];

    private static readonly Task[] Monthly =
    [
        new("month_race", "Long campaign", "Start in 40 races this month.", "racing", "race_start", 40, Award.Horseshoes(30)),
        new("month_win", "Headline maker", "Win 8 races this month.", "racing", "race_win", 8, Award.Horseshoes(40)),
        new("month_rest", "Good care", "Give tired horses a rest 3 times this month.", "racing", "rejuvenate_horse", 3, Award.Cash(1000)),
    ];

    public static void Write(Output output, Texts texts)
    {
        output.Json("achievements", Lists(texts, ("career", "Achievements", "achievements", Career), ("tutorial", "First steps", "tutorial", Tutorial)));
        output.Json("dailyquests", Lists(texts, ("daily", "Daily", "daily", Daily)));
        output.Json("weeklyquests", Lists(texts, ("weekly", "Weekly", "weekly", Weekly)));
        output.Json("monthlyquests", Lists(texts, ("monthly", "Monthly", "monthly", Monthly)));
        foreach (string type in (string[])["dynamicquests", "seasonquests", "seriesquests"]) output.Json(type, Lists(texts));
        output.Json("dailybonus", DailyBonus(texts));
        output.Json("news", new { items = News(texts) });
    }

    private static object Lists(Texts texts, params (string Id, string Title, string Type, Task[] Tasks)[] lists) => new
    {
        questlists = lists.Select(list => new
        {
            id = list.Id,
            title = texts.Add("questlist_" + list.Id, list.Title),
            type = list.Type,
            quests = list.Tasks.Select(task => task.Id),
        }),
        quests = new { quests = lists.SelectMany(list => list.Tasks).Select(task => Quest(texts, task)) },
    };

    private static object Quest(Texts texts, Task task) => new
    {
        id = task.Id,
        infoshort = texts.Add($"quest_{task.Id}_short", task.Short),
        infolong = texts.Add($"quest_{task.Id}_long", task.Long),
        type = task.Type,
        awards = (object[])[task.Reward],
        criteria = (object[])[new { action = task.Action, count = task.Count }],
        group_id = task.Group,
        show_progress_options = "only_on_complete",
    };

    private static object DailyBonus(Texts texts)
    {
        (string Title, string Sprite, int Count, object Award)[] days =
        [
            ("{countDisplay} cash", "cash01", 200, Award.Cash(200)), ("{countDisplay} oats", "food_oats", 2, Award.Food("FOOD_OATS", 2)),
            ("{countDisplay} horseshoes", "gold01", 5, Award.Horseshoes(5)), ("{countDisplay} cash", "cash01", 400, Award.Cash(400)),
            ("{countDisplay} action points", "action_full_recharge", 12, Award.ActionPack(12)), ("{countDisplay} treats", "food_treats", 3, Award.Food("FOOD_TREATS", 3)),
            ("{countDisplay} horseshoes", "gold01", 20, Award.Horseshoes(20)),
        ];
        string[] ids = [.. days.Select((_, day) => $"week_day_{day + 1}")];
        return new
        {
            collections = (object[])[new { configId = "week", bonusAwardIds = ids, localizedDescriptions = texts.Add("bonus_week", "A present for every day"), looping = true }],
            bonusAwards = days.Select((day, index) => new
            {
                awardId = ids[index], count = day.Count, sprite = day.Sprite,
                title = texts.Add("bonus_" + ids[index], day.Title), subtext = texts.Add("bonus_subtext", "Daily bonus"),
                awards = (object[])[day.Award],
            }),
        };
    }

    private static IEnumerable<object> News(Texts texts)
    {
        (string Id, string Date, string Title, string Body)[] items =
        [
            ("welcome", "2018-08-27 00:00:00Z", "Welcome to Klavern Turf", "Your first horse waits in the stable. Race it, train it, and keep it fresh: a tired horse loses."),
            ("calendar", "2018-09-03 00:00:00Z", "A new racing year", "Every month has five races for each class. Look for the distance, the ground and the turns that suit your horse."),
            ("breeding", "2018-09-10 00:00:00Z", "Sixty studs at your service", "Graded races ask for a bred horse. A stud half a letter better than your mare lifts the line with every generation."),
        ];
        return items.Select(item => new { id = item.Id, date = item.Date, title = texts.Add($"news_{item.Id}_title", item.Title), body = texts.Add($"news_{item.Id}_body", item.Body) });
    }
}
