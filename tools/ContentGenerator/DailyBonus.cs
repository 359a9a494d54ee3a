namespace Klavern.ContentGenerator;

/// <summary>A week of presents for coming back.</summary>
internal static class DailyBonus
{
    public static void Write(Output output, Texts texts)
    {
        (string Title, string Sprite, int Count, object Award)[] days =
        [
            ("{countDisplay} cash", "cash01", 200, Award.Cash(200)), ("{countDisplay} oats", "food_oats", 2, Award.Food("FOOD_OATS", 2)),
            ("{countDisplay} horseshoes", "gold01", 5, Award.Horseshoes(5)), ("{countDisplay} cash", "cash01", 400, Award.Cash(400)),
            ("{countDisplay} action points", "action_full_recharge", 12, Award.ActionPack(12)),
            // However poor a stable has become, this gives it a foal within the week.
            ("A breeding right", "GachaSingle", 1, Award.Rolls(["roll_bronze"])),
            ("{countDisplay} horseshoes", "gold01", 20, Award.Horseshoes(20)),
        ];
        string[] ids = [.. days.Select((_, day) => $"week_day_{day + 1}")];
        output.Json("dailybonus", new
        {
            collections = (object[])[new { configId = "week", bonusAwardIds = ids,
                looping = true,
                localizedDescriptions = texts.Add("bonus_week",
                    "The post has been, with a parcel for today. Look in each day: the seventh is the heaviest.") }],
            bonusAwards = days.Select((day, index) => new
            {
                awardId = ids[index], count = day.Count, sprite = day.Sprite,
                title = texts.Add("bonus_" + ids[index], day.Title), subtext = texts.Add("bonus_subtext", "Daily bonus"),
                awards = (object[])[day.Award],
            }),
        });
    }
}
