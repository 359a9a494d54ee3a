namespace Klavern.Server;

/// <summary>Which player a device goes on as that lost its secret and came back with a new one.</summary>
internal sealed class ReturnedDevices(string dataFolder)
{
    private sealed record Return(string Player);

    /// <summary>The device's own identity, unless it was led back to another.</summary>
    public string PlayerOf(string deviceIdentity) => KeyFile.Exists(PathOf(deviceIdentity)) ? LeadBack(deviceIdentity, deviceIdentity) : deviceIdentity;

    /// <returns>The player that counts: the first one, if it was led back before.</returns>
    public string LeadBack(string deviceIdentity, string player) =>
        KeyFile.LoadOrCreate(PathOf(deviceIdentity), (Return read) => read.Player is { Length: > 0 }, () => new Return(player)).Player;

    private string PathOf(string deviceIdentity) => Path.Combine(dataFolder, $"device-{deviceIdentity.Split(':')[^1]}.json");
}
