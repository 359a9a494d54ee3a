using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// Development settings that stand in for the publisher's services: engagement messages, pushes, answers of the support, and links opened on the desktop.
/// </summary>
internal sealed class PublisherSettings
{
    private bool _usesEngagement;

    /// <summary>Changes a setting. False when the name is not one of the publisher's.</summary>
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

    /// <summary>Installs the stand-ins. Before the SDK starts.</summary>
    public void Apply()
    {
        if (Lockstep.IsOn) NotificationCenter.Desktop = static (title, message) => EngineLog.Information($"Desktop notification: {title}: {message}");
        if (_usesEngagement) VantorelSDK.Instance.UseEngagementTracker(new SwrveTracker(new LocalEngagementService()));
    }
}
