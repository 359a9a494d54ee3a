/*
 * Answers two named checks on the barn: null when the check holds, otherwise a text that says what
 * stands against it.
 */
using Klavern.Engine;

namespace Klavern;

internal sealed class BreedingPilotAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["birth-cleared"] = _ => FindLeftovers(),
        ["beside"] = name => NameInView == name ? null : $"{NameInView} stands beside the panel",
    };

    private static string? NameInView => Barn3DHelper.Instance?.SelectedLocation?.Occupant?.MyHorse.Name;

    /// <summary>
    /// A birth still present is told before the camera's state; without a barn the camera counts as
    /// off.
    /// </summary>
    private static string? FindLeftovers() =>
        World.FindAll<FoalIsBornPresentation>().Count > 0 ? "the birth is still in the meadow"
        : Barn3DHelper.Instance is not { BarnCamera.IsActiveAndEnabled: true } ? "the barn's camera is off"
        : null;
}
