using Klavern.Engine;

namespace Klavern;

/// <summary>The three stripes that mark what belongs to the player's stable: base, crest and trim, as cloth.</summary>
public sealed class SilkStripes : Component
{
    public Graphic Base = null!;
    public Graphic Crest = null!;
    public Graphic Trim = null!;

    public void SetColors(TeamColors colors)
    {
        Base.Color = Cloth(colors.BaseColor);
        Crest.Color = Cloth(colors.CrestColor);
        Trim.Color = Cloth(colors.TrimColor);
    }

    protected override void OnCreate()
    {
        Refresh();
        User.Stable.OnStableUpdateFinished += Refresh;
    }

    protected override void OnDestroyed() => User.Stable.OnStableUpdateFinished -= Refresh;

    private void Refresh() => SetColors(User.Game.Colors);

    /// <summary>A team colour as cloth: the palette's colours are as bright as a screen can, and would not sit with the rest.</summary>
    public static Color Cloth(ColorEnum name)
    {
        var (color, weave) = (ColorManager.UIColors[name], Theme.Current.Color("silk.cloth.multiply"));
        return new Color(color.R * weave.R, color.G * weave.G, color.B * weave.B);
    }
}
