using System.Text.Json;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// A player without network, disk and clock. The server's own actions change his records in memory, and all luck follows from his number: the same
/// number always has the same career. What <see cref="Read"/> gives is the live record, and changes with the next action.
/// </summary>
public sealed class MemoryClient : IGameClient
{
    public static readonly DateTime FirstDay = new(2030, 3, 13, 12, 0, 0, DateTimeKind.Utc);

    private readonly Calendar _calendar;
    private readonly int _number;
    private readonly Player _player;

    public MemoryClient(Calendar calendar, int number)
    {
        (_calendar, _number) = (calendar, number);
        _player = new Player(NewPlayer.Create($"career {number}", calendar.RulesAt(Now), Now, new Random(number)));
    }

    public DateTime Now { get; set; } = FirstDay;

    public T Read<T>(string hunkId) => (T)(object)(hunkId switch
    {
        DataHunkIDs.GameState => _player.Game,
        DataHunkIDs.Stable => _player.Stable,
        DataHunkIDs.Inventory => _player.Inventory,
        DataHunkIDs.Inbox => _player.Inbox,
        _ => throw new ArgumentException(hunkId),
    });

    public Task<Answer> Call(string action, object payload, string? callId = null)
    {
        try
        {
            return Task.FromResult(new Answer("SUCCESS", "", JsonSerializer.SerializeToNode(CarryOut(action, payload), KlavernJson.Options)!.AsObject()));
        }
        catch (Refusal refusal)
        {
            return Task.FromResult(new Answer("INVALID_REQUEST", refusal.Message, []));
        }
    }

    public Task<T> Do<T>(string action, object payload) => Task.FromResult((T)CarryOut(action, payload));

    public Task<InitializeSessionResponse> StartSession(string language = "English") =>
        Do<InitializeSessionResponse>(GameActions.InitializeSession, new InitializeSessionRequest { Version = "1" });

    private object CarryOut(string name, object request)
    {
        ulong action = ++_player.Notes.ActionNumber;
        var turn = new Turn(_player, _calendar.RulesAt(Now), Now, new Random(unchecked(_number * 7919 + (int)action * 104729)))
        {
            PublicToken = $"{_number:x16}", Development = new DevelopmentSettings(), Companions = Trial.Companions, ContentRoot = "",
        };
        return ActionTable.Actions[name].CarryOut(turn, request);
    }
}
