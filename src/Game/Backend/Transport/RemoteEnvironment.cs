namespace Klavern;

/// <summary>The addresses of one set of servers, such as production.</summary>
/// <param name="ServerAddress">Host of the game's server, with a port where it needs one.</param>
/// <param name="BaseServicesUrl">Ends in "/".</param>
/// <param name="AssetServer">Null where the game's server has the content, too.</param>
public sealed record RemoteEnvironment(
    string ServerScheme, string ServerAddress, string BaseServicesUrl, string CognitoIdentityPoolArn, string? AssetServer);
