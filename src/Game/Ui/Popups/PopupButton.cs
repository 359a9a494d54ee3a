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

    public void SetLabel(string text) => ButtonLabel.Value = text;
}
