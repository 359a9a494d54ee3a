/*
 * Plays the support service on the local disk: the player's messages go into ticket files, and
 * answers are picked up from text files. Install must come first, because callbacks go to
 * _listener, which is null until then. OpenHelp hands this desk to the help view's conversation.
 * Write, Judge and Rate take the current ticket, save a changed copy and only then call back.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The support service's stand-in: the questions of "content/support", and conversations as <see cref="Ticket"/> files.</summary>
public sealed class LocalSupportDesk : ISupportService
{
    private ISupportListener _listener = null!;
    private string _player = "", _name = "", _email = "";
    private IReadOnlyDictionary<string, object?>? _metaData;

    public void Install(ISupportListener listener) => _listener = listener;
    public void SetUserIdentifier(string id) => _player = id;
    public void SetNameAndEmail(string name, string email) => (_name, _email) = (name, email);
    public void UpdateMetaData(IReadOnlyDictionary<string, object?> metaData) => _metaData = metaData;
    public void ShowFAQs() => OpenHelp();
    /// <summary>
    /// Looks for the answer when the posted call runs, not when the count is asked for. Only the
    /// newest ticket counts, so the text is "1" or "0".
    /// </summary>
    public void RequestNotificationCount() => MainThread.Post(() => _listener.DidReceiveNotificationCount(HasAnswer ? "1" : "0"));

    public void ShowAlertToRateApp(string url) => NativeUtils.ShowNativeAlert(new DialogConfig(
        TextSource.Get("sdk_rate_title"), TextSource.Get("sdk_rate_body"),
        TextSource.Get("sdk_rate_yes"), () =>
        {
            // Success means that the address was well formed and went to Links, not that the
            // player rated.
            bool isAddress = Uri.IsWellFormedUriString(url, UriKind.Absolute);
            if (isAddress) Links.Open(url);
            _listener.AlertToRateAppAction(isAddress ? ISupportListener.RatingSucceeded : ISupportListener.RatingFailed);
        },
        TextSource.Get("close"), () => _listener.AlertToRateAppAction(ISupportListener.RatingClosed),
        TextSource.Get("sdk_rate_feedback"), () =>
        {
            _listener.AlertToRateAppAction(ISupportListener.RatingFeedback);
            OpenHelp().ShowConversation();
        }));

    /// <summary>
    /// File.Exists is false for null, so no current ticket means no answer.
    /// </summary>
    internal static bool HasAnswer => File.Exists(Ticket.Current?.AnswerFile());

    /// <summary>The player's newest ticket with the answer that has come meanwhile, which counts as read from now on.</summary>
    internal static Ticket? ReadConversation()
    {
        var ticket = Ticket.Current;
        if (ticket == null || !File.Exists(ticket.AnswerFile())) return ticket;
        ticket = ticket with { Messages = [.. ticket.Messages, new(false, File.ReadAllText(ticket.AnswerFile()).Trim())], State = Ticket.Stage.Answered };
        // Saved before the answer file is deleted: a failure in between leaves the answer on disk
        // instead of losing it.
        ticket.Save();
        File.Delete(ticket.AnswerFile());
        return ticket;
    }

    internal void Write(string text)
    {
        var open = Ticket.Current;
        // Player, name and e-mail are fixed when a ticket begins; later messages renew only the
        // metadata, if some has been set.
        var ticket = open ?? new Ticket(Ticket.NextId) { Player = _player, Name = _name, Email = _email };
        (ticket with { Messages = [.. ticket.Messages, new(true, text)], MetaData = _metaData ?? ticket.MetaData, State = Ticket.Stage.Waiting }).Save();
        if (open == null) _listener.NewConversationStarted(text);
        else _listener.UserRepliedToConversation(text);
    }

    /// <summary>
    /// A rejected solution puts the ticket back to Waiting. A solved one stays current, so it can
    /// still be rated.
    /// </summary>
    internal void Judge(bool isSolved)
    {
        if (Ticket.Current is not { } ticket) return;
        (ticket with { State = isSolved ? Ticket.Stage.Solved : Ticket.Stage.Waiting }).Save();
        _listener.UserRepliedToConversation(isSolved ? ISupportListener.SolutionAccepted : ISupportListener.SolutionRejected);
    }

    /// <summary>
    /// Closing takes the ticket out of Ticket.Current, so the next Write begins a new one.
    /// </summary>
    internal void Rate(int stars)
    {
        if (Ticket.Current is not { } ticket) return;
        (ticket with { State = Ticket.Stage.Closed, Rating = stars }).Save();
        _listener.UserCompletedCustomerSatisfactionSurvey(VtJson.Write(new Dictionary<string, int> { ["rating"] = stars }));
    }

    private HelpView OpenHelp()
    {
        // An open view is returned as it is; wiring it again would report its end twice.
        if (World.Find<HelpView>() is { } open) return open;
        var view = SystemLayer.Open<HelpView>("Prefabs/Publisher/Help");
        view.Conversation.Desk = this;
        view.Closed += () => _listener.SessionEnded("Help closed");
        _listener.SessionBegan("Help opened");
        return view;
    }
}
