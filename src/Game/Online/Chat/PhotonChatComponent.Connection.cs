/*
 * Runs the chat's connection from the first attempt through each retry. Connect builds a fresh
 * ChatClient and hooks up its events, and the other half of the class pumps that client once a
 * frame through Service. A Disconnected state schedules the next Connect, and a subscription ends
 * the outage by clearing the failure count and the watchdog.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Keeps the pane connected: after a drop it tries again, with pauses that double.</summary>
public sealed partial class PhotonChatComponent
{
    private const int HistoryLength = 25;
    private const double WatchdogSeconds = 10, FirstPause = 1, LongestPause = 30;

    public Node ConnectingLabel = null!;
    public Text ChatStatusLabel = null!;
    public Graphic ChatStatusImage = null!;

    private ChatClient? _chatClient;
    private string _userName = "", _chatChannel = "";
    /// <summary>
    /// Null means that no watchdog belongs to the current outage; one that has fired still counts
    /// as there until StopWatchdog clears it.
    /// </summary>
    private DelayedCall? _chatConnectTimeout, _reconnection;
    private bool _hasJoined;

    /// <summary>How often the connection has failed since it last worked.</summary>
    public int Failures { get; private set; }

    /// <summary>Closes the connection for good.</summary>
    public void DisconnectChat()
    {
        _reconnection?.Cancel();
        StopWatchdog();
        _chatClient?.Disconnect();
    }

    private void Connect()
    {
        Logger.Info("Connecting as: " + _userName);
        _chatClient = new ChatClient(_chatChannel, HistoryLength);
        _chatClient.OnStateChange += OnChatStateChange;
        _chatClient.OnSubscribed += OnSubscribed;
        _chatClient.OnMessages += ShowChannel;
        _chatClient.OnDropped += OnLineDropped;
        _chatClient.Connect();
        ConnectingLabel.SetActive(true);
        // Retries keep the watchdog that is there, so the error hint comes ten seconds after the
        // first attempt of an outage and not again with each retry.
        _chatConnectTimeout ??= CallAfterUnscaled(WatchdogSeconds, () =>
        {
            ShowHint("chat-error");
            ConnectingLabel.SetActive(false);
        });
    }

    private void OnChatStateChange(ChatState state)
    {
        ChatStatusLabel.Value = BkLoc.T("chatstatus_" + state);
        ChatStatusImage.Color = Theme.Current.Color(state switch
        {
            ChatState.ConnectedToFrontEnd => "good-on-ink",
            ChatState.Disconnected => "bad-on-ink",
            _ => "warn-on-ink",
        });
        if (state is ChatState.ConnectedToFrontEnd or ChatState.Disconnected) ConnectingLabel.SetActive(false);
        if (state != ChatState.Disconnected) return;
        // The pause is worked out before the count goes up: with Failures at 0, 1, 2 it is 1, 2, 4
        // seconds, and from 5 on 32 is cut to 30.
        _reconnection = CallAfterUnscaled(Math.Min(FirstPause * Math.Pow(2, Failures), LongestPause), Connect);
        Failures++;
    }

    private void OnSubscribed()
    {
        Logger.Info("Connected as " + _userName);
        Logger.Info("subscribed to " + _chatChannel);
        StopWatchdog();
        Failures = 0;
        ShowHint("chat-placeholder");
        ShowChannel();
        // A reconnection subscribes again, but the player is announced only once in the life of
        // the pane.
        if (!_hasJoined) _chatClient!.Publish(ChatMetadata.ChatJoined, "");
        _hasJoined = true;
    }

    private void OnLineDropped()
    {
        ShowHint("chat-dropped");
        AudioManager.Instance?.PlayErrorSmall();
    }

    private void StopWatchdog()
    {
        _chatConnectTimeout?.Cancel();
        _chatConnectTimeout = null;
    }
}
