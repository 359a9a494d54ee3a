using Klavern.Engine;

namespace Klavern;

/// <summary>A badge with the number of things that wait behind a button; gone when nothing does.</summary>
public sealed class NumberNotif : Component
{
    public Text Label = null!;

    public void SetValue(int value)
    {
        Node.SetActive(value >= 1);
        if (value >= 1) Label.Value = value > 99 ? "99+" : value.ToDigits();
    }
}
