using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public sealed class LastRacerTests
{
    /// <summary>A foal takes two years to grow up, and so long nobody may be without a horse to run.</summary>
    [Fact]
    public void TheOnlyRacerStaysUntilAnotherIsNearlyGrown()
    {
        HorseGenes.Register();
        var rules = new RuleBook(new ContentHost(ServerFixture.ContentFolder).Configuration);
        var (now, random) = (new BkDateTime(2030, 3, 13), new Random(7));
        var player = new Player(NewPlayer.Create("owner", rules, now, random));
        var turn = new Turn(player, rules, now, random) { PublicToken = "", ContentRoot = "", Development = new(), Companions = null! };
        Horse old = player.Stable.Horses[0], foal = old with { ID = "2", CurrentAgeMonths = 8, RacingStatus = RacingStatus.Foal };
        player.Stable.Horses.Add(foal);
        old.CurrentAgeMonths = old.RetirementAgeMonths - 1;

        for (int month = 0; month < 3; month++)
        {
            Assert.Throws<Refusal>(() => Manage(ManageHorseActions.Retire));
            Assert.Throws<Refusal>(() => Manage(ManageHorseActions.Sell));
            Assert.Empty(AdvanceMonth().RetiredHorseIds);
        }
        foal.CurrentAgeMonths = 23;
        AdvanceMonth();
        Assert.Equal([old.ID], AdvanceMonth().RetiredHorseIds);

        ManageHorsesResponse Manage(string action) => HorseTrade.Manage(turn, new ManageHorsesRequest { HorseId = old.ID, RequestedAction = action });
        AdvanceMonthResponse AdvanceMonth() => MonthAdvance.Run(turn, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
    }
}
