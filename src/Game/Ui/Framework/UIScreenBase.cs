namespace Klavern;

/// <summary>Base of every view. Its loader passes identifier and parameters before the first frame.</summary>
public abstract class UIScreenBase : TickingComponent
{
    private ScreenParams? _params;

    public Screens Screen { get; set; }

    public void PassScreenParams(ScreenParams? parameters) => _params = parameters;
    public ScreenParams? GetScreenParams() => _params;
    public bool HasScreenParam(string key) => _params?.Has(key) ?? false;
    public T? GetScreenParam<T>(string key, T? fallback = default) => _params == null ? fallback : _params.Get(key, fallback);

    /// <summary>Goes back a step within the view. False when the next step back leads out of it.</summary>
    public virtual bool GoBackWithin() => false;

    /// <summary>The view's own start, on its first frame.</summary>
    protected abstract void ScreenStart();

    protected override void OnFirstFrame()
    {
        UIManager.OnScreenRefresh.Raise(this, UIManager.Instance.RawScreenHistory);
        ScreenStart();
    }
}
