using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The chat pane of an online race. One pane lives from the lobby to the results, and is handed from screen to screen.</summary>
public sealed partial class PhotonChatComponent : UIComponentBase
{
    /// <summary>How high the chat panel stands above the lower edge of its holder.</summary>
    public const float AboveEntrants = 274, AboveButton = 110;

    private const double ChatAnimTime = 0.33;

    /// <summary>The player has folded the panel or opened it again, which changes its height.</summary>
    public BkEvent OnFolded = new();

    public Template ChatRowTemplate = null!;
    public Node ChatContainer = null!;
    public ScrollView ChatScroll = null!;
    public InputField InputFieldChat = null!;
    public UiRect ChatPanel = null!;
    public Node ChatOutputPanel = null!, ChatInputPanel = null!, ChatTopCover = null!, HideChatButtonArrow = null!;
    public Text ShowHideText = null!;

    /// <summary>Darkens the scene while the player types.</summary>
    public CanvasGroup ChatCover = null!;

    private readonly HashSet<int> _blockedMessageIds = [];
    private readonly Dictionary<int, ChatRowComponent> _localChatObjects = [];
    private readonly Dictionary<string, TeamColors> _silks = [];
    private string _userSignature = "";
    private bool _isChatOutputHidden, _isChatFocused, _scrollsToEnd;
    private Tween? _coverFade;

    public void Initialize(string userName, string subscriptionKey, string shardNumber, string userSignature)
    {
        (_userName, _userSignature, _chatChannel) = (userName, userSignature, $"{subscriptionKey}_{shardNumber}");
        ShowHideText.Value = BkLoc.T("HIDE");
        Connect();
    }

    /// <summary>
    /// Shows each entrant's silks beside his lines. A newcomer's first line comes before the lobby knows his colours, so lines that stand already get them,
    /// too.
    /// </summary>
    public void UpdateSilks(IEnumerable<RegistrationData> entrants)
    {
        foreach (var entrant in entrants) _silks[entrant.Signature] = entrant.Colors;
        foreach (var row in _localChatObjects.Values) row.ShowPicture(_silks.GetValueOrDefault(row.Message.UserSignature));
    }

    /// <summary>Takes the pane out of its screen, so that it outlives it. The next one must <see cref="Mount"/> it.</summary>
    public Node HandOver()
    {
        Node.SetActive(false);
        Node.SetParent(UIManager.Instance.LayerOverlay);
        return Node;
    }

    public void Mount(Node holder, float panelOffset)
    {
        Node.SetParent(holder);
        BkUtils.ResetToZero(Node, resetScale: true);
        Rect.OffsetMin = Rect.OffsetMax = Vector2.Zero;
        Node.SetActive(true);
        SetChatPanelOffset(panelOffset);
        HideChatCover();
        _scrollsToEnd = true;
    }

    public void SetChatPanelOffset(float yOffset) => ChatPanel.MoveTo(ChatPanel.AnchoredPosition with { Y = yOffset }, 0.1);

    public void ShowChatCover() => FadeCover(isFocused: true);
    public void HideChatCover() => FadeCover(isFocused: false);

    /// <summary>While the chat is down the line stays in the field.</summary>
    public void OnClickSend()
    {
        string text = InputFieldChat.Value.Trim();
        if (text.Length == 0) return;
        if (!text.StartsWith('\\') && _chatClient is not { CanChat: true })
        {
            AudioManager.Instance?.PlayErrorSmall();
            return;
        }
        InputFieldChat.Value = "";
        ShowHint("chat-placeholder");
        if (!text.StartsWith('\\')) _chatClient!.Publish(ChatMetadata.Message, text);
        else if (text.Split(' ')[0] == "\\clear") Clear();
    }

    public void OnInputValChanged(string text) => InputFieldChat.Value = UIUtils.RemoveEmojis(text);

    public void ToggleChatPane()
    {
        _isChatOutputHidden = !_isChatOutputHidden;
        ChatOutputPanel.SetActive(!_isChatOutputHidden);
        ChatInputPanel.SetActive(!_isChatOutputHidden);
        HideChatButtonArrow.LocalEulerAngles = new Vector3(0, 0, _isChatOutputHidden ? 180 : 0);
        ShowHideText.Value = _isChatOutputHidden ? BkLoc.T("SHOW") : BkLoc.T("HIDE");
        _scrollsToEnd = true;
        OnFolded.Raise();
    }

    protected override void OnCreate()
    {
        ChatRowComponent.OnPlayerBlocked += OnPlayerBlocked;
        ChatRowComponent.OnCommentReported += OnCommentReported;
    }

    protected override void OnFrame()
    {
        if (InputFieldChat.IsFocused) ShowChatCover();
        else HideChatCover();
    }

    protected override void OnLateFrame()
    {
        _chatClient?.Service(); // after the buttons' clicks: a piloted game hears its own line in the next frame
        if (_isChatOutputHidden) return;
        if (_scrollsToEnd && !_localChatObjects.Values.Any(row => row.IsPointedAt))
        {
            ChatScroll.ScrollToEnd();
            _scrollsToEnd = false;
        }
        ChatTopCover.SetActive(ChatScroll.Offset > 0);
    }

    protected override void OnDestroyed() => DisconnectChat();

    private void FadeCover(bool isFocused)
    {
        if (isFocused == _isChatFocused) return;
        _isChatFocused = isFocused;
        _coverFade?.Kill();
        _coverFade = ChatCover.AlphaTo(isFocused ? 1 : 0, ChatAnimTime);
    }

    private void ShowChannel()
    {
        if (_chatClient?.Channel is not { } channel) return;
        foreach (var (id, line) in channel.ChatMessageDictionary(_blockedMessageIds, _userSignature))
        {
            if (_localChatObjects.ContainsKey(id)) continue;
            (_localChatObjects[id] = ChatRowTemplate.Instantiate<ChatRowComponent>(ChatContainer)).SetData(line, _silks.GetValueOrDefault(line.UserSignature));
            AudioManager.Instance?.PlayChatMessage();
            _scrollsToEnd = true;
        }
    }

    private void Clear()
    {
        _chatClient?.Channel?.History.Clear();
        RemoveLines(_ => true);
    }

    private void OnPlayerBlocked(BkChatMessage message)
    {
        BkProfanityFilter.AddUserToBlockedDictionary(message.UserSignature);
        RemoveLines(line => line.UserSignature == message.UserSignature);
    }

    private void OnCommentReported(BkChatMessage message)
    {
        _blockedMessageIds.Add(message.Id);
        RemoveLines(line => line.Id == message.Id);
    }

    private void RemoveLines(Func<BkChatMessage, bool> isUnwanted)
    {
        foreach (var (id, row) in _localChatObjects.Where(shown => isUnwanted(shown.Value.Message)).ToList())
        {
            _localChatObjects.Remove(id);
            row.Node.Destroy();
        }
        _scrollsToEnd = true;
    }

    /// <summary>Shows a hint as the placeholder of the input field, where it cannot be sent and overwrites nothing.</summary>
    private void ShowHint(LocalizationKey key) => InputFieldChat.Placeholder!.Value = BkLoc.T(key);
}
