namespace Klavern;

public static class DailyBonusHelper
{
    /// <summary>True when a popup opened, which runs the action when it closes; else the action has run.</summary>
    public static bool CheckForDailyBonus(BkAction onFlowComplete)
    {
        onFlowComplete.Execute();
        return false;
    }
}
