using Klavern.Engine;

namespace Klavern;

/// <summary>The generic popup: a title, a message and a row of buttons.</summary>
public class PopupGeneric : UIPopupBase
{
    private const string TitleKey = "title", BodyKey = "body", ErrorKey = "error", ButtonsKey = "buttons";
    private const int MostInARow = 2;

    public Text Title = null!;
    public Text Body = null!;
    public Text? DebugMessage;
    public Node ButtonMount = null!;

    protected internal override bool MustBeAnswered => GetScreenParam<bool>(ScreenParamHelper.HIDE_CLOSE_BUTTON) && Buttons.Count > 1;

    private List<PopupButtonData> Buttons => GetScreenParam<List<PopupButtonData>>(ButtonsKey) ?? [];

    public static void Open(LocalizationKey title, LocalizationKey body, List<PopupButtonData> buttons, bool hideCloseButton) =>
        PopupLoader.LoadPopup(Popups.PopupGeneric, Message(title, body, buttons, hideCloseButton));

    /// <summary>Opens the popup above everything else, at once and without a close button.</summary>
    /// <param name="isFailure">It tells of a failed request: each of those waits for its answer.</param>
    public static void OpenImmediately(LocalizationKey title, LocalizationKey body, List<PopupButtonData> buttons, string debugMessage, bool isFailure)
    {
        var parameters = Message(title, body, buttons, hideCloseButton: true);
        parameters[ErrorKey] = debugMessage;
        parameters[ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.APPEAR;
        parameters[ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.DISAPPEAR;
        if (isFailure) parameters[ScreenParamHelper.NETWORK] = true;
        PopupLoader.LoadPopup(Popups.PopupGeneric, parameters, immediate: true);
    }

    protected static ScreenParams Message(LocalizationKey title, LocalizationKey body, List<PopupButtonData> buttons, bool hideCloseButton) => new()
    {
        [TitleKey] = title,
        [BodyKey] = body,
        [ButtonsKey] = buttons,
        [ScreenParamHelper.HIDE_CLOSE_BUTTON] = hideCloseButton,
    };

    protected override void PopupStart()
    {
        if (GetScreenParam<LocalizationKey>(TitleKey) is { } title) Title.Value = BkLoc.T(title).ToUpper();
        if (GetScreenParam<LocalizationKey>(BodyKey) is { } body) Body.Value = BkLoc.T(body);
        if (DebugMessage != null)
        {
            DebugMessage.Value = GetScreenParam(ErrorKey, "")!;
            DebugMessage.Node.SetActive(DebugMessage.Value.Length > 0);
        }
        SetButtons(Buttons);
    }

    /// <summary>
    /// Makes the buttons. One that closes the popup does so before it acts, since its action may open the next popup. The first is the likely step and stands
    /// at the right; when there are more than fit into a row, all look alike.
    /// </summary>
    private void SetButtons(List<PopupButtonData> buttons)
    {
        bool areEquals = buttons.Count > MostInARow;
        if (areEquals) StackButtons();
        else ButtonMount.GetComponent<Row>()!.Reversed = true;
        foreach (var data in buttons)
        {
            var button = Layouts.Instantiate<PopupButton>("Prefabs/Components/PopUpButton", ButtonMount);
            button.ButtonLabel.Value = data.LabelText;
            if (data.ShouldClosePopup) button.SetButtonAction(ClosePopup);
            button.SetButtonAction(data.ButtonAction);
            if (data.IsWayOut) button.Node.AddComponent<Dismissable>().OnDismiss += button.ButtonComponent.Press;
            button.IsLikely = !areEquals && data == buttons[0];
            if (data.IsFinal) button.Node.GetComponent<Panel>()!.Style = "danger";
        }
        ButtonMount.SetActive(buttons.Count > 0);
    }

    private void StackButtons()
    {
        float gap = ButtonMount.GetComponent<Row>()!.Gap;
        ButtonMount.GetComponent<Row>()!.Destroy();
        ButtonMount.AddComponent<Column>().Gap = gap;
    }
}
