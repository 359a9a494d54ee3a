/*
 * Names the three states of a lobby; Locked has the value 0 and so is the default.
 */
namespace Klavern.Model.Online;

public enum LobbyStates { Locked, Opened, Finished }
