namespace Klavern.Engine;

/// <summary>A radio group: toggles of which at most one is on. Switching one on switches the others off, with their events.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a click can switch off the one that is on.</summary>
    public bool AllowsNone;

    internal List<Toggle> Members { get; } = [];

    public Toggle? Selected => Members.Find(toggle => toggle.IsOn);

    internal void SwitchOthersOff(Toggle selected)
    {
        foreach (var toggle in Members.ToArray())
            if (toggle != selected) toggle.IsOn = false;
    }
}
