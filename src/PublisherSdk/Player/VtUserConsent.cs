using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The player's consent: whether the player lets the publisher know who he is, and the texts that he agrees to.</summary>
public static class VtUserConsent
{
    private const string Preference = "vt.uc";

    private static string? _privacyPolicy, _termsAndConditions;

    public static BkEvent Given = new();
    public static BkEvent Revoked = new();

    public static bool HasConsent
    {
        get => Preferences.Has(Preference);
        set
        {
            if (value) Preferences.SetInt(Preference, 1);
            else Preferences.Delete(Preference);
            (value ? Given : Revoked).Raise();
        }
    }

    /// <summary>The shipped text until a newer one was loaded.</summary>
    public static string? PrivacyPolicy
    {
        get => _privacyPolicy ??= Assets.Load<string>("vtprivacy");
        set => _privacyPolicy = value;
    }

    /// <inheritdoc cref="PrivacyPolicy"/>
    public static string? TermsAndConditions
    {
        get => _termsAndConditions ??= Assets.Load<string>("vtterms");
        set => _termsAndConditions = value;
    }

    /// <summary>Fetches both texts anew; one that does not come stays as it is.</summary>
    public static void LoadLegal()
    {
        Load("/privacy.txt", text => PrivacyPolicy = text);
        Load("/terms.txt", text => TermsAndConditions = text);

        static void Load(string path, Action<string> take)
        {
            if (VantorelSDK.Instance.AppConfig is not { } config || !Uri.TryCreate(config.LegalTextHost + path, UriKind.Absolute, out var address)) return;
            new HttpRequest(HttpMethod.Get, address)
            {
                Timeout = TimeSpan.FromSeconds(config.RequestTimeoutSeconds),
                OnCompleted = request =>
                {
                    if (request.Response is { IsSuccess: true } response) take(response.Text);
                },
            }.Send();
        }
    }
}
