using Klavern.Engine;

namespace Klavern;

/// <summary>What a swatch stands for: a part of the silks, or nothing but its colour.</summary>
public enum BaseColorSelectorType { BASE, CREST, TRIM, ACCENT }

/// <summary>A swatch of the silks' colour picker.</summary>
public sealed class ColorSelectorComponent : Component
{
    private static readonly Color Unselected = new(0.1f, 0.1f, 0.1f, 0.1f);

    public static BkEvent<ColorSelectorComponent> OnClicked = new();

    public Graphic Swatch = null!;
    public Graphic? Outline;
    public BaseColorSelectorType MyType;
    public bool IsBaseSelector;
    public ColorEnum MyColor;

    public void OnSelected() => OnClicked.RaiseFrom(this);

    public void SetColor(ColorEnum color)
    {
        MyColor = color;
        SetVisualSelected(true);
    }

    public void SetVisualSelected(bool isSelected) => Swatch.Color = isSelected ? ColorManager.UIColors[MyColor] : Unselected;
}
