using Klavern.Engine;

namespace Klavern;

/// <summary>Short messages that slide in from above.</summary>
public sealed class ToasterScreen : Component
{
    public void NewToast(string message) { }
}
