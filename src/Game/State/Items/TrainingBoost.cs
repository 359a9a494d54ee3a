namespace Klavern;

/// <summary>An item that makes one training work better. Tables have one entry for each exertion, light first.</summary>
public sealed class TrainingBoost(Training.TrainingBoost record) : DisplayableItem
{
    private static readonly string[] AttributeNames = ["FORM", "ENERGY", "WEIGHT", "SPEED", "STAMINA", "START", "BURST", "TEMPER", "HEART"];

    public string ID { get; } = record.ID;

    /// <summary>What the boost adds to the price, in cash.</summary>
    public uint[] BoostCostIncreases { get; } = record.BoostCostIncreases;

    /// <summary>What the boost adds to each attribute, by the attribute's name.</summary>
    public IReadOnlyDictionary<string, int[]> AdditiveEffects { get; } = record.AdditiveEffects;

    public int GetEffect(string attribute, int exertionLevel) =>
        AdditiveEffects.TryGetValue(attribute, out int[]? effects) ? effects[exertionLevel] : 0;

    /// <summary>The effect on all nine attributes, 0 for those that the boost leaves alone.</summary>
    public OrderedDictionary<string, int> AllEffects(int exertionLevel) =>
        new(AttributeNames.Select(name => KeyValuePair.Create(name, GetEffect(name, exertionLevel))));

    public override string GetUnlocalizedID() => ID;
    public override LocalizedString GetName() => BkLoc.T(ID);
    public override LocalizedString GetDescription() => BkLoc.T(ID);
    public override ItemCategory GetItemCategory() => ItemCategory.TrainingBoost;

    public override bool Equals(object? other) => other is TrainingBoost boost && boost.ID == ID;
    public override int GetHashCode() => ID.GetHashCode();
}
