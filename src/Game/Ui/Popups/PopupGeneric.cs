using Klavern.Engine;

namespace Klavern;

/// <summary>The generic popup: a title, a message and a row of buttons.</summary>
public class PopupGeneric : UIPopupBase
{
    private const int MostInARow = 2;

    public Text Title = null!;
    public Text Body = null!;
    public Text? DebugMessage;
    public Node ButtonMount = null!;

    protected override void PopupStart()
    {
        if (TextOf("title") is { } title) Title.Value = title.ToUpper();
        if (TextOf("body") is { } body) Body.Value = body;
        if (DebugMessage != null)
        {
            DebugMessage.Value = GetScreenParam<object>("error")?.ToString() ?? "";
            DebugMessage.Node.SetActive(DebugMessage.Value.Length > 0);
        }
        SetButtons(GetScreenParam<List<PopupButtonData>>("buttons") ?? []);
    }

    /// <summary>What comes from outside the game is no key but the text itself.</summary>
    private LocalizedString? TextOf(string name) =>
        GetScreenParam<object>(name) is LocalizationKey key ? BkLoc.T(key) : GetScreenParam<object>(name) as LocalizedString;

    /// <summary>
    /// A closing button closes first, then acts: the action may open the next popup. The first one is the likely step and stands
    /// at the right; more than a row of them are equals.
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
