/*
 * Match copies the chosen properties from the target, once on creation and then from OnLateFrame
 * when the target's placement differs from the one last seen. While the target is missing or dead,
 * this node keeps what it has.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Takes place and size of another rectangle, and again whenever that one changes.</summary>
public sealed class ContentSizeMatcher : Component
{
    public UiRect? _sizeMatchTarget;
    public bool _matchPosition;
    public bool _matchScale;
    public bool _matchRotation;
    public bool _matchAnchoring;

    private (Matrix4x4, Vector2, Vector2, Vector2) _matched;

    public void Match()
    {
        if (_sizeMatchTarget is not { Node.IsAlive: true } target) return;
        if (_matchPosition) Node.Position = target.Node.Position;
        if (_matchScale) Node.LocalScale = target.Node.LocalScale;
        if (_matchRotation) Node.Rotation = target.Node.Rotation;
        // The size is copied only together with the anchoring; the other flags leave it alone.
        if (!_matchAnchoring) return;
        Rect.AnchoredPosition = target.AnchoredPosition;
        (Rect.AnchorMin, Rect.AnchorMax) = (target.AnchorMin, target.AnchorMax);
        Rect.SizeDelta = target.SizeDelta;
    }

    protected override void OnCreate() => Match();

    protected override void OnLateFrame()
    {
        if (_sizeMatchTarget is not { Node.IsAlive: true } target) return;
        // Only the target is compared, so a flag switched later takes effect at the target's next
        // change.
        var placement = (target.Node.WorldMatrix, target.AnchorMin, target.AnchorMax, target.SizeDelta);
        if (placement == _matched) return;
        _matched = placement;
        Match();
    }
}
