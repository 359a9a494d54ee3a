/*
 * Maps the name of a sheet to the method that draws it. Most entries fill a PictureSheet with
 * subjects, each with its camera and moment, and save it to the given path; the rest hand over to
 * classes that paint a picture or write store art. Subjects differ by with-expressions, which
 * copy, so a base subject can serve several pictures. Where pictures belong together, their number
 * fits the column count given to the sheet, so adding one shifts the rows after it.
 */
namespace Klavern.HorseViewer;

/// <summary>The sheets that the tool can draw.</summary>
internal static class Sheets
{
    /// <summary>
    /// The string is the output file for the sheets drawn here and for "start", but for "store" it
    /// is the content folder, with pictures and icons beneath it.
    /// </summary>
    public static IReadOnlyDictionary<string, Action<Studio, string>> All { get; } = new Dictionary<string, Action<Studio, string>>
    {
        ["horses"] = DrawHorses, ["coats"] = DrawCoats, ["silks"] = DrawSilks, ["stride"] = DrawStride, ["close"] = DrawCloseUps, ["rider"] = DrawRider,
        ["family"] = DrawFamilies, ["field"] = RaceField.Draw,
        ["store"] = (studio, content) =>
        {
            new StoreBanners(studio).Save(Path.Combine(content, "pictures", "banners"));
            new PackArt(studio, content).Save();
            StoreHeaps.Save(Path.Combine(content, "icons"));
        },
        ["start"] = (studio, path) => new StartPicture(studio).Save(path),
    };

