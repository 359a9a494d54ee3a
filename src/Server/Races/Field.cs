using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>Makes the rivals of an offline race, so that their odds on the board make sense beside the player's.</summary>
internal static class Field
{
    private const long FirstRivalId = 1000000001;
    private const int GradedRaceSpread = 550;

    public static List<Runner> Assemble(Turn turn, Horse horse, OfflineRaceEvent race)
    {
        int rivals = race.Requirements.MaxEntrants - 1;
        int[] stalls = [.. Enumerable.Range(1, rivals + 1)];
        turn.Random.Shuffle(stalls);
        Companion[] owners = turn.Companions.Draw(turn.Random, rivals);
        var names = new HashSet<string> { horse.Name };
        string[] ownNames = [.. turn.Player.Stable.Horses.Select(own => own.Name)];
        Horse[] horses = [.. Enumerable.Range(0, rivals).Select(number => Rival(turn, horse, race, FirstRivalId + number, names, ownNames))];
        Match(horses, horse, race, turn.Rules.RaceTuning);
        foreach (Horse rival in horses) rival.Value = HorseMaker.ValueOf(rival);
        return [Enter(Profiles.Own(turn), horse, stalls[rivals], isPlayer: true), .. horses.Select((rival, i) => Enter(owners[i], rival, stalls[i]))];

        Runner Enter(Companion owner, Horse entered, int stall, bool isPlayer = false) => new(owner.Token, new RegistrationData
        {
            Signature = owner.Token,
            UserName = owner.Name,
            OwnerLevel = owner.Level,
            ProfilePicture = owner.Colors.Pattern,
            PostPosition = stall,
            FlagCode = owner.Flag,
            Colors = owner.Colors,
            Horse = entered,
        }, RaceOdds.Of(entered, race, turn.Rules.RaceTuning), isPlayer);
    }

    /// <summary>Trains the rivals until their odds fit beside the player's: the game works the board out from the horses.</summary>
    private static void Match(Horse[] rivals, Horse player, OfflineRaceEvent race, RaceTuningConfiguration tuning)
    {
        var values = rivals.SelectMany(rival => HorseRating.GradedAttributes.Select(name => (rival, name, rival.Attributes[name]))).ToArray();
        Lift(OddsBoard.LeadOfRivals(RaceOdds.Of(player, race, tuning), lead =>
        {
            Lift(lead);
            return rivals.Select(rival => RaceOdds.Of(rival, race, tuning));
        }));

        void Lift(int lead)
        {
            foreach (var (rival, name, value) in values) rival.SetAttribute(name, value.Value + lead, value.Minimum, value.Maximum);
        }
    }

    private static Horse Rival(Turn turn, Horse player, OfflineRaceEvent race, long id, HashSet<string> takenNames, string[] ownNames)
    {
        Random random = turn.Random;
        var rating = player.Rating();
        int target = RaceOdds.TargetRating(player, race, turn.Rules.RaceTuning);
        bool isGraded = race.Opponents?.TargetGrade is > 0;
        int minimum = isGraded ? target - GradedRaceSpread : rating.Minimum, maximum = isGraded ? target + GradedRaceSpread : rating.Maximum;
        int value = Math.Clamp((int)random.Normal(target, 100), minimum, maximum);

        string name = HorseNames.DrawNew(takenNames, random, ownNames);
        Horse horse = HorseMaker.Create(id.ToString(System.Globalization.CultureInfo.InvariantCulture), name, random);
        SpreadAround(horse, value, minimum, maximum, random);
        horse.SetCondition(Clamped(85, 10, 40), Clamped(85, 12, 45), (int)random.Normal(horse.IdealWeight, 5));
        horse.Skills = HorseMaker.DrawSkills(random, knownShare: 0.7);
        int distance = race.Conditions.Distance!.Value;
        horse.Distance = new Range(Math.Max(2, distance - random.Next(3)), Math.Min(12, distance + random.Next(3)));
        horse.RaceTier = TierRemapper.ToRequiredTier(race.Tier).ToString();
        horse.RacingStatus = RacingStatus.Racing;
        horse.CurrentAgeMonths = Age(race.Requirements.AgeRange, horse, random);
        return horse;

        int Clamped(double mean, double deviation, int least) => Math.Clamp((int)random.Normal(mean, deviation), least, 100);
    }

    /// <summary>Gives a horse six attributes that differ but average to the value: what one gains, its partner loses.</summary>
    private static void SpreadAround(Horse horse, int value, int minimum, int maximum, Random random)
    {
        string[] names = [.. HorseRating.GradedAttributes];
        random.Shuffle(names);
        int room = Math.Min(150, Math.Min(value - minimum, maximum - value));
        for (int i = 0; i < names.Length; i += 2)
        {
            int offset = random.Next(room + 1);
            horse.SetAttribute(names[i], value + offset, minimum, maximum);
            horse.SetAttribute(names[i + 1], value - offset, minimum, maximum);
        }
    }

    private static int Age(Range? years, Horse horse, Random random)
    {
        int youngest = Math.Max(horse.AdultAgeMonths, (years?.MinValue ?? 0) * 12);
        int oldest = Math.Min(horse.RetirementAgeMonths - 1, years is null ? int.MaxValue : years.MaxValue * 12 + 11);
        return random.Next(youngest, oldest + 1);
    }
}
