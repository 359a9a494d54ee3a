/*
 * Builds a betting slip for the gallery, without a lobby or gate, and fills its first stalls with
 * horses from the breeding configuration.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The betting slip, which no screen shows, with studs for runners and three stalls left empty.</summary>
internal sealed class WageringGallery : GalleryPage
{
    private const int Runners = 9;

    public override string Title => "Wagering";

    public override Dictionary<string, Action> Views => new() { ["wagering"] = ShowSlip };

    private static void ShowSlip()
    {
        var slip = Gallery.Replace(Layouts.Instantiate("Prefabs/Components/Wagering/Wagering", Manager.LayerOverlay))!.GetComponent<WageringScreen>()!;
        slip.Init(lobby: null, gate: null);
        var palette = Enum.GetValues<ColorEnum>();
        // Zip ends with the shorter side: of the slip's 12 rows at most 9 get a horse, and the
        // rest keep their dots.
        foreach (var (row, id) in slip.HorseRows.Zip(ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.Take(Runners)))
        {
            row.SetData(BreedingHorses.GetHorseByID(id), row.PostPosition);
            // Comes after SetData, which sets the silk too. The remainder keeps the index inside
            // the palette.
            row.JockeySilk.SetColors(new TeamColors(User.Game.Colors.ToTeamColorsData()) { BaseColor = palette[row.PostPosition * 7 % palette.Length] });
        }
        slip.AllowWagers();
        slip.Show();
    }
}
