using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;
using HorseTiers = Klavern.Scheduling.HorseTiers;

namespace Klavern.Career;

/// <summary>The recommendations that the game's screens give.</summary>
public static class Advice
{
    /// <summary>The first card that the horse may enter, whatever its chances.</summary>
    public static MonthlyRaceEvent? FirstRace(RuleBook rules, Horse horse, uint month)
    {
        var tiers = TierRemapper.ToQualifiedTiers(Enum.Parse<HorseTiers>(horse.RaceTier));
        return rules.Races.Values.OfType<MonthlyRaceEvent>()
            .FirstOrDefault(race => (uint)race.Month == month % 12 && tiers.Contains(race.Tier) && RaceQualification.IsQualified(horse, race));
    }

    /// <summary>The race with the best chance; of equal ones the one with the larger purse.</summary>
    public static MonthlyRaceEvent? RecommendedRace(RuleBook rules, Horse horse, uint month, bool byPurse = false)
    {
        MonthlyRaceEvent? best = null;
        float bestChance = 0;
        var tiers = TierRemapper.ToQualifiedTiers(Enum.Parse<HorseTiers>(horse.RaceTier));
        foreach (MonthlyRaceEvent race in rules.Races.Values.OfType<MonthlyRaceEvent>()
            .Where(race => (uint)race.Month == month % 12 && tiers.Contains(race.Tier)))
        {
            if (!RaceQualification.IsQualified(horse, race)) continue;
            float chance = RaceOdds.GetPercentChanceToWin(horse, race, rules.RaceTuning) * (byPurse ? race.Purse.Cash : 1);
            bool isEqual = best is not null && Math.Abs(chance - bestChance) < 1e-6f * Math.Max(chance, bestChance);
            if (isEqual ? race.Purse.Cash > best!.Purse.Cash : chance > bestChance) (best, bestChance) = (race, chance);
        }
        return best;
    }

    /// <summary>The surface and competition that gain most, and an exertion that leads towards the ideal weight.</summary>
    public static (string Surface, string Competition, string Exertion) RecommendedTraining(RuleBook rules, Horse horse, ICollection<string> surfaces)
    {
        (string Surface, string Competition) best = (TrainingSurfaces.Dirt, TrainingCompetitions.Solo);
        int bestGain = 0;
        string[] order =
            [TrainingSurfaces.Dirt, TrainingSurfaces.Grass, TrainingSurfaces.Gravel, TrainingSurfaces.Hill, TrainingSurfaces.Gate, TrainingSurfaces.Water];
        foreach (string surface in order.Where(surfaces.Contains))
            foreach (string competition in (string[])[TrainingCompetitions.Solo, TrainingCompetitions.HeadToHead])
            {
                int gain = Gain(horse, rules.FindTraining(surface, competition, TrainingExertions.Light)!);
                if (gain > bestGain) (best, bestGain) = ((surface, competition), gain);
            }
        string exertion = Deficit(horse) switch { >= 15 => TrainingExertions.Light, >= 5 => TrainingExertions.Normal, _ => TrainingExertions.Heavy };
        return (best.Surface, best.Competition, exertion);
    }

    private static int Gain(Horse horse, TrainingOption training)
    {
        var trained = training.ResultFor(horse, boost: null);
        return HorseRating.GradedAttributes.Sum(name => trained[name].Value - horse.Attributes[name].Value);
    }

    public static string? RecommendedFood(Horse horse) => Deficit(horse) switch
    {
        >= 15 => Model.FoodTypes.Treats,
        >= 10 => Model.FoodTypes.Oats,
        >= 5 => Model.FoodTypes.Hay,
        _ => null,
    };

    /// <summary>Pounds under the ideal weight.</summary>
    private static int Deficit(Horse horse) => (int)horse.IdealWeight - horse.Attributes[HorseAttributes.Weight].Value;
}
