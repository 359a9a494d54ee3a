using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;
using HorseTiers = Klavern.Scheduling.HorseTiers;

namespace Klavern.Career;

/// <summary>What the game's screens advise, from a player's records.</summary>
public static class Advice
{
    private static readonly string[] Surfaces =
        [TrainingSurfaces.Dirt, TrainingSurfaces.Grass, TrainingSurfaces.Gravel, TrainingSurfaces.Hill, TrainingSurfaces.Gate, TrainingSurfaces.Water];

    private static readonly string[] Exertions = [TrainingExertions.Light, TrainingExertions.Normal, TrainingExertions.Heavy];
    private static readonly string?[] Foods = [null, Model.FoodTypes.Hay, Model.FoodTypes.Oats, Model.FoodTypes.Treats];

    /// <summary>What is lit for the horse; null when the next month is.</summary>
    public static Work? NextWork(RuleBook rules, Horse horse, GameState game)
    {
        TrainingOption lightest = rules.FindTraining(TrainingSurfaces.Dirt, TrainingCompetitions.Solo, TrainingExertions.Light)!;
        return WorkAdvice.Next(HorseCondition.Of(horse),
            hasRaced: horse.LastRacedMonth == horse.CurrentAgeMonths, hasTrained: horse.LastTrainedMonth == horse.CurrentAgeMonths,
            canRace: RecommendedRace(rules, horse, game) is not null,
            canPayTraining: game.CashBalance >= lightest.PriceFor(horse, boost: null).Cash, tiredBelow: (int)rules.Runtime.TiredHorseRest);
    }

    /// <summary>The first card that the horse may enter, whatever its chances.</summary>
    public static MonthlyRaceEvent? FirstRace(RuleBook rules, Horse horse, uint month) => RacesFor(rules, horse, month).FirstOrDefault();

    /// <param name="byPurse">He weighs each chance with its purse.</param>
    public static MonthlyRaceEvent? RecommendedRace(RuleBook rules, Horse horse, GameState game, bool byPurse = false) => RaceAdvice.Recommend(
        RacesFor(rules, horse, game.CompletedMonths), game.CashBalance,
        race => RaceOdds.GetPercentChanceToWin(horse, race, rules.RaceTuning) * (byPurse ? race.Purse.Cash : 1));

    private static IEnumerable<MonthlyRaceEvent> RacesFor(RuleBook rules, Horse horse, uint month)
    {
        var tiers = TierRemapper.ToQualifiedTiers(Enum.Parse<HorseTiers>(horse.RaceTier));
        return rules.Races.Values.OfType<MonthlyRaceEvent>()
            .Where(race => (uint)race.Month == month % 12 && tiers.Contains(race.Tier) && RaceQualification.IsQualified(horse, race));
    }

    public static (string Surface, string Competition, string Exertion) RecommendedTraining(RuleBook rules, Horse horse, ICollection<string> surfaces)
    {
        var trainings =
            from surface in Surfaces.Where(surfaces.Contains)
            from competition in (string[])[TrainingCompetitions.Solo, TrainingCompetitions.HeadToHead]
            select (surface, competition);
        var (bestSurface, bestCompetition) = TrainingAdvice.Recommend(trainings, GainOf) ?? (TrainingSurfaces.Dirt, TrainingCompetitions.Solo);
        return (bestSurface, bestCompetition, Exertions[TrainingAdvice.ExertionLevelFor(PoundsUnderIdeal(horse))]);

        int GainOf((string Surface, string Competition) training)
        {
            var trained = rules.FindTraining(training.Surface, training.Competition, TrainingExertions.Light)!.ResultFor(horse, boost: null);
            return HorseRating.GradedAttributes.Sum(name => trained[name].Value - horse.Attributes[name].Value);
        }
    }

    /// <summary>Null for water.</summary>
    public static string? RecommendedFood(Horse horse) => Foods[TrainingAdvice.FoodFor(PoundsUnderIdeal(horse))];

    private static int PoundsUnderIdeal(Horse horse) => -HorseCondition.Of(horse).PoundsOff;
}
