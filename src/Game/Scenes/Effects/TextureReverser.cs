using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Turns a picture round for races that are shown mirrored, so that numbers and letters on it still read as they should.</summary>
public sealed class TextureReverser : Component
{
    /// <summary>Which of the renderer's materials carries the picture.</summary>
    public int TargetSlot;

    private Material? _material;
    private Vector2 _origScale = Vector2.One;

    public bool IsReversed { get; private set; }

    protected override void OnCreate()
    {
        Init();
        IsReversed = HorseActor.IsRaceInReverse();
        ReverseTexture();
    }

    private void Init()
    {
        _material = Node.GetComponent<Renderer>()?.Materials.ElementAtOrDefault(TargetSlot);
        if (_material != null) _origScale = _material.TextureScale;
    }

    private void ReverseTexture()
    {
        if (_material != null) _material.TextureScale = IsReversed ? _origScale with { X = -_origScale.X } : _origScale;
    }
}
