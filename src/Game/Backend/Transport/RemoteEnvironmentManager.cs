using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Which servers this run talks to. The preferences keep only "prod", "qa" and "sandbox"; every other environment holds for one run, "local" too, which the
/// launcher chooses at each start.
/// </summary>
public static class RemoteEnvironmentManager
{
    public const string Local = "local", Production = "prod";

    /// <summary>The preference that keeps the chosen environment.</summary>
    public const string ServerEnvironment = "ServerEnvironment";
    public const string ApiGatewayRegion = "us-east-1";

    private const string Versioned = "/v7/", Versionless = "/";

    private static string _current = StoredChoice();

    public static RemoteEnvironment CurrentEnvironment => _current switch
    {
        Local => new("http", LocalAddress, Versionless, Pool("dev"), null),
        "dev" => Remote(Versionless, Pool("dev"), "dev"),
        "longterm-dev" => Remote(Versionless, Pool(_current), "dev"),
        "release-dev" or "hotfix-dev" => Remote(Versioned, Pool("dev"), "dev"),
        "qa" or "sandbox" => Remote(Versioned, Pool(_current), Production),
        "stage" or Production => Remote(Versioned, Pool(Production), Production),
        _ => throw new InvalidOperationException($"Unknown server environment of type {_current}."),
    };

    /// <summary>Host and port of the server on this machine.</summary>
    public static string LocalAddress { get; set; } = "127.0.0.1:5000";

    public static string ServerScheme => CurrentEnvironment.ServerScheme;
    public static string ServerAddress => CurrentEnvironment.ServerAddress;
    public static string ServicesBaseUrl => CurrentEnvironment.BaseServicesUrl;
    public static string CognitoIdentityPoolArn => CurrentEnvironment.CognitoIdentityPoolArn;
    public static string? AssetServerAddress => CurrentEnvironment.AssetServer;
    public static bool IsLocalServer => _current == Local;
    public static bool IsProductionServer => _current == Production;

    /// <summary>Chooses an environment for this run only. An unknown name throws when the environment is next used.</summary>
    public static void OverrideEnvironment(string environment)
    {
        _current = environment;
        Logger.Info($"Current Env : {environment}.");
    }

    internal static void Reset() => _current = StoredChoice();

    private static string StoredChoice()
    {
        string stored = Preferences.GetText(ServerEnvironment);
        if (stored is "sandbox" or "qa" or Production) return stored;
        Preferences.SetText(ServerEnvironment, Production);
        return Production;
    }

    /// <summary>The addresses of an environment in the cloud. Where the build names no host for it, the server on this machine stands in.</summary>
    private static RemoteEnvironment Remote(string basePath, string pool, string contentHost) =>
        BuildSettings.Current.ApiHosts.TryGetValue(_current, out string? host)
            ? new("https", host, basePath, pool, BuildSettings.Current.ContentHosts.GetValueOrDefault(contentHost))
            : new("http", LocalAddress, Versionless, pool, null);

    private static string Pool(string name) => BuildSettings.Current.IdentityPools.GetValueOrDefault(name, "");
}
