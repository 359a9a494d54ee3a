using System.Text.Json;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>How the stand-ins for the publisher's partners talk to their other half in the local server.</summary>
internal static class PartnerCall
{
    /// <param name="onDone">Gets null when nobody answered. Never called inside this call.</param>
    public static void Post(string path, object body, Action<HttpResponse?> onDone)
    {
        var config = VantorelSDK.Instance.AppConfig;
        if (config?.Post(config.PartnerHost + path) is not { } request)
        {
            MainThread.Post(() => onDone(null));
            return;
        }
        request.Body = JsonSerializer.SerializeToUtf8Bytes(body, JsonSerializerOptions.Web);
        request.OnCompleted = _ => onDone(request.Response);
        request.Send();
    }

    /// <summary>Null for a failure and for what cannot be read.</summary>
    public static T? Read<T>(HttpResponse? response) where T : class => response is { IsSuccess: true } ? Parse<T>(response.Text) : null;

    public static T? Parse<T>(string json) where T : class
    {
        try { return JsonSerializer.Deserialize<T>(json, JsonSerializerOptions.Web); }
        catch (JsonException) { return null; }
    }

    /// <summary>A list that a stand-in keeps between two runs.</summary>
    public static List<T> Load<T>(string preference) => Parse<List<T>>(Preferences.GetText(preference, "[]")) ?? [];
    public static void Store<T>(string preference, List<T> list) => Preferences.SetText(preference, JsonSerializer.Serialize(list, JsonSerializerOptions.Web));
}
