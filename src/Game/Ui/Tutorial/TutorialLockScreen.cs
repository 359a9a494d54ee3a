using Klavern.Engine;

namespace Klavern;

/// <summary>Darkens everything but the control that the tutorial speaks of.</summary>
public sealed class TutorialLockScreen : Component
{
    public void Lock(UiRect target, bool showArrows) { }
    public void Unlock() { }
}
