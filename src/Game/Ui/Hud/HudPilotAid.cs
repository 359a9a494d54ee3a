using System.Globalization;
using Klavern.Engine;

namespace Klavern;

/// <summary>Pilot checks of the HUD's action points and their ring.</summary>
internal sealed class HudPilotAid : PilotAid
{
    private const float Leeway = 0.05f, Swollen = 1.2f;

    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["points"] = count => Hud.ActionsLabel.Value == count ? null : $"the HUD shows {Hud.ActionsLabel.Value} points",
        ["ring"] = share => Math.Abs(Hud.EnergyFill.FillAmount - float.Parse(share, CultureInfo.InvariantCulture)) < Leeway
            ? null
            : $"the ring is filled to {Hud.EnergyFill.FillAmount}",
        ["ring-pulses"] = _ => Hud.Energy.LocalScale.X > Swollen ? null : "the ring does not swell",
        ["ring-rests"] = _ => Hud.Energy.LocalScale.X == 1 && !Hud.IsOverflowing ? null : "the ring is still pulsing",
    };

    private static HUD Hud => UIManager.Instance.GetHudScript()!;
}
