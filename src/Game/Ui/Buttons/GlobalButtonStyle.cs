using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Gives a button the game's common colours when it is made, and its label a shadow.</summary>
public sealed class GlobalButtonStyle : Component
{
    /// <summary>The button's background, which is white, to be tinted: the node's own panel or picture.</summary>
    public Graphic? ButtonBG { get; set; }

    /// <summary>The button's label. Without one, the node's own text.</summary>
    public Text? ButtonLabel;
    public bool IsTabButton;

    /// <summary>Other labels and images that get the shadow, too.</summary>
    public Text[] otherTextLabels = [];

    /// <inheritdoc cref="otherTextLabels"/>
    public Image[] otherImages = [];

    /// <summary>Whether the background keeps the opacity of the layout, in place of the colour's own.</summary>
    public bool keepAlpha = true;

    /// <summary>Whether the label takes the button's colour; it has no shadow then.</summary>
    public bool SetTextToButtonColor;

    protected override void OnCreate()
    {
        ButtonBG ??= (Graphic?)Node.GetComponent<Panel>() ?? Node.GetComponent<Image>();
        if (ButtonBG != null) Tint(ButtonBG, Theme.Current.Plate(IsTabButton ? ColorManager.GLobalTabButtonColor : ColorManager.GlobalButtonColor));
        ButtonLabel ??= Node.GetComponent<Text>();
        if (ButtonLabel != null) SetTextStyle(ButtonLabel);
    }

    private void SetTextStyle(Text label)
    {
        if (SetTextToButtonColor)
        {
            Tint(label, ColorManager.GlobalButtonColor);
            return;
        }
        foreach (Graphic graphic in (Graphic[])[label, .. otherTextLabels, .. otherImages]) StyleShadow(graphic.Node.GetOrAddComponent<Shadow>());
    }

    private void Tint(Graphic graphic, Color color) => graphic.Color = keepAlpha ? color.WithAlpha(graphic.Color.A) : color;

    private static void StyleShadow(Shadow shadow)
    {
        shadow.Enabled = true;
        shadow.Color = ColorManager.GlobalButtonLabelShadowColor;
        shadow.Offset = Vector2.One;
    }
}
