using Klavern.Engine;

namespace Klavern;

/// <summary>Base of every popup: its close button, its transitions, closing by the back key.</summary>
public abstract class UIPopupBase : UIScreenBase
{
    /// <summary>Whether the back key leaves this popup open. One that it normally closes may switch this on for a while.</summary>
    public bool DISALLOW_ANDROID_BACK;
    public Node? CloseButton;
    public PopupTransitionTypes TransitionOpen = PopupTransitionTypes.SCALE_IN;
    public PopupTransitionTypes TransitionClose = PopupTransitionTypes.SCALE_OUT;

    private bool _hasCloseButton = true;

    public Popups Popup { get; set; }
    internal string Layout { get; set; } = "";

    /// <summary>Whether the popup is one of the immediate ones, above the loading screen.</summary>
    public bool IsImmediate { get; set; }
    public BkAction? OnCloseCallback { get; set; }

    /// <summary>The button that Enter presses: the one primary button, or the only one. Null where something cannot be undone.</summary>
    protected internal virtual Button? DefaultButton
    {
        get
        {
            var buttons = Node.GetComponentsInChildren<Button>().Where(button => button.Node != CloseButton).ToList();
            if (buttons.Exists(button => StyleOf(button) == "danger")) return null;
            return buttons.FindAll(button => buttons.Count == 1 || StyleOf(button) == "primary") is [var only] ? only : null;

            static string? StyleOf(Button button) => button.Node.GetComponent<Panel>()?.Style;
        }
    }

    /// <summary>The player has to choose before he goes on. Only then the world beside the panel grows dim.</summary>
    protected internal virtual bool MustBeAnswered => false;

    /// <summary>The popup's own start; parameters are read here.</summary>
    protected abstract void PopupStart();

    protected virtual void OnPopupDestroyed() { }

    public void ClosePopup()
    {
        PopupLoader.Close(this);
        OnCloseCallback?.Execute();
    }

    protected sealed override void ScreenStart()
    {
        if (CloseButton != null && HasScreenParam(ScreenParamHelper.HIDE_CLOSE_BUTTON))
        {
            _hasCloseButton = !GetScreenParam<bool>(ScreenParamHelper.HIDE_CLOSE_BUTTON);
            CloseButton.SetActive(_hasCloseButton);
        }
        if (HasScreenParam(ScreenParamHelper.CLOSE_CALLBACK))
            OnCloseCallback = GetScreenParams()![ScreenParamHelper.CLOSE_CALLBACK] as BkAction;
        if (_hasCloseButton && !DISALLOW_ANDROID_BACK) UIManager.OnAndroidBack += OnBackKey;
        PopupStart();
        if (IsAlive && Node.GetComponentInChildren<InputField>() is { IsUsable: true } field) field.Offer();
    }

    protected sealed override void OnDestroyed()
    {
        UIManager.OnAndroidBack -= OnBackKey;
        OnPopupDestroyed();
    }

    /// <summary>Closes the popup, if it is the topmost one: one press closes one popup.</summary>
    private void OnBackKey()
    {
        if (!DISALLOW_ANDROID_BACK && PopupLoader.TopmostShown == this && UIManager.Instance.TakeBackKey()) ClosePopup();
    }
}
