namespace Klavern;

public static class User
{
    public static UserProfile Profile { get; } = new();
}
