using Klavern.Engine;

namespace Klavern;

/// <summary>One to three arrows that hop beside a bar: the more, the larger the gain.</summary>
public sealed class AttributeBarArrow : Component
{
    private const float HopHeight = 10;
    private const double ShortestHop = 0.2;

    public Image ArrowOne = null!;
    public Image ArrowTwo = null!;
    public Image ArrowThree = null!;

    /// <summary>The colours for one, two and three arrows.</summary>
    public Color[] Colors = [Color.White, Color.White, Color.White];

    public void Initialize(int level)
    {
        Image[] arrows = [ArrowOne, ArrowTwo, ArrowThree];
        for (int i = 0; i < arrows.Length; i++) arrows[i].Node.SetActive(level > i);
        Node.KillTweens();
        if (level < 1) return;

        BkUtils.SetLocalPosY(Node, 0);
        Node.MoveYTo(HopHeight, Math.Max(ShortestHop, 1 - 0.2 * level)).Ease(Ease.InSine).Loop(kind: LoopKind.BackAndForth);
        foreach (var arrow in arrows) arrow.Color = Colors[Math.Clamp(level - 1, 0, 2)];
    }
}
