using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>An alert with one to three buttons. Its handlers belong to it alone.</summary>
public sealed record DialogConfig(string Title, string Message, string PositiveLabel, Action? OnPositive = null,
    string? NegativeLabel = null, Action? OnNegative = null, string? NeutralLabel = null, Action? OnNeutral = null);

/// <summary>The queue of the system's alerts: one at a time, in the order in which they were asked for, and each until it is answered.</summary>
public sealed class AlertView : SystemView
{
    public Text Title = null!, Message = null!;
    public Button Positive = null!, Negative = null!, Neutral = null!;

    private Queue<DialogConfig> _waiting = [];
    private DialogConfig _alert = null!;

    internal static void Show(DialogConfig alert)
    {
        if (World.Find<AlertView>() is { } open) open._waiting.Enqueue(alert);
        else Open(alert, []);
    }

    protected internal override void OnBack() => Answer(_alert.OnNegative);

    private static void Open(DialogConfig alert, Queue<DialogConfig> waiting)
    {
        var view = SystemLayer.Open<AlertView>("Prefabs/Publisher/Alert");
        (view._alert, view._waiting) = (alert, waiting);
        (view.Title.Value, view.Message.Value) = (alert.Title, alert.Message);
        view.Offer(view.Positive, alert.PositiveLabel, alert.OnPositive);
        view.Offer(view.Negative, alert.NegativeLabel, alert.OnNegative);
        view.Offer(view.Neutral, alert.NeutralLabel, alert.OnNeutral);
    }

    private void Offer(Button button, string? label, Action? handler)
    {
        button.Node.GetComponentInChildren<Text>()!.Value = label ?? "";
        button.Node.SetActive(!string.IsNullOrEmpty(label));
        button.OnClick += () => Answer(handler);
    }

    private void Answer(Action? handler)
    {
        Close();
        if (_waiting.TryDequeue(out var next)) Open(next, _waiting);
        handler?.Invoke();
    }
}
