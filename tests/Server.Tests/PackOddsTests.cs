/*
 * Checks, for each gacha pack on offer, that the share of cards drawn from each bucket matches the
 * odds that GachaOdds gives for that pack's rolls.
 */
using Klavern.Server;

namespace Klavern.Tests;

public sealed class PackOddsTests
{
    private const int Draws = 20_000;

    [Fact]
    public void EveryPackIsDrawnByTheOddsThatItShows()
    {
        HorseGenes.Register();
        var rules = new RuleBook(new ContentHost(ServerFixture.ContentFolder).Configuration);
        var (now, random) = (new BkDateTime(2030, 3, 13), new Random(7));
        var turn = new Turn(new Player(NewPlayer.Create("buyer", rules, now, random)), rules, now, random)
        {
            PublicToken = "", ContentRoot = "", Development = new(), Companions = null!,
        };
        foreach (var pack in rules.Offers.GachaOffers)
        {
            List<GachaRoll> rolls = [.. pack.FilterAwards<GachaAward>().SelectMany(award => award.RollIDs).Select(id => rules.Rolls[id])];
            // With three rolls in a pack, the awards repeat 20,000 / 3 = 6,666 times, so a card
            // per roll makes 19,998 draws.
            var drawn = Delivery.Of(turn, Enumerable.Repeat(pack.AwardEnvelopes!, Draws / rolls.Count).SelectMany(awards => awards)).Rolls;
            var shown = GachaOdds.Of(rolls);

            Assert.Equal(1, shown.Sum(bucket => bucket.Chance), precision: 9);
            foreach (var (bucket, chance) in shown)
            {
                // This is the standard error of a share: for a chance of 0.25 it is about 0.0031,
                // so the band is about 0.012 either way.
                double error = Math.Sqrt(chance * (1 - chance) / Draws);
                Assert.InRange(drawn.Count(card => card.BucketSelected == bucket) / (double)Draws, chance - 4 * error, chance + 4 * error);
            }
        }
    }
}
