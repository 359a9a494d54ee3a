namespace Klavern;

/// <summary>One line of the chat as it is shown. All its texts come from other players.</summary>
public sealed record BkChatMessage(int Id, string UserSignature, string Username, string Message, string ProfilePicUrl, bool IsUser);
