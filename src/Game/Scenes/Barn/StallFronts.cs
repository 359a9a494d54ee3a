using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Fades out the fronts of stalls that stand between the camera and the horse it looks at; all others stay shut.</summary>
public sealed class StallFronts : Component
{
    private const float FadePerSecond = 6;

    /// <summary>How much room a horse needs to either side of the line of sight.</summary>
    private const float HalfHorse = 3;

    /// <summary>The fronts by the number of their stall, each with a material of its own.</summary>
    public required IReadOnlyList<MeshRenderer> Fronts { get; init; }

    public static bool IsInTheWay(int stall, Vector3 eye, Vector3 horse)
    {
        var front = BarnPlan.StallBox(stall).Place;
        float share = (front.X - eye.X) / (horse.X - eye.X);
        return share is > 0 and < 1 && MathF.Abs(float.Lerp(eye.Z, horse.Z, share) - front.Z) < BarnPlan.StallWidth / 2 + HalfHorse;
    }

    /// <summary>Shows or hides the fronts without a fade, as after a cut.</summary>
    public void Settle() => Fade(1);

    protected override void OnLateFrame() => Fade(FadePerSecond * (float)Clock.UnscaledDelta);

    private void Fade(float step)
    {
        if (Barn3DHelper.Instance?.BarnCamera is not { } camera) return;
        for (int stall = 0; stall < Fronts.Count; stall++)
        {
            var material = Fronts[stall].Materials[0];
            float alpha = Math.Clamp(material.Color.A + (IsInTheWay(stall, camera.Node.Position, camera.ParentContainer.Position) ? -step : step), 0, 1);
            if (alpha == material.Color.A) continue;
            (material.Color, material.IsTransparent, Fronts[stall].Enabled) = (Color.White.WithAlpha(alpha), alpha < 1, alpha > 0);
        }
    }
}
