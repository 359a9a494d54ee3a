using Klavern.Engine;

namespace Klavern;

/// <summary>The button of a category or a board of the statistics. One of each kind is lit.</summary>
public sealed class StatFilterButton : Component
{
    public static BkEvent<StatFilterButton> OnFilter = new();

    public Text ButtonText = null!;
    public CanvasGroup Backing = null!;
    public bool IsHeader;

    private Action? _callback;

    public bool IsLit { get; private set; }

    protected override void OnCreate()
    {
        OnFilter += OnAnyStatFilterButtonPressed;
        Backing.Alpha = 0;
    }

    public void SetData(string text, Action callback) => (ButtonText.Value, _callback) = (text, callback);

    public void OnButtonTapped()
    {
        Light(true);
        _callback?.Invoke();
        AudioManager.Instance?.PlayTickSound();
        OnFilter.Raise(this);
    }

    private void OnAnyStatFilterButtonPressed(StatFilterButton pressed)
    {
        if (pressed != this && pressed.IsHeader == IsHeader) Light(false);
    }

    private void Light(bool isLit)
    {
        IsLit = isLit;
        Backing.Node.KillTweens();
        Backing.AlphaTo(isLit ? 1 : 0, 0.5);
    }
}
