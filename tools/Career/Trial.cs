using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>Makes what a single measurement needs, without a career around it.</summary>
internal static class Trial
{
    public static readonly Companions Companions = new(2018);
    public static readonly uint Season = Seasons.Calendar.GetPeriodNumber(new BkDateTime(MemoryClient.FirstDay));

    public static Turn TurnOf(RuleBook rules, int number) => TurnOf(rules, number, new BkDateTime(MemoryClient.FirstDay));

    /// <summary>One of the four online races of an evening: two of grade II and III, two without.</summary>
    /// <param name="number">All chance follows from it.</param>
    public static RaceEntry RunOnline(RuleBook rules, int number, Func<Random, Horse> horse)
    {
        int minute = number / 4 % 7 * 24 * 60 + (number % 4) switch { 0 => 1080, 1 => 1140, 2 => 1190, _ => 1205 };
        Lobby lobby = new LobbyCalendar(Companions, isBrisk: false).Find(FormattableString.Invariant($"{Season}-{minute}"))!;
        Turn turn = TurnOf(rules, number, lobby.OpenTime);
        return OnlineField.Enter(turn, lobby, horse(turn.Random));
    }

    private static Turn TurnOf(RuleBook rules, int number, BkDateTime now) =>
        new(new Player(NewPlayer.Create("trial", rules, now, new Random(number))), rules, now, new Random(number))
        {
            PublicToken = "00000000feedface", Development = new DevelopmentSettings(), Companions = Companions, ContentRoot = "",
        };

    /// <summary>A horse as it comes to a race: more or less trained, rested and known.</summary>
    /// <param name="grade">Of the race's field; 0 where the field is made for the horse.</param>
    public static Horse Racer(Random random, int grade = 0)
    {
        Horse horse = HorseMaker.Create("1", "Trial", random);
        int maximum = Math.Min(grade > 0 ? grade + random.Next(-300, 500) : random.Next(2300, 5500), 5999), minimum = Math.Max(1000, maximum - 1100);
        int trained = random.Next(35, 100);
        foreach (string attribute in HorseRating.GradedAttributes)
            horse.SetAttribute(attribute, minimum + (maximum - minimum) * Math.Clamp(trained + random.Next(-15, 16), 0, 100) / 100, minimum, maximum);
        horse.SetCondition(form: random.Next(50, 101), energy: random.Next(40, 101), weight: 1000 + random.Next(-12, 13));
        foreach (Skill skill in horse.Skills.Values) skill.IsKnown = random.Next(2) == 0;
        horse.RacingStatus = RacingStatus.Racing;
        return horse;
    }
}
