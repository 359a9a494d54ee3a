using Klavern.Engine;

namespace Klavern;

/// <summary>A runner's number over the three colours of its silks.</summary>
public sealed class JockeySilkColorComponent : Component
{
    public Text Number = null!;
    public Graphic Color = null!, Color02 = null!, Color03 = null!;

    public Horse? MyHorse { get; private set; }

    /// <summary>Shows a runner's number and silks. A horse that does not stand in a scene wears none: the colours stay.</summary>
    public void SetData(Horse? horse, int postPosition)
    {
        Number.Node.SetActive(true);
        Number.Value = postPosition.ToDigits();
        if (horse == null) return;
        MyHorse = horse;
        if (horse.Model?.AssignedColors is { } colors) SetColors(colors);
    }

    /// <summary>Shows a horse's silks without a number.</summary>
    public void SetData(Horse horse)
    {
        Number.Node.SetActive(false);
        if (horse.Model?.AssignedColors is { } colors) SetColors(colors);
    }

    public void SetColors(TeamColors colors)
    {
        Color.Color = SilkStripes.Cloth(colors.BaseColor);
        Color02.Color = SilkStripes.Cloth(colors.TrimColor);
        Color03.Color = SilkStripes.Cloth(colors.CrestColor);
    }
}
