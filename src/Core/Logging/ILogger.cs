namespace Klavern;

/// <summary>A logging back end. The one in use is registered with <see cref="Logger"/>.</summary>
public interface ILogger
{
    void Debug(string message);
    void Info(string message, string textColor);
    void Warning(string message);
    void Error(string message);
    void ErrorIfNull<T>(T? value, string message) where T : class;

    /// <summary>A fault caught at a boundary, such as a failing event handler.</summary>
    void Exception(Exception e, string message);

    /// <summary>A failure that the caller deals with itself.</summary>
    void HandledException(Exception e, string message);
}
