using Klavern.Configuration;

namespace Klavern.Server;

/// <summary>The tuning values that shape a race, as the race tuning file holds them.</summary>
public sealed class RaceValues(RaceTuningConfiguration tuning)
{
    private double this[string name] => tuning.ActiveEffects is { } values && values.TryGetValue(name, out double value)
        ? value : throw new InvalidDataException($"The race tuning lacks \"{name}\".");

    /// <summary>What a race costs a horse.</summary>
    public int Form => (int)this["raceForm"];

    /// <summary>The more, the less form it has: who is not trained for it comes home spent.</summary>
    public int EnergyFor(int form) => (int)Math.Round(Utils.MapRange(form, 0, 100, this["raceEnergyUnfit"], this["raceEnergy"]));

    /// <summary>
    /// Each of a horse's first races reveals a skill for certain, and so many races on a ground its liking for it; others reveal by chance what they
    /// test.
    /// </summary>
    public int RevealingRaces => (int)this["revealingRaces"];
    public double SkillRevealed => this["skillRevealed"];

    /// <summary>What each start adds to the chance that a stable without a win is given its first.</summary>
    public double FirstWinLuck => this["firstWinLuck"];

    /// <summary>Seconds for a furlong, and what changes them.</summary>
    public double Furlong => this["furlong"];
    public double FurlongPerDistance => this["furlongPerDistance"];
    public double FurlongPerTier => this["furlongPerTier"];
    public double FurlongInRain => this["furlongInRain"];
    public double FurlongOnGrass => this["furlongOnGrass"];
    public double FurlongFromGate => this["furlongFromGate"];

    /// <summary>How much slower the last furlong is than the second.</summary>
    public double FurlongFade => this["furlongFade"];
    public double PaceNoise => this["paceNoise"];
    public double RunnerNoise => this["runnerNoise"];

    /// <summary>Seconds between one horse and the next at the finish.</summary>
    public double GapLeast => this["gapLeast"];
    public double GapMean => this["gapMean"];
    public double GapMost => this["gapMost"];
    public double FieldLength => this["fieldLength"];

    /// <summary>How far pacesetters lead and closers trail before the last furlongs.</summary>
    public double StyleSpread => this["styleSpread"];

    /// <summary>Seconds that an outstanding Start wins in the first furlong and an outstanding Burst in the last; the way between takes them back.</summary>
    public double StartGain => this["startGain"];
    public double BurstGain => this["burstGain"];
}
