using Klavern.Engine;

namespace Klavern.PublisherSdk;

public enum StateChangeActions { Pause, Resume }

public enum StateChangeReasons { InAppMessage }

/// <summary>Tells the game to stand still while an in-app message shows.</summary>
public sealed class CRMMessageListener(Action<StateChangeActions, StateChangeReasons> handler)
{
    public void OnShow() => handler(StateChangeActions.Pause, StateChangeReasons.InAppMessage);
    public void OnDismiss() => handler(StateChangeActions.Resume, StateChangeReasons.InAppMessage);
}

/// <summary>Reads the link behind a button of an in-app message.</summary>
public sealed class CRMButtonListener(Action<IReadOnlyDictionary<string, string>, string> handler)
{
    /// <summary>Of a repeated key the last value counts.</summary>
    public void OnAction(string action)
    {
        VtLogger.Log("[CRM] Received custom button action: " + action);
        if (!Uri.TryCreate(action, UriKind.Absolute, out var address))
        {
            EngineLog.Information("Error parsing CRM deeplink: it is no absolute address");
            return;
        }
        var values = new Dictionary<string, string>();
        foreach (string[] parts in address.Query.TrimStart('?').Split('&').Select(piece => piece.Split('=')))
            values[parts[0]] = parts.Length == 2 ? parts[1] : "";
        handler(values, action);
    }
}

public sealed record PushNotificationListener(Action<CustomData>? OnReceived, Action<CustomData>? OnOpened);
