namespace Klavern.Configuration;

/// <summary>The actions that cost action points.</summary>
public static class ActionTypes
{
    public const string TrainHorseAction = "train-horse-action";
    public const string AdvanceMonthAction = "advance-month-action";
    public const string BreedAction = "breed-action";
}
