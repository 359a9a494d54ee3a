namespace Klavern.Model;

/// <summary>Why a lobby was refused.</summary>
public static class JoinLobbyMessages
{
    public const string NoID = "NoID";
    public const string NoLobby = "NoLobby";
    public const string NoHorse = "NoHorse";
    public const string HorseAlreadyRaced = "HorseAlreadyRaced";
    public const string HorseNotExpert = "HorseNotExpert";
    public const string LobbyNotOpen = "LobbyNotOpen";
    public const string UserCannotAfford = "UserCannotAfford";
    public const string UnqualifiedHorse = "UnqualifiedHorse";
    public const string UnqualifiedUser = "UnqualifiedUser";
    public const string UserLevelTooLow = "UserLevelTooLow";
}
