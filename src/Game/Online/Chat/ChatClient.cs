using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

public enum ChatState { Uninitialized, ConnectingToFrontEnd, Authenticating, ConnectedToFrontEnd, Disconnected }

/// <summary>
/// One connection to the chat, for one channel; docs/server.md has its messages. Whatever happens is told from
/// <see cref="Service"/>, on the main thread. Once it is down it stays down.
/// </summary>
public sealed class ChatClient(string channelName, int historyLength)
{
    private TextSocket? _socket;

    private sealed record Line(int Id, Dictionary<string, string?>? Message);
    private sealed record Answer(string? Type, string? Channel, string? Reason, Line[]? Lines, int Id, Dictionary<string, string?>? Message);

    public BkEvent<ChatState> OnStateChange { get; set; } = new();
    public BkEvent OnSubscribed { get; set; } = new();
    public BkEvent OnMessages { get; set; } = new();

    /// <summary>Raised when the server did not pass a line on: it was too long, or the player has sent too many.</summary>
    public BkEvent OnDropped { get; set; } = new();

    public ChatState State { get; private set; }

    /// <summary>Null until the channel is subscribed.</summary>
    public ChatChannel? Channel { get; private set; }

    public bool CanChat => State == ChatState.ConnectedToFrontEnd && Channel != null;

    private static Uri Address => new($"{(RemoteEnvironmentManager.ServerScheme == "https" ? "wss" : "ws")}://{RemoteEnvironmentManager.ServerAddress}/chat");

    public void Connect()
    {
        _socket = new TextSocket(Address);
        Enter(ChatState.ConnectingToFrontEnd);
    }

    public void Publish(string key, string text) => Send(new { type = "publish", message = new Dictionary<string, string> { [key] = text } });

    /// <summary>Closes the connection without an event.</summary>
    public void Disconnect()
    {
        _socket?.Dispose();
        (_socket, State) = (null, ChatState.Disconnected);
    }

    public void Service()
    {
        if (State == ChatState.ConnectingToFrontEnd && _socket!.HasOpened)
        {
            Enter(ChatState.Authenticating);
            Ask(new { type = "hello", token = AWSManager.Instance.Credentials?.SessionToken }, "welcome");
        }
        while (_socket?.Take() is { } text) Read(text);
        if (_socket is { IsOver: true }) Drop(_socket.Problem ?? "closed by the server");
    }

    private void Read(string text)
    {
        Answer? answer;
        try { answer = JsonSerializer.Deserialize<Answer>(text, JsonSerializerOptions.Web); }
        catch (JsonException) { answer = null; }
        switch (answer?.Type)
        {
            case "welcome":
                Enter(ChatState.ConnectedToFrontEnd);
                Ask(new { type = "subscribe", channel = channelName, history = historyLength }, "subscribed");
                break;
            case "subscribed" when answer.Channel != channelName:
                Logger.Error("FAILED TO SUBSCRIBE TO 1 CHANNEL, THIS IS BAD");
                Drop("wrong channel");
                break;
            case "subscribed":
                Channel = new ChatChannel(channelName);
                foreach (var line in answer.Lines ?? []) Channel.History[line.Id] = line.Message ?? [];
                OnSubscribed.Raise();
                KeepStep();
                break;
            case "synced":
                KeepStep();
                break;
            case "line" when Channel != null:
                Channel.History[answer.Id] = answer.Message ?? [];
                OnMessages.Raise();
                break;
            case "dropped":
                OnDropped.Raise();
                break;
            case "refused":
                if (answer.Reason == "token") AWSManager.Instance.RefreshCredentials(null, null);
                Drop("refused: " + answer.Reason);
                break;
        }
    }

    /// <summary>A piloted game hears every line in the frame after it was due: it reads up to the answer to this, and then asks again.</summary>
    private void KeepStep()
    {
        if (Lockstep.IsOn) Ask(new { type = "sync" }, "synced");
    }

    private void Send(object request) => _socket?.Send(JsonSerializer.Serialize(request));

    private void Ask(object request, string answerType)
    {
        _socket?.HoldFramesUntil(text => text.StartsWith($"{{\"type\":\"{answerType}\"", StringComparison.Ordinal));
        Send(request);
    }

    private void Drop(string why)
    {
        Logger.Info("The chat is down: " + why);
        Disconnect();
        OnStateChange.Raise(State);
    }

    private void Enter(ChatState state) => OnStateChange.Raise(State = state);
}
