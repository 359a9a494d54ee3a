namespace Klavern.Model;

public static class TrainingExertions
{
    public const string Light = "light";
    public const string Normal = "normal";
    public const string Heavy = "heavy";
}
