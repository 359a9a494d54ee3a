using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Development settings that play the publisher's part: its engagement service, its pushes, its support, and the desktop with a link.</summary>
internal sealed class PublisherSettings
{
    private bool _usesEngagement;

    /// <summary>False for a name that is none of these.</summary>
    public bool TryChange(string name, string value)
    {
        switch (name)
        {
            case "engagement": _usesEngagement = value == "true"; return true;
            case "inAppMessage": (VantorelSDK.EngagementService as LocalEngagementService)?.ShowMessage(value); return true;
            case "push": NativeUtils.ReceivePush(value); return true;
            case "openLink": LinkInbox.Leave(value); return true;
            case "supportAnswer":
                if (Ticket.Current is { } ticket) File.WriteAllText(ticket.AnswerFile(), value);
                return true;
            default: return false;
        }
    }

    /// <summary>Before the SDK starts.</summary>
    public void Apply()
    {
        if (Lockstep.IsOn) NotificationCenter.Desktop = static (title, message) => EngineLog.Information($"Desktop notification: {title}: {message}");
        if (_usesEngagement) VantorelSDK.Instance.UseEngagementTracker(new SwrveTracker(new LocalEngagementService()));
    }
}
