using Klavern.Engine;

namespace Klavern;

/// <summary>Takes place and size of another rectangle, and again whenever the interface is laid out.</summary>
public sealed class ContentSizeMatcher : Component, IArranger
{
    public UiRect? _sizeMatchTarget;
    public bool _matchPosition;
    public bool _matchScale;
    public bool _matchRotation;
    public bool _matchAnchoring;

    public void Match()
    {
        if (_sizeMatchTarget is not { Node.IsAlive: true } target) return;
        if (_matchPosition) Node.Position = target.Node.Position;
        if (_matchScale) Node.LocalScale = target.Node.LocalScale;
        if (_matchRotation) Node.Rotation = target.Node.Rotation;
        if (!_matchAnchoring) return;
        Rect.AnchoredPosition = target.AnchoredPosition;
        (Rect.AnchorMin, Rect.AnchorMax) = (target.AnchorMin, target.AnchorMax);
        Rect.SizeDelta = target.SizeDelta;
    }

    public void Arrange(Axis axis) => Match();

    protected override void OnCreate() => Match();
}
