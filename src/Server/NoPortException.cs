namespace Klavern.Server;

/// <summary>The server found no port on which this machine's programs could reach it.</summary>
/// <param name="port">Null when none can be used at all.</param>
public sealed class NoPortException(int? port, Exception cause)
    : Exception($"{(port == null ? "The ports" : $"Port {port}")} of this computer cannot be used: {cause.GetBaseException().Message}", cause);
