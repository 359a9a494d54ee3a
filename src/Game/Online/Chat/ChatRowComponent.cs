using Klavern.Engine;

namespace Klavern;

/// <summary>One line of the chat. Another player's can be reported, and its writer blocked.</summary>
public sealed class ChatRowComponent : Component
{
    public static BkEvent<BkChatMessage> OnPlayerBlocked = new(), OnCommentReported = new();

    public Text Username = null!, ChatText = null!;
    public ProfilePicComponent ProfilePic = null!;
    public Node ReportButton = null!;

    public BkChatMessage Message { get; private set; } = null!;

    /// <summary>Whether the pointer is on the line's button: the line must not move away then.</summary>
    public bool IsPointedAt => ReportButton.GetComponent<Button>() is { IsPointedAt: true };

    public void SetData(BkChatMessage message, TeamColors? colors)
    {
        Message = message;
        (Username.Value, ChatText.Value) = (message.Username, message.Message);
        ShowPicture(colors);
        ReportButton.SetActive(!message.IsUser);
        Username.Fade = ChatText.Fade = 0;
        Username.CrossFade(1, 0.6);
        ChatText.CrossFade(1, 0.3);
    }

    public void ShowPicture(TeamColors? colors)
    {
        if (Message.ProfilePicUrl.Length == 0) return;
        string picture = SilkPictures.ToShow(Message.ProfilePicUrl, colors);
        if (picture != ProfilePic.MyPicturePath) ProfilePic.Initialize(picture);
    }

    public void ShowReportContainer() => PopupLoader.LoadGenericPop("WARNING",
        new LocalizationKey("block_or_report", new BkLocHash("stable", WithoutMarks(Message.Username), "line", WithoutMarks(Message.Message))),
        [new PopupButtonData("block user", OnBlockPlayerButtonTapped), new PopupButtonData("report comment", OnReportCommentButtonTapped)]);

    /// <summary>Replaces the characters that begin a colour mark or a placeholder in the popup's text, which a player must not set.</summary>
    private static string WithoutMarks(string text) => text.Replace('<', '‹').Replace('{', '(');

    private void OnBlockPlayerButtonTapped()
    {
        OnPlayerBlocked.RaiseFrom(this, Message);
        Logger.Info($"BLOCKING {Message.UserSignature} ({Message.Username})");
    }

    private void OnReportCommentButtonTapped()
    {
        OnCommentReported.RaiseFrom(this, Message);
        Logger.Info($"REPORTING MESSAGE {Message.Id}");
    }
}
