namespace Klavern;

/// <summary>Kinds of things in the inventory.</summary>
public enum ItemCategory
{
    BreedingContract = 0,
    SkillsKit = 1,
    PhenotypeKit = 2,
    JockeyContract = 3,
    Food = 4,
    Instant = 5,
    GachaPack = 6,
    RejuvenationItem = 7,
    ActionPack = 8,
    TrainingBoost = 9,
}
