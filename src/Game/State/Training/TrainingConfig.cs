using Klavern.Training;

namespace Klavern;

/// <summary>A training as the player puts it together.</summary>
public sealed class TrainingConfig
{
    public TrainingEffect? Effect { get; set; }
    public TrainingType Surface { get; set; }
    public TrainingType Competition { get; set; }
    public TrainingType Exertion { get; set; }
    public TrainingBoost? AppliedTrainingBoost { get; set; }

    /// <summary>The offer with which the player buys the boost when he has none.</summary>
    public DisplayOffer? AppliedTrainingBoostOffer { get; set; }

    /// <summary>The training's key in the configuration.</summary>
    public string ID => TrainingRules.GetId(
        TrainingTypeTranslator.ToApi(Surface), TrainingTypeTranslator.ToApi(Competition), TrainingTypeTranslator.ToApi(Exertion));
}
