/*
 * Turns a fresh player document into a career at a chosen point, picked by name. Create wraps the
 * document in a Player, lets at most one preparation change that player in place, and takes the
 * finished document from Player.Close. The larger preparations build on FinishTutorial and Add;
 * Add puts a horse only on the stable's list, so a horse that shall have a stall is also handed to
 * Stalls.Enter.
 */
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>Careers in an interesting state, for tests, demonstrations and developers.</summary>
internal static class PreparedPlayers
{
    /// <summary>
    /// The name must match exactly, including case and spaces. "new" changes nothing, and an
    /// unknown name throws before the player is closed.
    /// </summary>
    public static PlayerDocument Create(string name, PlayerDocument fresh, RuleBook rules, BkDateTime now, Random random)
    {
        var player = new Player(fresh);
        switch (name)
        {
            case "new": break;
            case "month 11": ShortBeforeTheYearEnds(player, random); break;
            case "rich": Rich(player, rules, random); break;
            case "online": OnlineBeginner(player, now, random); break;
            default: throw new InvalidDataException($"There is no prepared player \"{name}\".");
        }
        return player.Close(now, renewsGame: true, out _);
    }

    /// <summary>Three racing horses, one a month short of retirement; a lease that ends next month; no free stall.</summary>
    private static void ShortBeforeTheYearEnds(Player player, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 11;
        // Index 0 is the horse that the fresh document brings along; without one this throws.
        player.Stable.Horses[0].CurrentAgeMonths = 35;
        // The month repeats CompletedMonths above, so change both together.
        Stalls.Lease(player.Stable, count: 1, duration: 1, month: 11);
        foreach (int age in (int[])[44, 71]) Stalls.Enter(player.Stable, Add(player, random, age, grade: 2800, Model.HorseTiers.Professional));
    }

    /// <summary>Horses in every state of life, studs of every grade and more money than can be spent.</summary>
    private static void Rich(Player player, RuleBook rules, Random random)
    {
        FinishTutorial(player);
        GameState game = player.Game;
        game.CompletedMonths = 40;
        (game.CashBalance, game.HorseshoesBalance, game.ActionsBalance, game.VersusPointsBalance) = (5_000_000, 50_000, 500, 25_000);
        player.Stable.UnlockedTrainingSurfaces =
            [TrainingSurfaces.Dirt, TrainingSurfaces.Grass, TrainingSurfaces.Gravel, TrainingSurfaces.Hill, TrainingSurfaces.Gate, TrainingSurfaces.Water];
        player.Stable.Horses[0].CurrentAgeMonths = 60;
        Stalls.Lease(player.Stable, count: 3, duration: 12, month: 40);
        Stalls.Enter(player.Stable, Add(player, random, 30, 5600, Model.HorseTiers.Expert));
        Stalls.Enter(player.Stable, Add(player, random, 36, 4500, Model.HorseTiers.Amateur));
        // These three, and the two horses after them, are never passed to Stalls.Enter.
        foreach (int grade in (int[])[1900, 3500, 4200]) Add(player, random, 28, grade, Model.HorseTiers.Rookie);
        // Add returns the very horse it has listed, so a status set afterwards still reaches the
        // stable.
        Add(player, random, 74, 3100, Model.HorseTiers.Expert).RacingStatus = RacingStatus.Retired;
        Add(player, random, 23, 5200, Model.HorseTiers.Newcomer).RacingStatus = RacingStatus.Foal;

        // Two rights of each grade; for every second grade a stud more whose rights are used up; and the father of a horse here.
        var byGrade = rules.Studs.BreedersByID.Values.GroupBy(stud => stud.LetterGrade).Select(grade => grade.ToArray()).ToArray();
        foreach (var studs in byGrade) ItemBox.Add(player, InventoryTypes.BreedingContract, new Model.Items.BreedingContract { HorseId = studs[0].Id }, 2);
        // Indexes 0, 2, 4 and so on qualify if their grade has a second stud. Its id joins the
        // acquired rights below but gets no contract in the item box, which is what makes it used
        // up.
        var usedUp = byGrade.Where((studs, index) => index % 2 == 0 && studs.Length > 1).Select(studs => studs[1].Id);
        player.Inventory.AcquiredBreedingRights = [.. byGrade.Select(studs => studs[0].Id), .. usedUp];
        // Needs at least one stud in the rules and a second horse in the stable, which the calls
        // to Add above provide.
        player.Stable.Horses[1].ParentTwoID = byGrade[0][0].Id;
    }

    /// <summary>An expert without a ticket, one season old.</summary>
    private static void OnlineBeginner(Player player, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 20;
        player.Game.VersusPointsBalance = 2000;
        Stalls.Enter(player.Stable, Add(player, random, 34, 3600, Model.HorseTiers.Expert));
        // The season before the one that now falls in; it is both the key and the SeasonNumber of
        // the entry.
        uint last = Seasons.Calendar.GetPeriodNumber(now) - 1;
        player.Logbook.LoggedSeasons[last] = new SeasonLog
        {
            SeasonNumber = last, LevelDuringSeason = 1, ProgressionResult = SeasonProgressionResult.MAINTAINED,
            Winnings = 1200, Rank = 240, Wins = 1, Races = 9, SubscribedLobbies = [],
        };
    }

    private static void FinishTutorial(Player player) => Tutorial.Merge(player.Game, TutorialSteps.V3.All);

    private static Horse Add(Player player, Random random, int age, int grade, string tier)
    {
        // The counter is raised first and kept in the player's notes, so the next horse gets
        // another id.
        string id = (++player.Notes.LastHorseId).ToString(System.Globalization.CultureInfo.InvariantCulture);
        Horse horse = HorseMaker.Create(id, HorseNames.Draw(random), random);
        // Grade 2800 gives a minimum of 1700; grade 1900 would give 800 and is raised to 1000.
        int minimum = Math.Max(1000, grade - 1100);
        // Next excludes its upper bound, so each value lies 60 to 94 percent of the way from
        // minimum to grade: for 2800, from 2360 to 2734.
        foreach (string attribute in HorseRating.GradedAttributes)
            horse.SetAttribute(attribute, minimum + (grade - minimum) * random.Next(60, 95) / 100, minimum, grade);
        horse.SetCondition(form: 70, energy: 90, weight: 1000);
        // The counter was already raised above: horse 7 gets 4 + 1 = 5, thus a range of 5 to 8.
        int shortest = 4 + player.Notes.LastHorseId % 6; // sprinters and stayers in turn
        horse.Distance = new Range(shortest, shortest + 3);
        horse.CurrentAgeMonths = age;
        horse.RaceTier = tier;
        // Comes after the other settings because ValueOf is given the horse as it stands.
        horse.Value = HorseMaker.ValueOf(horse);
        player.Stable.Horses.Add(horse);
        return horse;
    }
}
