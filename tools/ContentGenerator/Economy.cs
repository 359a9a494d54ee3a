namespace Klavern.ContentGenerator;

/// <summary>Training, boosts, food and the values that tune the economy around them.</summary>
internal static class Economy
{
    private static readonly string[] Attributes = ["SPEED", "HEART", "STAMINA", "TEMPER", "BURST", "START"];
    private static readonly string[] Exertions = ["light", "normal", "heavy"];

    /// <summary>Where a surface's points go, and which attribute racing against another horse adds to.</summary>
    private static readonly (string Surface, string First, string Second, string HeadToHead)[] Surfaces =
    [
        ("dirt", "SPEED", "STAMINA", "START"), ("grass", "STAMINA", "HEART", "TEMPER"), ("gravel", "STAMINA", "BURST", "START"),
        ("hill", "HEART", "STAMINA", "BURST"), ("gate", "START", "BURST", "TEMPER"), ("water", "TEMPER", "HEART", "BURST"),
    ];

    public static void Write(Output output, Texts texts)
    {
        output.Table("training", Trainings().Prepend(
            ["surface", "competition", "exertion", "id", "FORM", "WEIGHT", "ENERGY", .. Attributes, "price"]));
        output.Json("trainingboosts", new { trainingBoosts = Boosts(texts) });
        output.Table("food", [["food", "gain"], ["Water", 0], ["Hay", 5], ["Oats", 10], ["Treats", 15]]);
        output.Json("runtime", Runtime());
        output.Json("racetuning", RaceTuning());
    }

    private static IEnumerable<object[]> Trainings() =>
        from surface in Surfaces
        from isAgainstAnother in (bool[])[false, true]
        from level in Enumerable.Range(0, Exertions.Length)
        select Training(surface.Surface, surface.First, surface.Second, isAgainstAnother ? surface.HeadToHead : null, level);

    /// <param name="headToHead">Work beside another horse teaches this, too, for a little more energy and money.</param>
    private static object[] Training(string surface, string first, string second, string? headToHead, int level)
    {
        int[] form = [8, 12, 16], weight = [3, -6, -12], energy = [-5, -10, -15], price = [60, 90, 130];
        (int First, int Second)[] points = [(2, 2), (3, 2), (3, 3)];
        var gains = Attributes.ToDictionary(name => name, _ => 0);
        (gains[first], gains[second]) = points[level];
        if (headToHead is null) return Row("solo", energy[level], price[level]);

        gains[headToHead]++;
        // A new player can only train lightly on dirt and is to be recommended the solo form: there the other gains less.
        if (surface == "dirt" && level == 0) (gains[first], gains[second]) = (gains[first] - 1, gains[second] - 1);
        return Row("head_to_head", energy[level] - 2, price[level] * 5 / 4);

        object[] Row(string competition, int energy, int price) => [surface, competition, Exertions[level], $"{surface}_{competition}_{Exertions[level]}",
            form[level], weight[level], energy, .. Attributes.Select(name => (object)gains[name]), price];
    }

    private static IEnumerable<object> Boosts(Texts texts)
    {
        yield return Boost(texts, "boost_none", "No boost", [0, 0, 0], []);
        foreach (string attribute in Attributes)
            yield return Boost(texts, BoostId(attribute), BoostName(attribute), [20, 30, 40], new() { [attribute] = [120, 180, 240] });
    }

    public static string BoostId(string attribute) => "boost_" + attribute.ToLowerInvariant();

    public static string BoostName(string attribute) => $"{attribute[0]}{attribute[1..].ToLowerInvariant()} boost";

    private static object Boost(Texts texts, string id, string name, int[] boostCostIncreases, Dictionary<string, int[]> additiveEffects) =>
        new { id = texts.Add(id, name), boostCostIncreases, additiveEffects };

    private static object Runtime() => new
    {
        actionDripTime = 300.0,
        actionsCap = 48,
        actionCosts = new Dictionary<string, int> { ["train-horse-action"] = 1, ["advance-month-action"] = 2, ["breed-action"] = 3 },
        // The first entry that a horse reaches counts, so the highest stands first.
        trainingCostMultipliers = new Dictionary<string, double> { ["5000"] = 2.0, ["4000"] = 1.6, ["3000"] = 1.3 },
        tiredHorseRest = 50,
        energyChangePerMonth = 20,
        energyRestBonusChange = 37,
        formChangePerMonth = -5,
        weightChangePerMonth = 0,
        weightRestBonusChange = 0,
        adoff = "adoff",
        adonl = "adonl",
        adsto = "adsto",
        tv = "V3",
        rightsSellValues = ByLetter(5, 10, 15, 25, 40, 60, 90, 130, 180, 250, 350, 500, 800, 1200),
        rightsRenewValues = ByLetter(25, 50, 75, 125, 200, 300, 450, 650, 900, 1250, 1750, 2500, 4000, 6000),
        rightsExchangeCurrency = "horseshoes",
        rightsSellingEnabled = true,
        rightsRenewingEnabled = true,
    };

    private static object RaceTuning() => new
    {
        otc = new Dictionary<string, double>
        {
            ["INTRODUCTORY"] = 0.05, ["ROOKIE"] = 0.20, ["AMATEUR"] = 0.35, ["PROFESSIONAL"] = 0.50,
            ["EXPERT"] = 0.65, ["GIII"] = 0.75, ["GII"] = 0.85, ["GI"] = 0.95,
        },
        pmd = ByLetter(0.5, 0.6, 0.7, 0.8, 0.9, 1.0, 1.1, 1.2, 1.3, 1.45, 1.6, 1.8, 2.0, 2.2),
        fmd = ByLetter(0.5, 0.6, 0.7, 0.8, 0.9, 1.0, 1.1, 1.2, 1.3, 1.45, 1.6, 1.8, 2.0, 2.2),
        activeEffects = new Dictionary<string, double>
        {
            ["raceEnergy"] = -15, ["raceEnergyUnfit"] = -40, ["raceForm"] = -5, ["revealingRaces"] = 3, ["skillRevealed"] = 0.35, ["firstWinLuck"] = 0.2,
            ["furlong"] = 11.4, ["furlongPerDistance"] = 0.08, ["furlongPerTier"] = -0.03, ["furlongInRain"] = 0.35,
            ["furlongOnGrass"] = -0.1, ["furlongFromGate"] = 1.2, ["furlongFade"] = 1.2, ["paceNoise"] = 0.12, ["runnerNoise"] = 0.08,
            ["gapLeast"] = 0.04, ["gapMean"] = 0.25, ["gapMost"] = 1, ["fieldLength"] = 4, ["styleSpread"] = 4.4, ["startGain"] = 0.35, ["burstGain"] = 0.35,
        },
    };

    public static readonly string[] Letters = ["D", "C", "C+", "B-", "B", "B+", "A-", "A", "A+", "AA", "AAA", "S", "SS", "SS+"];

    private static Dictionary<string, T> ByLetter<T>(params T[] values) =>
        Letters.Zip(values).ToDictionary(pair => pair.First, pair => pair.Second);
}
