using Klavern.Engine;

namespace Klavern;

/// <summary>Marks a speaker's frame, so that a scene behind it can keep its subject clear of the words.</summary>
public sealed class SpeechArea : Component
{
    private static SpeechArea? _shown;

    /// <summary>The frame's edges in canvas units above the middle of the screen; null while nobody speaks.</summary>
    public static (float Top, float Bottom)? Covered =>
        _shown?.Rect is { } frame ? (frame.WorldCenter.Y + frame.Height / 2, frame.WorldCenter.Y - frame.Height / 2) : null;

    protected override void OnEnabled() => _shown = this;

    protected override void OnDisabled()
    {
        if (_shown == this) _shown = null;
    }
}
