namespace Klavern;

/// <summary>The keys of a chat message. The game sends <see cref="Message"/> or <see cref="ChatJoined"/>; who sent it is the server's to say.</summary>
public static class ChatMetadata
{
    public const string Message = "msg", ChatJoined = "chat-joined";

    /// <summary>Marks a message that is the key of a text. Only the server sets it.</summary>
    public const string ChatPhrase = "chat-phrase";
    public const string UserSig = "UserSig", UserName = "StableName", PictureURL = "PictureURL", HorseName = "HorseName", HorseGrade = "HorseGrade";
}
