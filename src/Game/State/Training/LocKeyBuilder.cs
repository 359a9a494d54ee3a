namespace Klavern;

public static class LocKeyBuilder
{
    /// <summary>The name of a choice on the training screen.</summary>
    public static LocalizationKey GenerateTrainingToggleKey(TrainingType choice) => "TOGGLE_" + choice;
}
