using Klavern.Engine;

namespace Klavern;

/// <summary>A gate that calls back when the last of its named inputs has come true.</summary>
public sealed class AndGate(Action onOpen)
{
    private readonly EngineLogger _log = new("AndGate");
    private readonly OrderedDictionary<string, bool> _inputs = [];

    public void SetInput(string name, bool state)
    {
        _log.Info($"Setting {name} to {state}");
        _inputs[name] = state;
        CheckInputs();
    }

    public void CheckInputs()
    {
        foreach (var (input, isTrue) in _inputs)
            if (!isTrue) _log.Info($"Still waiting for '{input}'");
        if (_inputs.Values.All(isTrue => isTrue)) onOpen();
    }

    /// <summary>Sets all inputs to false, so the gate opens only when each has come true anew.</summary>
    public void Reset()
    {
        foreach (string name in _inputs.Keys.ToArray()) _inputs[name] = false;
    }
}
