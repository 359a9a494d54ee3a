using Klavern.Engine;

namespace Klavern;

/// <summary>Gives a bar or ring the icon and the colours that the theme has for its attribute.</summary>
public sealed class AttributeLook : Component
{
    public HorseAttributes Attribute;
    public Image Glyph = null!;
    public Graphic Fill = null!;

    protected override void OnCreate()
    {
        string entry = "attribute." + Attribute;
        Glyph.Sprite = Assets.Load<Sprite>(Theme.Current.Name(entry + ".icon"));
        Glyph.Color = Theme.Current.Color(entry + ".color");
        Fill.Color = Theme.Current.Color(entry + ".fill");
    }
}
