using Klavern.Scheduling;

namespace Klavern;

public static class FinishLineAssets
{
    /// <summary>Every track has the same finishing post.</summary>
    public static string GetFinishLinePathForTrack(Locations location) => "GameAssets/FinishLinePrefabs/FLP_01";
}
