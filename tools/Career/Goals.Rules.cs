using Klavern.Configuration;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Offers;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>What can be measured without playing: races, foals, the seasons' ladder, offers.</summary>
public static partial class Goals
{
    private static IEnumerable<Row> Races(RuleBook rules)
    {
        RaceFigures home = RaceFigures.AtHome(rules, 12_000), online = RaceFigures.Online(rules, 3000);
        yield return new("Races", "exciting to the line in four of five",
            $"{home.Exciting:P0}; the lead changes in the last two furlongs of {home.LeadChanges:P0}", home.Exciting >= 0.8);
        yield return new("", "tired horses come home slower",
            $"last furlong {home.Slowdown:0.0} s slower than the second", home.Slowdown is > 0.5 and < 2);
        yield return Odds("Odds at home", home);
        yield return Odds("Odds online", online);
    }

    private static Row Odds(string subject, RaceFigures figures)
    {
        var (wrong, all, worst) = figures.Bands();
        // Some are out by chance: one in twenty, give or take.
        return new(subject, "every band as promised, and boards that add up to 1",
            $"{wrong} of {all} bands out by two deviations, worst {worst}; boards {figures.Board:0.000}",
            wrong <= all / 8 && Math.Abs(figures.Board - 1) < 0.02);
    }

    private static IEnumerable<Row> Foals(RuleBook rules)
    {
        BreedingHorse stud = rules.Studs.BreedersByID.Values.First(stud => stud.LetterGrade == "B");
        Horse mare = Trial.Racer(new Random(1));
        foreach (string attribute in HorseRating.GradedAttributes) mare.SetAttribute(attribute, 3000, 2400, stud.MeanMaximum());
        int[] foals = [.. Breed(null).Order()];
        double below = foals.Count(ceiling => ceiling < stud.MeanMaximum()) / (double)foals.Length;
        string[] letters = [.. foals[(foals.Length / 100)..^(foals.Length / 100)].Select(Stats.Grade.ToCompoundLetter).Distinct()];
        yield return new("Foals", "three to six letters from one pair, a third below both",
            $"{letters.Length} letters, {letters[0]} to {letters[^1]}; {below:P0} below both", letters.Length is >= 3 and <= 6 && below is > 0.2 and < 0.4);
        double[] losses = [.. Enumerable.Range(1, 3).Select(kinship => foals.Average() - Breed(kinship).Average())];
        yield return new("", "relatives' foals fall short, the nearer the more",
            $"{losses[0]:0}, {losses[1]:0} and {losses[2]:0} points", losses[0] > 200 && losses[0] > losses[1] && losses[1] > losses[2] && losses[2] > 40);

        IEnumerable<int> Breed(int? kinship)
        {
            var random = new Random(5);
            return [.. Enumerable.Range(0, 4000).Select(_ => Heredity.FoalOf(mare, stud, "2", "Foal", random, kinship).Rating().Maximum)];
        }
    }

    /// <summary>Ten seasons of a stable that races its best horse four times on most evenings.</summary>
    private static Row Ladder(RuleBook rules)
    {
        (int Grade, double Level)[] ends = [.. from grade in (int[])[2600, 3600, 4600, 5600]
            select (grade, Enumerable.Range(0, 6).Average(stable => (double)LevelAfterTenSeasons(grade, stable)))];
        return new("Seasons", "ten of them end between levels 3.5 and 7, by quality",
            string.Join(", ", ends.Select(end => $"{Stats.Grade.ToCompoundLetter(end.Grade)} {end.Level:0.0}")),
            ends[0].Level >= 3.5 && ends[^1].Level <= 7 && ends.Zip(ends.Skip(1)).All(pair => pair.First.Level < pair.Second.Level));

        uint LevelAfterTenSeasons(int grade, int stable)
        {
            uint level = 1;
            for (uint season = 0; season < 10; season++)
            {
                int first = (stable * 10 + (int)season) * 28;
                long points = Enumerable.Range(first, 24).Sum(number => Trial.RunOnline(rules, number, random => Trial.Racer(random, grade)).OwnSeat().Points);
                string outcome = Standings.Final(Trial.Companions, Trial.Season + season, [], (uint)points).OutcomeAt(level);
                if (outcome == SeasonProgressionResult.PROMOTED) level++;
                if (outcome == SeasonProgressionResult.DEMOTED) level--;
            }
            return level;
        }
    }

    private static Row Events(Calendar calendar)
    {
        int different = Enumerable.Range(0, 26).Select(fortnight =>
        {
            DateTime day = MemoryClient.FirstDay.AddDays(14 * fortnight);
            int period = EventCalendar.PeriodAt(day);
            RuleBook rules = calendar.RulesAt(day);
            return KlavernJson.Write(rules.Races[$"event_cup_{period}"].Conditions)
                + KlavernJson.Write(rules.Quests[$"event_final_{period}"].Quest.Awards);
        }).Distinct().Count();
        return new("Live events", "another race and another prize each fortnight of a year", $"{different} of 26 differ", different == 26);
    }

    private static Row PretendMoney(RuleBook rules)
    {
        StoreOffer[] offers = [.. rules.Offers.StoreOffers.Where(offer => offer.IapProductId is not null && offer.Tags.Count > 0)];
        double once = offers.Where(offer => offer.StartDate is null).Sum(offer => (offer.PurchaseCap ?? double.PositiveInfinity) * HorseshoesOf(offer));
        double aQuarter = offers.Where(offer => offer.StartDate is not null).Max(HorseshoesOf);
        return new("Horseshoes", "paying can be tried and never replaces playing",
            $"{once:0} in a career and {aQuarter:0} a quarter for pretend money", once + aQuarter <= 1000);

        static double HorseshoesOf(StoreOffer offer) => offer.FilterAwards<VirtualCurrencyBundleAward>().Sum(money => (double)money.Horseshoes);
    }
}
