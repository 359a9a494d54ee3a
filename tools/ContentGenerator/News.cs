namespace Klavern.ContentGenerator;

/// <summary>What the game reports when it is opened.</summary>
internal static class News
{
    public static void Write(Output output, Texts texts)
    {
        (string Id, string Date, string Title, string Body)[] items =
        [
            ("welcome", "2018-08-27 00:00:00Z", "Welcome to Klavern Turf",
                "Your first horse is waiting in the stable. Race it, train it, and keep it fresh: a tired horse loses."),
            ("calendar", "2018-09-03 00:00:00Z", "A new racing year",
                "Every month has races for each class. Look for the distance, the ground and the turns that suit your horse."),
            ("breeding", "2018-09-10 00:00:00Z", "Sixty studs at your service",
                "Graded races are won by horses you have bred. A stud half a letter better than your horse lifts the line with every generation."),
        ];
        output.Json("news", new
        {
            items = items.Select(item => new
            {
                id = item.Id, date = item.Date,
                title = texts.Add($"news_{item.Id}_title", item.Title), body = texts.Add($"news_{item.Id}_body", item.Body),
            }),
        });
    }
}
