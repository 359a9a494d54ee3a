namespace Klavern.Engine;

/// <summary>
/// A model's animation state machine. Game code sets flags, integers and triggers by name; the transitions of the
/// layers read them. A trigger stays set until a transition uses it up.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, int> _values = [];
    private readonly HashSet<string> _triggers = [];
    private readonly List<AnimationLayer> _layers = [];

    /// <summary>Of all clips and blends; 0 freezes.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Of the blends alone, for a clip that has to take over while it hardly moves yet.</summary>
    public double? BlendSpeed { get; set; }

    /// <summary>Seconds played so far, at its own speed: the clock for movements that lie over all states.</summary>
    public double Time { get; private set; }

    public IReadOnlyList<AnimationLayer> Layers => _layers;

    public AnimationLayer AddLayer()
    {
        var layer = new AnimationLayer();
        _layers.Add(layer);
        return layer;
    }

    public void SetFlag(string name, bool value) => _values[name] = value ? 1 : 0;
    public bool GetFlag(string name) => GetInteger(name) != 0;
    public void SetInteger(string name, int value) => _values[name] = value;
    public int GetInteger(string name) => _values.GetValueOrDefault(name);
    public void SetTrigger(string name) => _triggers.Add(name);

    /// <summary>Takes back what no transition has used up yet.</summary>
    public void ResetTriggers() => _triggers.Clear();

    /// <summary>Uses up a trigger: whether it was set, which it no longer is.</summary>
    public bool UseTrigger(string name) => _triggers.Remove(name);

    protected override void OnFrame() => Advance(Clock.Delta);

    /// <summary>For previews and tests, which move a model without the frame loop.</summary>
    public void Advance(double seconds)
    {
        Time += seconds * Speed;
        foreach (var layer in _layers) layer.Advance(this, seconds * Speed, seconds * (BlendSpeed ?? Speed));
    }
}
