/*
 * Links the game with the support service in both directions. Requests go to _csManager, which
 * InitCSManager makes during the SDK's start; before that they do nothing or return false. The
 * service answers through the ISupportListener methods, which turn its texts into analytics events
 * and, for sessions and the unread count, into static events for the game.
 */
using System.Globalization;

namespace Klavern.PublisherSdk;

/// <summary>Help for the player, and the question whether he would rate the game.</summary>
public sealed partial class VantorelSDK : ISupportListener
{
    public static BkEvent<int> OnCsNotificationCountReceived = new();
    public static BkEvent<string> OnCsSessionBegan = new(), OnCsSessionEnded = new();

    private CustomerSupportManager? _csManager;
    /// <summary>
    /// Holds the handler of the latest ShowAppRatingDialog only; a call without one clears it.
    /// </summary>
    private Action<AppReviewResponses>? _reviewResponseHandler;

    /// <summary>False when the SDK has not started, and so has no support.</summary>
    public bool PrepareCustomerSupport()
    {
        // Tries the installation first, so that the result below tells how it ended.
        _csManager?.InstallHelpshift();
        return _csManager is { Installed: true };
    }

    /// <inheritdoc cref="PrepareCustomerSupport"/>
    public bool ShowCustomerSupport() => _csManager?.ShowHelp() ?? false;

    /// <summary>
    /// The count arrives through OnCsNotificationCountReceived.
    /// </summary>
    public void RequestCustomerSupportNotificationCount() => _csManager?.GetNotificationCount();
    public static void AddCustomerSupportTags(params IEnumerable<string> tags) => CustomerSupportManager.AddPlayerTags(tags);
    public static void RemoveCustomerSupportTags(params IEnumerable<string> tags) => CustomerSupportManager.RemovePlayerTags(tags);

    public void ShowAppRatingDialog(string reviewUrl, Action<AppReviewResponses>? handler = null)
    {
        // Stored before the dialog opens, since the answer comes back through
        // AlertToRateAppAction, which knows only this field.
        _reviewResponseHandler = handler;
        _csManager?.ShowAppRatingDialog(reviewUrl);
    }

    void ISupportListener.DidReceiveNotificationCount(string count)
    {
        // A text that is no whole number raises nothing.
        if (int.TryParse(count, CultureInfo.InvariantCulture, out int number)) OnCsNotificationCountReceived.Raise(number);
    }

    void ISupportListener.SessionBegan(string message)
    {
        TrackCSEvent(CSEventNames.session_begin);
        OnCsSessionBegan.Raise(message);
    }

    void ISupportListener.SessionEnded(string message)
    {
        TrackCSEvent(CSEventNames.session_end);
        OnCsSessionEnded.Raise(message);
    }

    void ISupportListener.NewConversationStarted(string message) => TrackCSEvent(CSEventNames.conversation_started);

    /// <summary>
    /// Only the two fixed texts that Judge sends are told apart. What the player wrote counts as
    /// "helpshift_reply" and does not itself go into the event.
    /// </summary>
    void ISupportListener.UserRepliedToConversation(string message) => TrackCSEvent(CSEventNames.conversation_reply, With(null, ("status", message switch
    {
        ISupportListener.SolutionAccepted => "helpshift_reply_solution_accepted",
        ISupportListener.SolutionRejected => "helpshift_reply_solution_rejected",
        _ => "helpshift_reply",
    })));

    void ISupportListener.UserCompletedCustomerSatisfactionSurvey(string json)
    {
        // Expects an object such as {"rating":4}; without a "rating" no event is tracked.
        if (VtJson.ReadObject(json) is { } survey && survey.TryGetValue("rating", out var rating))
            TrackCSEvent(CSEventNames.completed_survey, With(null, ("rating", rating.ToString())));
    }

    void ISupportListener.AlertToRateAppAction(string result)
    {
        // Every result is tracked, also one that the game gets as Other; only RatingSucceeded
        // passes true.
        TrackAppRatingInteraction(result, result == ISupportListener.RatingSucceeded);
        _reviewResponseHandler?.Invoke(result switch
        {
            ISupportListener.RatingClosed => AppReviewResponses.Closed,
            ISupportListener.RatingFailed => AppReviewResponses.Fail,
            ISupportListener.RatingFeedback => AppReviewResponses.Feedback,
            ISupportListener.RatingSucceeded => AppReviewResponses.Success,
            _ => AppReviewResponses.Other,
        });
    }

    /// <summary>
    /// Passes a factory, so the manager decides when the desk is made.
    /// </summary>
    private void InitCSManager() => _csManager = new CustomerSupportManager(() => new LocalSupportDesk());

    /// <summary>
    /// New event objects drop all subscribers of the old ones.
    /// </summary>
    private static void ResetSupport()
    {
        (OnCsNotificationCountReceived, OnCsSessionBegan, OnCsSessionEnded) = (new(), new(), new());
        CustomerSupportManager.Reset();
    }
}
