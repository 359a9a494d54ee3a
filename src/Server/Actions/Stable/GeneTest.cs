/*
 * Reveals one randomly chosen hidden skill of a horse for the price of a kit, whose offer must
 * match the number of skills still hidden.
 */
using Klavern.Model;

namespace Klavern.Server;

/// <summary>The test kit: it reads a horse's genes and finds one hidden skill.</summary>
internal static class GeneTest
{
    public static RevealPhenotypeResponse Reveal(Turn turn, RevealPhenotypeRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseID);
        Skill[] hidden = [.. horse.Skills.Values.Where(skill => !skill.IsKnown)];
        if (hidden.Length == 0) throw new Refusal("This horse hides no skill.");
        // With three skills hidden, only genetic_test_kit_3 is accepted.
        if (request.OfferId != $"genetic_test_kit_{hidden.Length}") throw new Refusal("This kit is not for this horse.");

        Wallet.Charge(turn, turn.Rules.StaticOffer(request.OfferId).VcPrice);
        Skill found = hidden[turn.Random.Next(hidden.Length)];
        found.IsKnown = horse.IsPhenotypeRevealed = true;
        return new RevealPhenotypeResponse { UnlockedSkill = found.Name };
    }
}
