/*
 * Moves one marker onto the chosen swatch: the first frame hides it at scale 0, then SetSelected
 * recolours it, places it, punches it at full scale and fades the first shadow in.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The marker that jumps onto the chosen colour; invisible until the first choice.</summary>
public sealed class SelectedColorComponent : Component
{
    private const double AnimTime = 0.15;

    public Graphic ColorImage = null!;
    public Graphic Shadow01 = null!;
    public Graphic Shadow02 = null!;

    private float _shadowAlpha;

    protected override void OnFirstFrame()
    {
        // Read before the reset fades the shadow out, because SetSelected fades back to this
        // alpha.
        _shadowAlpha = Shadow01.Color.A;
        ResetTransition();
        BkUtils.SetLocalScale(Node, 0);
    }

    public void SetSelected(ColorEnum color, Vector3 worldPosition)
    {
        ResetTransition();
        ColorImage.Color = ColorManager.UIColors[color];
        Node.Position = worldPosition;
        PunchSelection();
        Shadow01.CrossFade(_shadowAlpha, AnimTime);
    }

    public void ResetTransition()
    {
        Shadow01.CrossFade(0, 0);
        Shadow02.CrossFade(0, 0);
    }

    public void PunchSelection()
    {
        // Ends a punch still running, so that the new one starts from scale 1.
        Node.KillTweens();
        BkUtils.SetLocalScale(Node, 1);
        BkUtils.PunchScale(Node);
    }
}
