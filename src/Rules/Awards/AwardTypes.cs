namespace Klavern;

/// <summary>The names of the kinds of awards. Jockey contracts and skills kits are not given any more.</summary>
public static class AwardTypes
{
    public const string VirtualCurrencyBundle = "vcBundle";
    public const string JockeyContract = "jockeyContract";
    public const string GachaAward = "gachaAward";
    public const string BreedingContract = "breedingContract";
    public const string RejuvenationItem = "rejuvenationItem";
    public const string Food = "food";
    public const string TrainingBoost = "trainingBoost";
    public const string ActionPack = "actionPack";
    public const string PhenotypeKit = "phenotypeKit";
    public const string SkillsKit = "skillskit";
    public const string Lease = "lease";
}
