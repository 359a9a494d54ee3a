using Klavern.Engine;

namespace Klavern;

/// <summary>Makes an item of a carousel smaller and paler the farther it is from the middle. What it holds can be touched only there.</summary>
public sealed class CarouselItemScaler : Component
{
    private const float _minScale = 0.75f, MinAlpha = 0.4f;

    public Carousel ScrollSnap = null!;

    private float _targetX;
    private CanvasGroup _group = null!;

    protected override void OnCreate()
    {
        _targetX = ScrollSnap.StepLength;
        _group = Node.GetOrAddComponent<CanvasGroup>();
    }

    protected override void OnFrame()
    {
        float distance = MathF.Abs(Node.Parent!.Position.X);
        BkUtils.SetLocalScale(Node, BkUtils.MapRange(distance, 0, _targetX, 1, _minScale));
        _group.Alpha = BkUtils.MapRange(distance, 0, _targetX, 1, MinAlpha);
        _group.LetsTouchesThrough = distance > _targetX / 2;
    }
}
