using Klavern.Engine;

namespace Klavern;

/// <summary>A badge in the colour of a post position.</summary>
public sealed class GateColorComponent : Component
{
    public Image GateColor = null!;

    public void SetColor(int index)
    {
        if (index >= Enum.GetValues<ColorEnum>().Length) index -= ColorManager.UIColors.Count;
        if (ColorManager.UIColors.TryGetValue((ColorEnum)index, out var color)) GateColor.Color = color;
    }
}
