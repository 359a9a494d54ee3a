namespace Klavern;

/// <summary>The keys of a chat message. The game sends <see cref="Message"/> or <see cref="ChatJoined"/>; who sent it is the server's to say.</summary>
public static class ChatMetadata
{
    public const string Message = "msg", ChatJoined = "chat-joined";
    public const string UserSig = "UserSig", UserName = "StableName", PictureURL = "PictureURL", HorseName = "HorseName", HorseGrade = "HorseGrade";
}
