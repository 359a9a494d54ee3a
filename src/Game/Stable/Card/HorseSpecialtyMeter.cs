using Klavern.Engine;

namespace Klavern;

/// <summary>A meter that shows what is known of one skill, in stars.</summary>
public sealed class HorseSpecialtyMeter : Component
{
    private const int LastingDurability = 3;

    public Text SpecialtyTitle = null!;
    public Node StarGroup = null!;
    public Image Star1 = null!;
    public Image Star2 = null!;
    public Image Star3 = null!;
    public Node Unknown = null!;

    [Layout] private float _alphaOff = 0.33f;

    private HorseSkill? _mySkill;

    public HorseSkill? MySkill => _mySkill;

    public void SetData(HorseSkill skill)
    {
        _mySkill = skill;
        Image[] stars = [Star1, Star2, Star3];
        SpecialtyTitle.Value = skill.LocalizedShortName;
        StarGroup.SetActive(skill.IsKnown);
        Unknown.SetActive(!skill.IsKnown);
        int lit = skill.IsKnown && Enum.IsDefined(skill.Level) ? skill.Stars : 0;
        for (int i = 0; i < stars.Length; i++)
        {
            BkUtils.SetAlpha(stars[i], i < lit ? 1 : _alphaOff);
            if (skill is { IsKnown: true, Durability: >= LastingDurability }) stars[i].Sprite = IconManager.SpriteForDurableStar();
        }
    }
}
