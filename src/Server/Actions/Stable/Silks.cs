using Klavern.Model;

namespace Klavern.Server;

/// <summary>The colours that the stable rides in. They are chosen together with a horse's name, at the start of a career and later.</summary>
internal static class Silks
{
    public static SetTeamColorsResponse SetTeamColors(Turn turn, SetTeamColorsRequest request)
    {
        Horse horse = turn.OwnHorse(request.HorseId);
        if (!NameRule.IsValid(request.HorseName)) throw new Refusal("This name cannot be used.");
        if (request.TeamColors is not { } colors || !Validator.IsValid(colors)) throw new Refusal("There are no such silks.");
        horse.Name = request.HorseName!;
        turn.Player.Stable.Colors = colors;
        return new SetTeamColorsResponse();
    }
}
