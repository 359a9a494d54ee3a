using Klavern.Model;
using Klavern.Scheduling;
using HorseTiers = Klavern.Scheduling.HorseTiers;

namespace Klavern.Server;

/// <summary>Applies a race's consequences: prize money, a tired horse, and what horse and stable learned from it.</summary>
internal static class Aftermath
{
    /// <summary>The training surface that the first win in each class opens, in their order.</summary>
    private static readonly (HorseTiers Tier, string Surface)[] SurfacesByWin =
    [
        (HorseTiers.ROOKIE, TrainingSurfaces.Grass), (HorseTiers.AMATEUR, TrainingSurfaces.Hill),
        (HorseTiers.PROFESSIONAL, TrainingSurfaces.Gate), (HorseTiers.EXPERT, TrainingSurfaces.Water),
    ];

    public static void Apply(Turn turn, Horse horse, OfflineRaceEvent race, RaceResponse reply, bool exhausts)
    {
        HorseResult result = reply.Results[reply.UserSignature];
        bool won = result.FinishPosition == 1;
        Record(turn, horse, race, result);
        if (UnlockedSurface(turn, horse, won) is { } surface && turn.Player.Stable.UnlockedTrainingSurfaces.Add(surface))
            reply.UnlockedTrainingSurfaces.Add(surface);
        if (RevealedSkill(turn, horse, race) is { } skill) reply.LearnedSkills.Add(skill);
        Promote(horse, race, won);

        Tire(horse, turn.Rules.RaceValues);
        if (exhausts) horse.LastRacedMonth = horse.CurrentAgeMonths;
    }

    public static void Tire(Horse horse, RaceValues values)
    {
        horse.Change(HorseAttributes.Energy, values.EnergyFor(horse.Attributes[HorseAttributes.Form].Value));
        horse.Change(HorseAttributes.Form, values.Form);
    }

    private static void Record(Turn turn, Horse horse, OfflineRaceEvent race, HorseResult result)
    {
        (horse.RaceHistory ??= []).Add(new HistoricRace
        {
            RaceName = race.Name,
            FinishPosition = result.FinishPosition,
            Time = (float)result.FurlongTimes.Sum(),
            Furlongs = (uint)race.Conditions.Distance!.Value,
            Winnings = result.Winnings.Cash,
            MonthsOld = (uint)horse.CurrentAgeMonths,
            Surface = race.Conditions.Surface?.ToString() ?? "",
            Direction = race.Conditions.Direction?.ToString() ?? "",
        });
        Stable stable = turn.Player.Stable;
        stable.Starts++;
        stable.RaceWinnings += result.Winnings.Cash;
        Wallet.Credit(turn.Player.Game, result.Winnings);
        turn.Player.Game.LastHorseRaced = horse.ID;
        turn.Player.Game.LastRaceRan = race.ID;
        turn.Count(Deeds.RaceStart, race.ID);
        if (race.LinkedInterstitialOfferId is { } owner) turn.Count(Deeds.EventRaceStart, owner);
        if (result.FinishPosition != 1) return;
        stable.Wins++;
        turn.Count(Deeds.RaceWin, race.ID);
        if (race.Tier > RaceTiers.EXPERT) turn.Count(Deeds.GradedRaceWin, race.Tier.ToString());
    }

    /// <summary>
    /// The training surface that a race opens. Nothing new opens while the tutorial still leads from one light training on dirt to the next.
    /// </summary>
    private static string? UnlockedSurface(Turn turn, Horse horse, bool won)
    {
        GameState game = turn.Player.Game;
        bool isOldCourse = game.TutorialVersion == "V2";
        if (!isOldCourse && !Tutorial.IsDone(game)) return null;
        if (!turn.Player.Stable.UnlockedTrainingSurfaces.Contains(TrainingSurfaces.Gravel))
        {
            if (isOldCourse) ItemBox.Add(turn.Player, InventoryTypes.Food, new Model.Items.Food { FoodType = Model.FoodTypes.Treats }, 5);
            return TrainingSurfaces.Gravel;
        }
        if (!won) return null;
        // A class that was won during the tutorial opened nothing then; its surface comes with the next win.
        return SurfacesByWin
            .FirstOrDefault(entry => entry.Tier <= TierOf(horse) && !turn.Player.Stable.UnlockedTrainingSurfaces.Contains(entry.Surface)).Surface;
    }

    /// <summary>The skill that a race shows, if it shows one. The ground comes first, and no later than the horse's third race on it.</summary>
    internal static string? RevealedSkill(Turn turn, Horse horse, OfflineRaceEvent race)
    {
        int revealing = turn.Rules.RaceValues.RevealingRaces;
        Skill[] hidden = [.. TestedSkills.Of(race.Conditions).Select(test => horse.Skills[test.Skill]).Where(skill => !skill.IsKnown)];
        Skill? ground = hidden.FirstOrDefault(skill => skill.Name is HorseSkillName.Dirt or HorseSkillName.Grass);
        bool isCertain = horse.RaceHistory?.Count <= revealing
            || ground != null && horse.RaceHistory?.Count(past => past.Surface == race.Conditions.Surface.ToString()) >= revealing;
        // Where a young horse's race asks for nothing new, the jockey tries something else on the way home.
        if (hidden.Length == 0 && isCertain) hidden = [.. horse.Skills.Values.Where(skill => !skill.IsKnown)];
        if (hidden.Length == 0 || !isCertain && turn.Random.NextDouble() >= turn.Rules.RaceValues.SkillRevealed) return null;
        Skill revealed = ground ?? hidden[turn.Random.Next(hidden.Length)];
        revealed.IsKnown = true;
        // No kit is sold for a horse without secrets, so its genes would stay closed for good.
        horse.IsPhenotypeRevealed |= horse.Skills.Values.All(skill => skill.IsKnown);
        return revealed.Name;
    }

    private static void Promote(Horse horse, OfflineRaceEvent race, bool won)
    {
        HorseTiers tier = TierOf(horse);
        if (won && TierRemapper.ToQualifiedTiers(tier).Contains(race.Tier)) horse.RaceTier = HorseProgress.GetNextRaceTier(tier).ToString();
        else if (tier == HorseTiers.NEWCOMER) horse.RaceTier = Model.HorseTiers.Maiden;
    }

    private static HorseTiers TierOf(Horse horse) => Enum.Parse<HorseTiers>(horse.RaceTier);
}
