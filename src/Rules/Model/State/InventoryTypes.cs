namespace Klavern.Model;

public static class InventoryTypes
{
    /// <summary>A <see cref="Items.Food"/>.</summary>
    public const string Food = "food";

    /// <summary>A <see cref="RejuvenationItem"/>.</summary>
    public const string Rejuvenation = "rejuvenation";

    /// <summary>Never sent: the game can make no item of it.</summary>
    public const string GachaPack = "gachaPack";

    /// <summary>A <see cref="Items.BreedingContract"/>.</summary>
    public const string BreedingContract = "breedingContract";

    /// <summary>A <see cref="Model.ActionPack"/>.</summary>
    public const string ActionPack = "actionPack";

    /// <summary>The training boost of the training configuration.</summary>
    public const string TrainingBoost = "trainingBoost";
}
