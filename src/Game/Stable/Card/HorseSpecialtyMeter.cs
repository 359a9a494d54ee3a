using Klavern.Engine;

namespace Klavern;

/// <summary>A meter that shows what is known of one skill, in stars.</summary>
public sealed class HorseSpecialtyMeter : Component
{
    public Text SpecialtyTitle = null!;
    public Node StarGroup = null!;
    public Image Star1 = null!;
    public Image Star2 = null!;
    public Image Star3 = null!;
    public Node Unknown = null!;

    [Layout] private float _alphaOff = 0.33f;

    private HorseSkill? _mySkill;

    /// <summary>The stars of a skill that does not last, as the layout has them.</summary>
    private (Sprite? Sprite, Color Color)? _usualStar;

    public HorseSkill? MySkill => _mySkill;

    public void SetData(HorseSkill skill)
    {
        _mySkill = skill;
        Image[] stars = [Star1, Star2, Star3];
        SpecialtyTitle.Value = skill.LocalizedShortName;
        StarGroup.SetActive(skill.IsKnown);
        Unknown.SetActive(!skill.IsKnown);
        _usualStar ??= (Star1.Sprite, Star1.Color);
        var star = skill is { IsKnown: true, Durability: >= Model.Skill.Lasting } ? (IconManager.SpriteForDurableStar(), Color.White) : _usualStar.Value;
        int lit = skill.IsKnown && Enum.IsDefined(skill.Level) ? skill.Stars : 0;
        for (int i = 0; i < stars.Length; i++)
        {
            (stars[i].Sprite, stars[i].Color) = star;
            BkUtils.SetAlpha(stars[i], i < lit ? 1 : _alphaOff);
        }
    }
}
