namespace Klavern.ContentGenerator;

/// <summary>What the player is asked to do: today, this week, this month and over a career.</summary>
internal static class QuestLists
{
    private sealed record Quest(string Id, string Short, string Long, string Type, string Action, int Count, object Reward, string? Group = null);

    private static readonly Quest[] Tutorial =
    [
        new("first_race", "Run your first race", "Enter a race with your horse.", "tutorial", "race_start", 1, Award.Cash(200)),
        new("first_training", "Train your horse", "Training makes a horse faster for good.", "tutorial", "train", 1, Award.Cash(200)),
        new("first_feeding", "Feed your horse", "Bring your horse closer to its ideal weight.", "tutorial", "feed", 1, Award.Food("FOOD_TREATS", 2)),
        new("first_win", "Win a race", "The first win lifts your horse out of the maiden class.", "tutorial", "race_win", 1, Award.Horseshoes(20)),
        new("first_foal", "Breed a foal", "Choose a stud and breed your own champion.", "tutorial", "breed", 1, Award.Horseshoes(30)),
    ];

    private static readonly Quest[] Career =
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

    private static readonly Quest[] Daily =
    [
        new("day_race", "A day at the races", "Start in 2 races today.", "racing", "race_start", 2, Award.Cash(150)),
        new("day_train", "Morning work", "Train 2 times today.", "racing", "train", 2, Award.Food("FOOD_OATS", 1)),
        new("day_feed", "Full manger", "Feed your horses once today.", "racing", "feed", 1, Award.Cash(50)),
    ];

    private static readonly Quest[] Weekly =
    [
        new("week_race", "Race week", "Start in 12 races this week.", "racing", "race_start", 12, Award.Horseshoes(10)),
        new("week_win", "Winning week", "Win 2 races this week.", "racing", "race_win", 2, Award.Horseshoes(10)),
        new("week_train", "Hard yards", "Train 10 times this week.", "racing", "train", 10, Award.ActionPack(12)),
    ];

    private static readonly Quest[] Monthly =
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
        infoshort = texts.Add($"quest_{quest.Id}_short", quest.Short),
        infolong = texts.Add($"quest_{quest.Id}_long", quest.Long),
        type = quest.Type,
        awards = (object[])[quest.Reward],
        criteria = (object[])[new { action = quest.Action, count = quest.Count }],
        group_id = quest.Group,
        show_progress_options = "only_on_complete",
    };
}
