namespace Klavern;

public sealed class UserProfile
{
    public bool HasNewG1Ticket { get; set; }
}
