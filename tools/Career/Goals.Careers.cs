using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>What only whole careers show.</summary>
public static partial class Goals
{
    private const int Evenings = 100, Owners = 15;

    private static IEnumerable<Row> Beginners(Calendar calendar, RuleBook rules)
    {
        const int stables = 300;
        var report = new CareerReport();
        Each(stables, number => new Trainer(new MemoryClient(calendar, number), rules, report).Play(months: 6));
        double won = report.FirstWinsBy(start: 4) / (double)stables;
        yield return new("First win", "nine of ten have won by their fourth start", $"{won:P0}", won >= 0.9);
        yield return new("Skills", "each of a horse's first races reveals one",
            $"{report.SkillsRevealed:0.00} a race in the first three", report.SkillsRevealed >= 0.8);
        yield return new("Defeats", "the jockey always has a reason, and many of them",
            $"{report.Excuses.Count} reasons{(report.Excuses.Contains("") ? ", and none at times" : "")}",
            report.Excuses.Count >= 10 && !report.Excuses.Contains(""));
    }

    private static IEnumerable<Row> Careers(Calendar calendar, RuleBook rules)
    {
        Owner[] advised = Play(Manners.Advised, Evenings), thrifty = Play(Manners.Thrifty, 43), careless = Play(Manners.Careless, 43);
        int gap = TalentAt(advised, 43) - TalentAt(careless, 43);
        yield return new("Progress", "the best horse still improves after 43 evenings",
            string.Join(", ", ((int[])[10, 20, 43, 70, 100]).Select(evening => $"{evening}: {TalentAt(advised, evening)}")),
            TalentAt(advised, 20) < TalentAt(advised, 43) && TalentAt(advised, 43) < TalentAt(advised, 100));
        yield return new("", "good play is worth two letters",
            $"{gap} points more than careless play, {TalentAt(advised, 43) - TalentAt(thrifty, 43)} more than thrifty", gap >= 1000);

        int eventful = Middle(advised, owner => owner.News.Count(news => news.Length > 0)), lull = Middle(advised, owner => LongestLull(owner.News));
        yield return new("Goals", "something new on nearly every evening of a hundred",
            $"{eventful} evenings brought something new, at most {lull} in a row did not", eventful >= 0.85 * Evenings && lull <= 3);
        double[] festivals = [.. advised.SelectMany(owner => owner.Festivals.Values).Select(done => (double)done)];
        yield return new("Festivals", "everybody sees most of one", $"{festivals.Average():0.0} of 4 tasks done", festivals.Average() >= 3);
        int rested = advised.Count(owner => owner.QuietMonths > 0);
        yield return new("Tiredness", "everybody has tired horses to rest", $"{rested} of {Owners} did", rested == Owners);

        Owner[] Play(Manners manners, int evenings) => Goals.Play(calendar, rules, manners, Owners, evenings);
    }

    /// <summary>Compared by what the odds promise: prize money itself needs thousands of races to say anything.</summary>
    private static IEnumerable<Row> Training(Calendar calendar, RuleBook rules)
    {
        const int owners = 24, evenings = 8;
        double advised = PrizeMoney(Manners.Advised), usual = PrizeMoney(Manners.Careful), restless = PrizeMoney(Manners.Careful with { RestBelow = 0 });
        yield return new("Advice", "to do what is lit is good play",
            $"{advised / usual - 1:+0 %;-0 %} prize money beside a careful owner's", advised >= 0.95 * usual);
        double idle = PrizeMoney(Manners.Idle);
        yield return new("", "an owner who hardly trains wins at most 85 % of it", $"{idle / advised:P0} of the prize money", idle <= 0.85 * advised);
        yield return new("Rest", "resting pays", $"{usual / restless - 1:+0 %;-0 %} prize money", usual > restless);
        double alone = PrizeMoney(Manners.Careful with { Company = TrainingCompetitions.Solo });
        double inCompany = PrizeMoney(Manners.Careful with { Company = TrainingCompetitions.HeadToHead });
        double boosted = PrizeMoney(Manners.Careful with { Boosts = true });
        yield return new("Training", "neither alone nor in company is always right",
            $"{inCompany / alone - 1:+0 %;-0 %} prize money in company; as advised {usual / alone - 1:+0 %;-0 %}", Math.Abs(inCompany / alone - 1) < 0.1);
        yield return new("", "boosts are worth their price to whoever can spare it", $"{boosted / usual - 1:+0 %;-0 %} prize money", boosted > usual);

        double PrizeMoney(Manners manners) => Play(calendar, rules, manners, owners, evenings).Average(owner => owner.PromisedPrizes);
    }

    private static Owner[] Play(Calendar calendar, RuleBook rules, Manners manners, int count, int evenings)
    {
        MemoryClient[] clients = [.. Enumerable.Range(0, count).Select(number => new MemoryClient(calendar, number))];
        Owner[] owners = [.. clients.Select(client => new Owner(client, rules, manners))];
        Each(count, async number =>
        {
            for (int evening = 1; evening <= evenings; evening++)
            {
                clients[number].Now = MemoryClient.FirstDay.AddDays(evening - 1);
                await owners[number].Visit(evening, int.MaxValue);
            }
        });
        return owners;
    }

    /// <summary>The best that the stable's best horse can become.</summary>
    private static int TalentAt(Owner[] owners, int evening) => Middle(owners, owner => owner.Months.Last(month => month.Day <= evening).BestCeiling);

    private static int Middle(Owner[] owners, Func<Owner, int> value) => owners.Select(value).Order().ElementAt(owners.Length / 2);

    private static int LongestLull(List<string[]> news)
    {
        int longest = 0, lull = 0;
        foreach (string[] evening in news) longest = Math.Max(longest, lull = evening.Length > 0 ? 0 : lull + 1);
        return longest;
    }
}
