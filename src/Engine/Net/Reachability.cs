using System.Net.NetworkInformation;

namespace Klavern.Engine;

/// <summary>Whether the configured services can be reached at all. Loopback services always can.</summary>
public static class Reachability
{
    /// <summary>The addresses that the game talks to.</summary>
    public static List<Uri> ConfiguredAddresses { get; } = [];

    public static bool IsReachable =>
        ConfiguredAddresses.Count > 0 && ConfiguredAddresses.TrueForAll(address => address.IsLoopback) || NetworkInterface.GetIsNetworkAvailable();
}
