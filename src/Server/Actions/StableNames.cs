using Klavern.Model;

namespace Klavern.Server;

/// <summary>Silks and the horse's name, chosen at the start of a career and whenever a horse is renamed.</summary>
internal static class StableNames
{
    public static SetTeamColorsResponse SetTeamColors(Turn turn, SetTeamColorsRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        horse.Name = ValidName(request.HorseName);
        if (request.TeamColors is not { } colors || !Validator.IsValid(colors)) throw new Refusal("There are no such silks.");
        turn.Player.Stable.Colors = colors;
        return new SetTeamColorsResponse();
    }

    public static string ValidName(string? name) =>
        NameRule.IsValid(name) ? name! : throw new Refusal("This name cannot be used.");
}
