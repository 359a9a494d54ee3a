using System.Globalization;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>A bot in online play: how much it wins in a season, and its horses.</summary>
internal sealed class Rival
{
    public const int Horses = 3;

    private const int FirstHorseId = 1100000000;
    private const double WeakestScore = 100, StrongestScore = 20000, CasualShare = 0.8, BestCasualScore = 200;

    /// <summary>Points that the smallest prize brings; scores grow by whole prizes.</summary>
    private const int SmallestPrize = 16;

    private readonly Companions _companions;
    private readonly double _form, _formStep, _lead;

    public Rival(Companions companions, Companion owner, int number)
    {
        (_companions, Owner, Number) = (companions, owner, number);
        Random random = companions.Dice("rival " + owner.Token);
        double standing = (owner.Level - 1 + random.NextDouble()) / Standings.HighestLevel;
        Strength = standing < CasualShare
            ? double.Lerp(WeakestScore, BestCasualScore, standing / CasualShare)
            : BestCasualScore * Math.Pow(StrongestScore / BestCasualScore, Math.Pow((standing - CasualShare) / (1 - CasualShare), 1.6));
        int best = Math.Clamp((int)random.Normal(double.Lerp(2500, 5600, standing), 250), 2100, 5999);
        Grades = [best, Math.Max(1500, best - random.Next(100, 500)), Math.Max(1400, best - random.Next(400, 1100))];
        (_form, _formStep, _lead) = (random.NextDouble(), random.NextDouble(), random.NextDouble());
    }

    public Companion Owner { get; }
    public int Number { get; }

    /// <summary>The points that the stable wins in a very good season.</summary>
    public double Strength { get; }

    /// <summary>The grades of its horses, the best first.</summary>
    public IReadOnlyList<int> Grades { get; }

    /// <summary>Points that it has won away from the player's races when that share of the season has passed. Never falls within a season.</summary>
    public uint ScoreAt(uint season, double share)
    {
        double form = double.Lerp(0.45, 1, (_form + season * _formStep) % 1);
        // Some race early in the week and some late, so the board keeps moving.
        double points = Strength * form * Math.Pow(Math.Clamp(share, 0, 1), double.Lerp(0.75, 1.3, _lead));
        return (uint)(points < SmallestPrize ? 0 : (int)points / 4 * 4);
    }

    public Horse HorseNumber(int number, RuleBook rules)
    {
        Random random = _companions.Dice($"horse {Owner.Token} {number}");
        string id = (FirstHorseId + Number * Horses + number).ToString(CultureInfo.InvariantCulture);
        Horse horse = HorseMaker.Create(id, NameOf(number), random);
        int maximum = Grades[number], minimum = Math.Max(1000, maximum - 1100);
        foreach (string attribute in HorseRating.GradedAttributes)
            horse.SetAttribute(attribute, minimum + (maximum - minimum) * random.Next(55, 96) / 100, minimum, maximum);
        horse.SetCondition(form: random.Next(60, 101), energy: random.Next(60, 101), weight: (int)random.Normal(horse.IdealWeight, 5));
        horse.Skills = HorseMaker.DrawSkills(random, knownShare: 0.7);
        int shortest = random.Next(4, 9);
        horse.Distance = new Range(shortest, shortest + 3);
        horse.CurrentAgeMonths = random.Next(36, 60);
        (horse.RaceTier, horse.RacingStatus) = (HorseTiers.Expert, RacingStatus.Racing);
        string[] parents = [.. rules.Studs.BreedersByID.Values.OrderBy(stud => Math.Abs(stud.SpeedMax - maximum)).Take(8).Select(stud => stud.Id)];
        random.Shuffle(parents);
        (horse.ParentOneID, horse.ParentTwoID, horse.Generation) = (parents[0], parents[1], 2);
        horse.Value = HorseMaker.ValueOf(horse);
        return horse;
    }

    public string NameOf(int horse) => HorseNames.Draw(_companions.Dice($"name {Owner.Token} {horse}"));

    public RegistrationData Enter(int horse, int stall, RuleBook rules) => new()
    {
        Signature = Owner.Token, UserName = Owner.Name, OwnerLevel = Owner.Level, ProfilePicture = Owner.Colors.Pattern,
        PostPosition = stall, FlagCode = Owner.Flag, Colors = Owner.Colors, Horse = HorseNumber(horse, rules),
    };
}
