using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>Turns an order of arrival into a race worth watching: every runner's seconds over each furlong.</summary>
public static class FurlongTimes
{
    /// <summary>Points by which an attribute must lie above the field's mean to have its full effect.</summary>
    private const double FullLead = 300;

    /// <summary>The times by place. Their sums follow the order, and no two are equal.</summary>
    public static double[][] Run(IReadOnlyList<Runner> order, RaceEvent race, RaceValues values, Random random)
    {
        int furlongs = race.Conditions.Distance!.Value;
        double[] pace = Pace(race, furlongs, values, random), gaps = Gaps(order.Count, values, random);
        double[] starts = Leads(order, HorseAttributes.Start), bursts = Leads(order, HorseAttributes.Burst);
        return [.. order.Select((runner, place) =>
            Runner(runner.Horse, pace, gaps[place], values.StartGain * starts[place], values.BurstGain * bursts[place], values, random))];
    }

    /// <summary>How far each runner is ahead of the field in an attribute, from -1 to 1.</summary>
    private static double[] Leads(IReadOnlyList<Runner> order, string attribute)
    {
        double mean = order.Average(runner => runner.Horse.Attributes[attribute].Value);
        return [.. order.Select(runner => Math.Clamp((runner.Horse.Attributes[attribute].Value - mean) / FullLead, -1, 1))];
    }

    /// <summary>Seconds that each furlong takes the whole field, before the runners differ.</summary>
    private static double[] Pace(RaceEvent race, int furlongs, RaceValues values, Random random)
    {
        double furlong = values.Furlong + values.FurlongPerDistance * furlongs + values.FurlongPerTier * (int)race.Tier;
        if (race.Conditions.Weather == WeatherConditions.RAINY) furlong += values.FurlongInRain;
        if (race.Conditions.Surface == TrackSurfaces.GRASS) furlong += values.FurlongOnGrass;
        double[] pace = [.. Enumerable.Range(0, furlongs).Select(_ => random.Normal(furlong, values.PaceNoise))];
        pace[0] += values.FurlongFromGate;
        // Horses go off fast and come home tired.
        for (int i = 1; i < furlongs; i++) pace[i] += values.FurlongFade * ((i - 1.0) / Math.Max(1, furlongs - 2) - 0.5);
        return pace;
    }

    /// <summary>Seconds behind the winner, in whole milliseconds so that rounding never makes two runners equal.</summary>
    private static double[] Gaps(int runners, RaceValues values, Random random)
    {
        double[] gaps = new double[runners];
        for (int place = 1; place < runners; place++)
            gaps[place] = gaps[place - 1] + values.GapLeast + Math.Min(values.GapMost, random.Exponential(values.GapMean));
        double scale = Math.Min(1, values.FieldLength / gaps[^1]);
        return [.. gaps.Select(gap => Math.Round(gap * scale, 3))];
    }

    /// <param name="fromGate">Seconds gained in the first furlong, and lost again on the way.</param>
    /// <param name="atFinish">Seconds gained in the last furlong, after being lost on the way.</param>
    private static double[] Runner(Horse horse, double[] pace, double gap, double fromGate, double atFinish, RaceValues values, Random random)
    {
        int furlongs = pace.Length;
        int style = horse.RunStyle switch
        {
            RunningStyle.Pacesetter => 1,
            RunningStyle.Stalker => 0,
            RunningStyle.Closer => -1,
            _ => random.Next(-1, 2),
        };
        double[] noise = [.. pace.Select(_ => random.Normal(0, values.RunnerNoise))];
        double mean = noise.Average();
        double total = Math.Round(pace.Sum(), 3) + gap, run = 0;
        double[] times = new double[furlongs];
        for (int i = 0; i < furlongs - 1; i++)
        {
            // The gap opens late: its share grows with the fifth power of the way.
            double share = Math.Pow((i + 1.0) / furlongs, 5) - Math.Pow((double)i / furlongs, 5);
            double ahead = style * values.StyleSpread / furlongs * ((i + 0.5) / furlongs - 0.5);
            double strengths = (i == 0 ? -fromGate : fromGate / (furlongs - 1)) + atFinish / (furlongs - 1);
            times[i] = Math.Round(pace[i] + gap * share + ahead + strengths + noise[i] - mean, 3);
            run += times[i];
        }
        times[^1] = Math.Round(total - run, 3);
        return times;
    }
}
