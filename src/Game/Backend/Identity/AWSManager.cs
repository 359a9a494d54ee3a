using Klavern.Engine;

namespace Klavern;

/// <summary>
/// This installation's identity and credentials at the server. The identity id is shown and mailed, so it proves nothing; a secret that stays on the
/// device does. Credentials are fetched anew shortly before they end.
/// </summary>
public sealed class AWSManager : BkBehaviour
{
    private const string IdPreference = "IdentityId";
    private static readonly TimeSpan RenewedBefore = TimeSpan.FromMinutes(5);

    private readonly EngineLogger _log = new("AWSManager");
    private readonly List<(Action? Success, Action<string>? Failure)> _waiting = [];
    private Dictionary<string, string> _logins = [];
    private DateTime _receivedAt;
    private string? _cognitoId;

    public static AWSManager Instance { get; private set; } = null!;
    public static string IdentityPoolId { get; set; } = "";
    public static string APIGatewayRegion { get; set; } = RemoteEnvironmentManager.ApiGatewayRegion;

    /// <summary>Raised when the player is another than this device knew, as after signing in with an older account.</summary>
    public static BkEvent OnIdentityChange = new();

    public AwsCredentials? Credentials { get; private set; }

    /// <summary>The player's id at the server; null until the first sign-in of this installation.</summary>
    public string? GetCognitoId() => _cognitoId;

    protected override void BkAwake()
    {
        Instance = this;
        _cognitoId = Preferences.Has(IdPreference) ? Preferences.GetText(IdPreference) : null;
        if (_cognitoId != null) _log.Info("Cached Cognito ID: " + _cognitoId);
    }

    /// <summary>Calls back when valid credentials are here, at once when they are already.</summary>
    public void RefreshCredentials(Action? onSuccess, Action<string>? onFailure)
    {
        if (Credentials != null && IsFresh(Credentials))
        {
            onSuccess?.Invoke();
            return;
        }
        _waiting.Add((onSuccess, onFailure));
        if (_waiting.Count == 1) Fetch();
    }

    public void SetFacebookCredentials(string? token, Action onSuccess, Action<string> onFailure) => AddLogin("facebook", token, onSuccess, onFailure);
    public void SetGoogleCredentials(string? token, Action onSuccess, Action<string> onFailure) => AddLogin("google", token, onSuccess, onFailure);

    private void AddLogin(string provider, string? token, Action onSuccess, Action<string> onFailure)
    {
        _log.Debug($"Setting {provider} credentials into cognito");
        if (token == null) return;
        _logins = new(_logins) { [provider] = token };
        Credentials = null;
        RefreshCredentials(onSuccess, onFailure);
    }

    private void Fetch()
    {
        var logins = _logins;
        string address = $"{RemoteEnvironmentManager.ServerScheme}://{RemoteEnvironmentManager.ServerAddress}/identity";
        var request = new { pool = IdentityPoolId, secret = DeviceSecret.Load(), logins };
        WebApi.Call<AwsCredentials>(address, request, credentials =>
        {
            // An account that was added meanwhile may lead to another player.
            if (logins == _logins) Take(credentials);
            else Fetch();
        }, (_, message) =>
        {
            _log.Error("Credentials could not be fetched: " + message);
            foreach (var (_, failure) in TakeWaiting()) failure?.Invoke(message);
        }, retries: 0, BuildSettings.Current.IdentityKey);
    }

    private void Take(AwsCredentials credentials)
    {
        Credentials = credentials;
        _receivedAt = Clock.UtcNow();
        if (credentials.IdentityId != _cognitoId)
        {
            _log.Info($"Cognito ID changed: {_cognitoId} => {credentials.IdentityId}");
            bool isOther = _cognitoId != null;
            _cognitoId = credentials.IdentityId;
            Preferences.SetText(IdPreference, _cognitoId);
            if (isOther) OnIdentityChange.Raise();
        }
        foreach (var (success, _) in TakeWaiting()) success?.Invoke();
    }

    private (Action?, Action<string>?)[] TakeWaiting()
    {
        var waiting = _waiting.ToArray();
        _waiting.Clear();
        return waiting;
    }

    /// <summary>Whether credentials are still valid for a while. A clock that was set back since makes them stale, too.</summary>
    private bool IsFresh(AwsCredentials credentials)
    {
        var now = Clock.UtcNow();
        return now >= _receivedAt && now < credentials.Expiration - RenewedBefore;
    }
}