    /// <summary>Six horses standing, and the same six moving.</summary>
    private static void DrawHorses(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 2, 1280, 720);
        string[] coats = ["E 1/0, A 2/1", "grey", "E 0/0, A 1/1", "tobiano", "leopard"]; // a bay and a chestnut with white markings
        // Each turn adds a standing and a galloping picture, which fill one row of two. Five coats
        // and the pair of foals below make the six horses.
        for (int i = 0; i < coats.Length; i++)
        {
            sheet.Add(new Subject { Coat = coats[i] }, new(4.4f, 1.9f, 5.2f), new(0, 1.15f, 0.25f), fieldOfView: 25);
            // Even horses are seen from the side and odd ones from the front quarter. The moment
            // grows by 0.11 s a horse, so that they are caught at different points of the stride.
            sheet.Add(new Subject { Coat = coats[i], Gait = Gait.Gallop, HasRider = true, Silk = i + 3, Number = i + 1 },
                i % 2 == 0 ? new(8.5f, 1.5f, 0.2f) : new(5.6f, 1.7f, 6.2f), new(0, 1.12f, 0.2f), fieldOfView: 23, moment: 0.11 * i);
        }
        foreach (var gait in (Gait[])[Gait.Standing, Gait.Trot])
            sheet.Add(new Subject { IsFoal = true, Gait = gait }, new(3.56f, 0.97f, 1.78f), new(0, 0.61f, 0.08f), fieldOfView: 24, moment: 0.2);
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
        // Numbers run 1 to 12 and skins 1 to 6, then start again: silk 12 has number 1 and skin 1.
        // The view alternates between the right side from behind and the left side from the front.
        for (int i = 0; i < JockeySilk.TextureList.Count; i++)
            sheet.Add(new Subject { HasRider = true, Gait = Gait.Frozen, Silk = i, Number = i % 12 + 1, Skin = i % 6 + 1 },
                turn: i % 2 == 0 ? 130 : -60, distance: 3.2f, rise: 14, target: new(0, 1.75f, 0.25f));
        sheet.Save(path);
    }

    /// <summary>24 moments of one stride.</summary>
    private static void DrawStride(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 300);
        // A stride lasts 1 / 2.2 = 0.4545 s. The last picture is at 23/24 of it, 0.436 s, because
        // 24/24 would show the first one again. The 24.0 keeps the division from being done in
        // whole numbers, which would give 0 throughout.
        for (int i = 0; i < 24; i++) sheet.Add(new Subject { Gait = Gait.Gallop, HasRider = true }, turn: 90, moment: i / 24.0 / 2.2);
        sheet.Save(path);
    }

    private static void DrawCloseUps(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 3, 800, 520);
        var bay = new Subject();
        var ridden = new Subject { Coat = "chestnut", HasRider = true, Gait = Gait.Gallop, Silk = 8 };
        // The horse faces +z, so a target about 1.2 forward and 1.78 up frames the head.
        sheet.Add(bay, 50, distance: 2.6f, target: new(0, 1.78f, 1.2f));
        sheet.Add(bay, -25, distance: 2.8f, target: new(0, 1.78f, 1.15f));
        sheet.Add(bay, 150, distance: 5, rise: 12);
        sheet.Add(ridden, 60, distance: 2.8f, target: new(0, 1.85f, 0.4f));
        // A negative rise puts the camera below its target, looking up at the rider.
        sheet.Add(ridden, 15, distance: 2.4f, rise: -4, target: new(0, 1.85f, 0.4f));
        sheet.Add(ridden, 200, distance: 4.4f, rise: 18, target: new(0, 1.5f, 0));
        sheet.Add(bay with { HasRider = true }, 90, distance: 3.4f, target: new(0, 1.35f, 0));
        // Aims 0.45 above the ground, at the legs.
        sheet.Add(bay, 70, distance: 2.6f, rise: 2, target: new(0, 0.45f, 0.35f));
        sheet.Add(bay with { Coat = "black" }, -48);
        sheet.Add(bay with { IsFoal = true }, 60, distance: 2.6f);
        sheet.Add(bay with { IsFoal = true, Gait = Gait.Trot }, 110, distance: 2.8f, moment: 0.3);
        sheet.Add(bay with { IsFoal = true }, 30, distance: 1.5f, target: new(0, 0.95f, 0.45f));
        sheet.Save(path);
    }

    /// <summary>The rider in each of his seats, and his face.</summary>
    private static void DrawRider(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 3, 660, 520);
        var seated = new Subject { HasRider = true, Silk = 8 };
        // Copied from seated, so the rider and silk 8 carry over; a change to seated shows here
        // too.
        var racing = seated with { Coat = "chestnut", Gait = Gait.Gallop, Number = 12, Skin = 4 };
        sheet.Add(seated, 90, distance: 6.6f, target: new(0, 1.25f, 0.25f));
        sheet.Add(seated, 40, distance: 4, target: new(0, 1.75f, 0.3f));
        sheet.Add(seated, 35, distance: 1.1f, rise: 0, target: new(0, 2.22f, 0.2f));
        sheet.Add(racing, 90, distance: 6.6f, target: new(0, 1.25f, 0.2f));
        sheet.Add(racing, 50, distance: 2.8f, target: new(0, 1.72f, 0.35f));
        sheet.Add(seated, 205, distance: 5, rise: 14, target: new(0, 1.5f, 0));
        sheet.Add(racing with { Gait = Gait.Celebration }, 60, distance: 6, target: new(0, 1.7f, 0.2f));
        sheet.Add(racing with { IsWhipping = true }, 110, distance: 5, target: new(0, 1.6f, 0.2f), moment: 0.28);
        // The same horse without its rider, aimed further forward.
        sheet.Add(seated with { HasRider = false }, 65, distance: 3, target: new(0, 1.7f, 1));
        sheet.Save(path);
    }

    /// <summary>Rows of a mare, a stallion and four of their foals, grown up.</summary>
    private static void DrawFamilies(Studio studio, string path)
    {
        var sheet = new PictureSheet(studio, 6, 420, 300);
        // One seeded generator serves parents and foals alike. The families come out the same on
        // every run, but one more draw anywhere changes all that follow it.
        var random = new Random(11);
        for (int family = 0; family < 5; family++)
        {
            var parents = new[] { HorseGenes.CreateRandomGenome(random), HorseGenes.CreateRandomGenome(random) };
            foreach (var parent in parents) sheet.Add(new Subject { Genome = parent }, turn: 60);
            // The foals keep IsFoal unset and so are shown grown. Two parents and four foals fill
            // a row of six.
            for (int foal = 0; foal < 4; foal++) sheet.Add(new Subject { Genome = Genes.Genome.CrossGenomes(parents, random) }, turn: 60);
        }
        sheet.Save(path);
    }
}
