using System.Numerics;

namespace Klavern.HorseViewer;

/// <summary>The sheets that the tool can draw.</summary>
internal static class Sheets
{
    public static IReadOnlyDictionary<string, Action<Studio, string>> All { get; } = new Dictionary<string, Action<Studio, string>>
    {
        ["horses"] = DrawHorses, ["coats"] = DrawCoats, ["silks"] = DrawSilks, ["stride"] = DrawStride, ["close"] = DrawCloseUps, ["family"] = DrawFamilies, ["field"] = RaceField.Draw,
        ["start"] = (studio, path) => new StartPicture(studio).Save(path),
    };

    /// <summary>Six horses standing, and the same six moving.</summary>
    private static void DrawHorses(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 4);
        string[] coats = ["bay", "grey", "chestnut", "tobiano", "leopard"];
        foreach (string coat in coats)
        {
            sheet.Add(new Subject { Coat = coat }, turn: 48);
            sheet.Add(new Subject { Coat = coat, Gait = Gait.Gallop, HasRider = true, Silk = Array.IndexOf(coats, coat) + 3, Number = Array.IndexOf(coats, coat) + 1 }, turn: 75, moment: 0.21 * Array.IndexOf(coats, coat));
        }
        sheet.Add(new Subject { IsFoal = true }, turn: 48, distance: 4.4f);
        sheet.Add(new Subject { IsFoal = true, Gait = Gait.Trot }, turn: 75, distance: 4.4f);
        sheet.Save(path);
    }

    private static void DrawCoats(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 300);
        foreach (string coat in NamedCoats.All) sheet.Add(new Subject { Coat = coat }, turn: 80);
        sheet.Save(path);
    }

    private static void DrawSilks(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 340);
        for (int i = 0; i < JockeySilk.TextureList.Count; i++)
            sheet.Add(new Subject { HasRider = true, Gait = Gait.Frozen, Silk = i, Number = i % 12 + 1, Skin = i % 6 + 1 }, turn: i % 2 == 0 ? 130 : -60, distance: 3.2f, rise: 14, target: new(0, 1.75f, 0.25f));
        sheet.Save(path);
    }

    /// <summary>24 moments of one stride.</summary>
    private static void DrawStride(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 300);
        for (int i = 0; i < 24; i++) sheet.Add(new Subject { Gait = Gait.Gallop, HasRider = true }, turn: 90, moment: i / 24.0 / 2.2);
        sheet.Save(path);
    }

    private static void DrawCloseUps(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 3, 800, 520);
        var bay = new Subject();
        var ridden = new Subject { Coat = "chestnut", HasRider = true, Gait = Gait.Gallop, Silk = 8 };
        sheet.Add(bay, 50, distance: 2.6f, target: new(0, 1.78f, 1.2f));
        sheet.Add(bay, -25, distance: 2.8f, target: new(0, 1.78f, 1.15f));
        sheet.Add(bay, 150, distance: 5, rise: 12);
        sheet.Add(ridden, 60, distance: 2.8f, target: new(0, 1.85f, 0.4f));
        sheet.Add(ridden, 15, distance: 4.6f, moment: 0.2);
        sheet.Add(ridden, 200, distance: 4.4f, rise: 18, target: new(0, 1.5f, 0));
        sheet.Add(bay with { HasRider = true }, 90, distance: 3.4f, target: new(0, 1.35f, 0));
        sheet.Add(bay, 70, distance: 2.6f, rise: 2, target: new(0, 0.45f, 0.35f));
        sheet.Add(bay with { Coat = "black" }, -48);
        sheet.Add(bay with { IsFoal = true }, 60, distance: 2.6f);
        sheet.Add(bay with { IsFoal = true, Gait = Gait.Trot }, 110, distance: 2.8f, moment: 0.3);
        sheet.Add(bay with { IsFoal = true }, 30, distance: 1.5f, target: new(0, 0.95f, 0.45f));
        sheet.Save(path);
    }

    /// <summary>Rows of a mare, a stallion and four of their foals, grown up.</summary>
    private static void DrawFamilies(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 300);
        var random = new Random(11);
        for (int family = 0; family < 5; family++)
        {
            var parents = new[] { HorseGenes.CreateRandomGenome(random), HorseGenes.CreateRandomGenome(random) };
            foreach (var parent in parents) sheet.Add(new Subject { Genome = parent }, turn: 60);
            for (int foal = 0; foal < 4; foal++) sheet.Add(new Subject { Genome = Genes.Genome.CrossGenomes(parents, random) }, turn: 60);
        }
        sheet.Save(path);
    }
}
