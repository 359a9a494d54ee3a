using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Mirrors the picture of one material.</summary>
public sealed class TextureReverser : Reverser
{
    /// <summary>Which of the renderer's materials carries the picture.</summary>
    public int TargetSlot;

    private Material? _material;
    private Vector2 _origScale = Vector2.One;

    protected override void Init()
    {
        _material = Node.GetComponent<Renderer>()?.Materials.ElementAtOrDefault(TargetSlot);
        if (_material != null) _origScale = _material.TextureScale;
    }

    protected override void ReverseTexture()
    {
        if (_material != null) _material.TextureScale = IsReversed ? _origScale with { X = -_origScale.X } : _origScale;
    }
}
