namespace Klavern.PublisherSdk;

/// <summary>The customer support service, which answers players' questions. It calls back through <see cref="ISupportListener"/>.</summary>
public interface ISupportService
{
    void Install(ISupportListener listener);
    void SetUserIdentifier(string id);
    void SetNameAndEmail(string name, string email);

    /// <summary>What travels with every message of the player.</summary>
    void UpdateMetaData(IReadOnlyDictionary<string, object?> metaData);
    void ShowFAQs();
    void ShowAlertToRateApp(string url);

    /// <summary>The count of unread answers comes on a later frame.</summary>
    void RequestNotificationCount();
}

/// <summary>The support service's callbacks; all its values are texts.</summary>
public interface ISupportListener
{
    const string SolutionAccepted = "User accepted the solution", SolutionRejected = "User rejected the solution";
    const string RatingClosed = "HS_RATE_ALERT_CLOSE", RatingFailed = "HS_RATE_ALERT_FAIL";
    const string RatingFeedback = "HS_RATE_ALERT_FEEDBACK", RatingSucceeded = "HS_RATE_ALERT_SUCCESS";

    void DidReceiveNotificationCount(string count);
    void SessionBegan(string message);
    void SessionEnded(string message);
    void NewConversationStarted(string message);
    void UserRepliedToConversation(string message);
    void UserCompletedCustomerSatisfactionSurvey(string json);
    void AlertToRateAppAction(string result);
}

public enum AppReviewResponses { Closed, Fail, Feedback, Success, Other }
