using Klavern.Model;

namespace Klavern.Server;

/// <summary>
/// A career in an interesting state, for tests, demonstrations and developers. Each has a file in this folder and is found by its
/// type; "new" is the player as he begins.
/// </summary>
internal abstract class PreparedPlayer
{
    /// <summary>As the setting "player" names him.</summary>
    protected abstract string Name { get; }

    protected abstract void Prepare(Player player, RuleBook rules, BkDateTime now, Random random);

    /// <summary>Makes the past seasons of the career agree with their leaderboards, where it has any.</summary>
    protected virtual void RankAmong(Companions companions, Player player) { }

    public static PlayerDocument Create(string name, PlayerDocument fresh, RuleBook rules, Companions companions, BkDateTime now, Random random)
    {
        var player = new Player(fresh);
        PreparedPlayer? prepared = name == "new" ? null : Find(name);
        player.Notes.GetsNoDailyBonus = prepared != null;
        prepared?.Prepare(player, rules, now, random);
        prepared?.RankAmong(companions, player);
        return player.Close(now, renewsGame: true, out _);
    }

    private static PreparedPlayer Find(string name) => typeof(PreparedPlayer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(PreparedPlayer))).Select(type => (PreparedPlayer)Activator.CreateInstance(type)!)
        .SingleOrDefault(prepared => prepared.Name == name) ?? throw new InvalidDataException($"There is no prepared player \"{name}\".");

    protected static void FinishTutorial(Player player) => Tutorial.Merge(player.Game, TutorialSteps.V3.All);

    protected static void UnlockAllSurfaces(Player player) => player.Stable.UnlockedTrainingSurfaces =
        [TrainingSurfaces.Dirt, TrainingSurfaces.Grass, TrainingSurfaces.Gravel, TrainingSurfaces.Hill, TrainingSurfaces.Gate, TrainingSurfaces.Water];

    protected static Horse Add(Player player, Random random, int age, int grade, string tier)
    {
        string id = (++player.Notes.LastHorseId).ToString(System.Globalization.CultureInfo.InvariantCulture);
        Horse horse = HorseMaker.Create(id, HorseNames.Draw(random), random);
        int minimum = Math.Max(1000, grade - 1100);
        foreach (string attribute in HorseRating.GradedAttributes)
            horse.SetAttribute(attribute, minimum + (grade - minimum) * random.Next(60, 95) / 100, minimum, grade);
        horse.SetCondition(form: 70, energy: 90, weight: 1000);
        int shortest = 4 + player.Notes.LastHorseId % 6; // sprinters and stayers in turn
        horse.Distance = new Range(shortest, shortest + 3);
        horse.CurrentAgeMonths = age;
        horse.RaceTier = tier;
        horse.Value = HorseMaker.ValueOf(horse);
        player.Stable.Horses.Add(horse);
        return horse;
    }
}
