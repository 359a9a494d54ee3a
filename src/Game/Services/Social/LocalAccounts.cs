using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern;

/// <summary>An account of a social network, as the local server plays it.</summary>
public sealed record LocalAccount(string Id, string Token, string Name, string Email)
{
    public override string ToString() => $"account {Id}";
}

public enum SignInError { Canceled, InternalError, Refused }

/// <summary>The game's side of the social networks' stand-in. The player is asked before an account is used for the first time.</summary>
public static class LocalAccounts
{
    public const string Facebook = "facebook", Google = "google";

    /// <summary>Whether the player is being asked. Nobody knows how long he thinks about it.</summary>
    public static bool IsAsking { get; private set; }

    /// <param name="onHideGame">When the player has to be asked first: hears false as the question opens, true as it closes.</param>
    public static void SignIn(string network, Action<LocalAccount> onSuccess, Action<SignInError, string> onError,
        string? clientId = null, Action<bool>? onHideGame = null)
    {
        if (Preferences.Has(SessionKey(network))) Fetch();
        else AskPlayer(Fetch, () => onError(SignInError.Canceled, ""), onHideGame);

        void Fetch() => Post<LocalAccount>("login", new { network, clientId }, account =>
        {
            Preferences.SetInt(SessionKey(network), 1);
            onSuccess(account);
        }, (type, message) => onError(type == "Forbidden" ? SignInError.Refused : SignInError.InternalError, message));
    }

    public static void SignOut(string network) => Preferences.Delete(SessionKey(network));

    /// <summary>A question to the network's graph; the result is null when there was no usable answer.</summary>
    public static void Query(LocalAccount? account, string path, Action<JsonObject?> onResult) =>
        WebApi.Request(HttpMethod.Get, AddressOf(path), null, new Dictionary<string, string> { ["x-access-token"] = account?.Token ?? "" },
            (_, response) => onResult(response.IsSuccess ? Parse(response.Text) : null), (_, _) => onResult(null), retries: 0);

    /// <summary>Posts a form to the network's graph; the error's text is empty when it was taken.</summary>
    public static void PostForm(LocalAccount? account, string path, MultipartFormDataContent form, Action<string> onDone)
    {
        using var body = new MemoryStream();
        form.CopyTo(body, null, CancellationToken.None);
        var headers = new Dictionary<string, string> { ["Content-Type"] = form.Headers.ContentType!.ToString(), ["x-access-token"] = account?.Token ?? "" };
        WebApi.Request(HttpMethod.Post, AddressOf(path), body.ToArray(), headers,
            (_, response) => onDone(response.IsSuccess ? "" : "Refused"), (type, _) => onDone(type), retries: 0);
    }

    /// <summary>Reports an event to the network. It is sent once; one that is lost is not missed.</summary>
    public static void LogAppEvent(string name, double? valueToSum, Dictionary<string, string>? parameters) =>
        WebApi.Request(HttpMethod.Post, AddressOf("events"), BodyOf(new { id = Guid.NewGuid(), name, valueToSum, parameters }),
            Headers, null, (_, _) => { }, retries: 0);

    private static void AskPlayer(Action onYes, Action onNo, Action<bool>? onHideGame)
    {
        IsAsking = true;
        onHideGame?.Invoke(false);
        PopupLoader.LoadGenericPop("localAccountTitle", new LocalizationKey("localAccountBody", new BkLocHash("name", Environment.UserName)),
            [new PopupButtonData("CONTINUE", () => Answer(onYes)), new PopupButtonData("CANCEL", () => Answer(onNo)) { IsWayOut = true }],
            hideCloseButton: true);

        void Answer(Action answer)
        {
            IsAsking = false;
            onHideGame?.Invoke(true);
            answer();
        }
    }

    private static void Post<T>(string path, object request, Action<T> success, Action<string, string> failure) where T : class =>
        WebApi.Post(AddressOf(path), BodyOf(request), Headers, success, failure, retries: 0);

    private static JsonObject? Parse(string text)
    {
        try { return JsonNode.Parse(text) as JsonObject; }
        catch (JsonException) { return null; }
    }

    private static Dictionary<string, string> Headers => new() { ["Content-Type"] = "application/json", ["x-api-key"] = BuildSettings.Current.SocialKey };
    private static byte[] BodyOf(object request) => JsonSerializer.SerializeToUtf8Bytes(request, KlavernJson.Options);
    private static string AddressOf(string path) => $"{BuildSettings.Current.SocialService}/{path.TrimStart('/')}";
    private static string SessionKey(string network) => $"LocalAccount-{network}-session";
}
