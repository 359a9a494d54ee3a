using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Collision avoidance: keeps runners from running through each other, sideways only: how far each has come is the server's word. From the innermost
/// stall outwards, each takes the way nearest to its planned lanes that avoids those before it, found on a grid of moments and strips of track. There
/// always is one, since a runner can stay outside them all.
/// </summary>
internal static class LaneClearance
{
    /// <summary>The grid: a runner changes by one strip of the track a moment at most.</summary>
    private const float Moment = 0.25f, Strip = LaneSnapshot.LANE_WIDTH / 4;
    private const int InnermostStrip = 4, Strips = 104;

    /// <summary>The least distance between two runners: stirrup to stirrup in strips, and nose to tail.</summary>
    private const int StripsApart = 5;
    private const float LengthApart = 4.2f;

    /// <summary>
    /// How long after the start the stalls' walls allow no swerve, and how long after the finish runners are still kept apart: the field stays in the
    /// picture while the results are read.
    /// </summary>
    private const float SecondsInStall = 2, SecondsPastPost = 60;

    /// <summary>A change of strip costs as much as a moment spent that many strips, squared, beside the plan.</summary>
    private const float ChangeCost = 12, CollisionCost = 1e6f;

    /// <summary>Ways are averaged over this many moments to either side. Runners keep apart that much longer, so that their averages do too.</summary>
    private const int Rounding = 3;

    private sealed record Way(float[] Distances, int[] Strips);

    public static void Clear(IReadOnlyList<(RunnerMotion Runner, float StallOffset)> field, float totalRaceTime)
    {
        int moments = (int)((totalRaceTime + SecondsPastPost) / Moment);
        var taken = new List<Way>();
        foreach (var (runner, stallOffset) in field.OrderBy(entry => entry.StallOffset))
        {
            float[] distances = [.. Enumerable.Range(0, moments).Select(moment => runner.DistanceAt(moment * Moment))];
            int stall = Math.Clamp((int)MathF.Round(stallOffset / Strip), InnermostStrip, Strips - 1);
            int[] strips = CheapestWay(runner.XOffsetAtTime, stall, BlockedBy(taken, distances));
            taken.Add(new Way(distances, strips));
            runner.XOffsetAtTime = Rounded(strips);
        }
    }

    private static bool[,] BlockedBy(List<Way> others, float[] distances)
    {
        var blocked = new bool[distances.Length, Strips];
        foreach (var other in others)
            for (int moment = 0; moment < distances.Length; moment++)
            {
                if (!IsAlongside(other, moment)) continue;
                int middle = other.Strips[moment];
                for (int strip = Math.Max(0, middle - StripsApart + 1); strip < Math.Min(Strips, middle + StripsApart); strip++) blocked[moment, strip] = true;
            }
        return blocked;

        bool IsAlongside(Way other, int moment)
        {
            for (int near = Math.Max(0, moment - Rounding); near <= Math.Min(distances.Length - 1, moment + Rounding); near++)
                if (MathF.Abs(other.Distances[near] - distances[near]) < LengthApart) return true;
            return false;
        }
    }

    private static int[] CheapestWay(Curve plan, int stall, bool[,] blocked)
    {
        int moments = blocked.GetLength(0);
        var cameFrom = new byte[moments, Strips];
        double[] costs = new double[Strips], next = new double[Strips];
        Array.Fill(costs, double.PositiveInfinity);
        Array.Fill(next, double.PositiveInfinity);
        costs[stall] = 0;
        for (int moment = 1; moment < moments; moment++)
        {
            float planned = plan.Evaluate(moment * Moment) / Strip;
            bool canSwerve = moment * Moment > SecondsInStall;
            for (int strip = InnermostStrip; strip < Strips; strip++)
            {
                var (from, cost) = (strip, costs[strip]);
                if (canSwerve && costs[strip - 1] + ChangeCost < cost) (from, cost) = (strip - 1, costs[strip - 1] + ChangeCost);
                if (canSwerve && strip + 1 < Strips && costs[strip + 1] + ChangeCost < cost) (from, cost) = (strip + 1, costs[strip + 1] + ChangeCost);
                cameFrom[moment, strip] = (byte)from;
                next[strip] = cost + (strip - planned) * (strip - planned) + (blocked[moment, strip] ? CollisionCost : 0);
            }
            (costs, next) = (next, costs);
        }

        int[] way = new int[moments];
        way[^1] = Array.IndexOf(costs, costs.Min());
        for (int moment = moments - 1; moment > 0; moment--) way[moment - 1] = cameFrom[moment, way[moment]];
        return way;
    }

    private static Curve Rounded(int[] way)
    {
        var curve = new Curve();
        for (int moment = 0; moment < way.Length; moment++)
        {
            float sum = 0;
            for (int near = moment - Rounding; near <= moment + Rounding; near++) sum += way[Math.Clamp(near, 0, way.Length - 1)];
            curve.Add(moment * Moment, sum / (2 * Rounding + 1) * Strip);
        }
        for (int moment = 0; moment < way.Length; moment++) curve.Smooth(moment);
        return curve;
    }
}
