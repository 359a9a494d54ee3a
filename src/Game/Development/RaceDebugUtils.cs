using Klavern.Engine;

namespace Klavern;

public static class RaceDebugUtils
{
    internal const string IgnoreRequirements = "DebugIgnoreOnlineRaceRequirements";

    /// <summary>Lets a developer enter any online race.</summary>
    public static bool ShouldIgnoreRaceRequirements() => BkUtils.IsDebugBuild() && Preferences.Has(IgnoreRequirements);
}
