namespace Klavern;

/// <summary>Why a request failed, and the way to the popup that the player would have seen without a failure handler.</summary>
public sealed class RequestFailure(string? type, string? message, Action sendAgain)
{
    /// <summary>The error's type: one of <see cref="ErrorTypes"/>, or what went wrong on the way.</summary>
    public string? Type => type;
    public string? Message => message;

    /// <summary>The server said no, did nothing and would say no again. Otherwise the request may have been carried out and only the reply lost.</summary>
    public bool IsRefusal => type is ErrorTypes.Authorization or ErrorTypes.InvalidAction or ErrorTypes.InvalidRequest or ErrorTypes.MalformedRequest;

    /// <summary>
    /// Opens the usual error popup. Its "Try again" repeats the request under the same id, so nothing is done twice, and calls the same two handlers.
    /// </summary>
    public void ShowPopup() => ErrorPopup.Open(type, message, sendAgain);

    /// <summary>Repeats the request as safely as "Try again" does, for a popup of the caller's own.</summary>
    public void SendAgain() => sendAgain();
}
