namespace Klavern.Model;

public static class TrainingCompetitions
{
    public const string Solo = "solo";
    public const string HeadToHead = "head_to_head";
}
