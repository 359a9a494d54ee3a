using Klavern.Engine;

namespace Klavern;

public enum AlertStyle { WARNING, ALERT }

/// <summary>An icon on something that needs attention: a warning, or an alarm.</summary>
public sealed class AlertIcon : Component
{
    public Node WarningObj = null!;
    public Node AlertObj = null!;

    public void Reset()
    {
        WarningObj.SetActive(false);
        AlertObj.SetActive(false);
    }

    public void SetData(AlertStyle style)
    {
        WarningObj.SetActive(style == AlertStyle.WARNING);
        AlertObj.SetActive(style == AlertStyle.ALERT);
    }
}
