namespace Klavern.Server;

/// <summary>A player's way to the game's actions, for tests and simulations: over the server's address, or without one.</summary>
public interface IGameClient
{
    /// <summary>The newest record of a data hunk.</summary>
    T Read<T>(string hunkId);

    /// <summary>Sends an action; a call id makes a repeat of the same call recognisable.</summary>
    Task<Answer> Call(string action, object payload, string? callId = null);

    /// <summary>Sends an action that must succeed and reads its reply.</summary>
    Task<T> Do<T>(string action, object payload);

    Task<Model.InitializeSessionResponse> StartSession(string language = "English");
}
