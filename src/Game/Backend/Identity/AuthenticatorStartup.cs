/*
 * Starts Facebook and Google and collects each one's id and token in one FederatedCredentials
 * object. Each network answers through its own handler, in either order, and IsStarted turns true
 * once both have answered.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Starts both social networks and gathers what they know of the player.</summary>
public sealed class AuthenticatorStartup
{
    private readonly EngineLogger _log = new("SocialStartup");
    private bool _isFacebookReady, _isGoogleReady;

    public FederatedCredentials FederatedCredentials { get; } = new();
    public bool IsStarted => _isFacebookReady && _isGoogleReady;

    public void Start()
    {
        // Each handler is attached before its Init, so an answer raised during Init is not missed.
        BkFacebookManager.OnFacebookStartup += OnFacebookStartup;
        BkFacebookManager.Instance.Init();
        BkGoogleSignInManager.OnStartup += OnGoogleStartup;
        BkGoogleSignInManager.Instance.Init();
        BkGoogleSignInManager.Instance.Initialize(BuildSettings.Current.GoogleWebClientId);
    }

    private void OnFacebookStartup(string? id, string? token)
    {
        _log.Debug("FB startup complete");
        (FederatedCredentials.FacebookId, FederatedCredentials.FacebookToken) = (id, token);
        // Set even when id and token are null: ready means answered, not signed in.
        _isFacebookReady = true;
    }

    private void OnGoogleStartup(string? id, string? token)
    {
        _log.Debug("Google startup complete");
        (FederatedCredentials.GoogleId, FederatedCredentials.GoogleToken) = (id, token);
        _isGoogleReady = true;
    }
}
