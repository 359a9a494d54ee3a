using Klavern.Engine;

namespace Klavern;

public sealed class PopupButton : Component
{
    public Text ButtonLabel = null!;
    public Button ButtonComponent = null!;

    public void SetButtonAction(Action? onClick)
    {
        if (onClick != null) ButtonComponent.OnClick += onClick.Invoke;
    }

    /// <summary>Whether the button stands out as the step that most players take.</summary>
    public bool IsLikely
    {
        set => Node.GetComponent<Panel>()!.Style = value ? "primary" : "secondary";
    }

    public void SetLabel(string text) => ButtonLabel.Value = text;
}
