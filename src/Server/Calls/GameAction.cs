using System.Text.Json;

namespace Klavern.Server;

/// <summary>An action of the game API: how its request is read and what it does to the player.</summary>
public sealed record GameAction(string Name, Func<JsonElement, object> Read, Func<Turn, object, object> Run)
{
    /// <summary>True when the action changes nothing: asking again is harmless, so such calls need no memory.</summary>
    public bool IsQuery { get; init; }

    /// <summary>True when the reply always carries the game hunk, whose durations have aged.</summary>
    public bool SendsGame { get; init; }

    /// <summary>True when the reply never carries season updates, whatever the game's stamps say.</summary>
    public bool IsQuietAboutSeasons { get; init; }

    /// <summary>True when the reply carries no hunks, even if its record has room for them. What changed waits for the next reply that may.</summary>
    public bool HasNoSnapshot { get; init; }

    /// <summary>True when a new player takes the place of the one who asked, unless the action refuses.</summary>
    public bool BeginsAnew { get; init; }

    /// <summary>Runs the action: first what time has done to the player, then the request, then the quests that it counts for.</summary>
    public object CarryOut(Turn turn, object request)
    {
        Settlement.Settle(turn, this);
        if (request is Model.ITutorialRequest { CompletedTutorialSteps: { } steps }) Tutorial.Merge(turn.Player.Game, steps);
        object reply = Run(turn, request);
        Quests.Progress(turn.Player, turn.Rules, turn.TakeDeeds());
        return reply;
    }

    public static GameAction Of<TRequest, TReply>(string name, Func<Turn, TRequest, TReply> run)
        where TRequest : class where TReply : class =>
        new(name,
            payload => payload.Deserialize<TRequest>(KlavernJson.Options) ?? throw new JsonException("The payload is null."),
            (turn, request) => run(turn, (TRequest)request))
        {
            HasNoSnapshot = !typeof(TReply).IsAssignableTo(typeof(Model.IStateResponse)),
        };
}
