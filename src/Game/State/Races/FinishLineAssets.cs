using Klavern.Scheduling;

namespace Klavern;

public static class FinishLineAssets
{
    /// <summary>The model of the finishing post, which is the same for every track.</summary>
    public static string GetFinishLinePathForTrack(Locations location) => "GameAssets/FinishLinePrefabs/FLP_01";
}
