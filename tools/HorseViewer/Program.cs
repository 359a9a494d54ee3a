using Klavern;
using Klavern.Engine;
using Klavern.HorseViewer;

// horse-viewer [coat or genes]            opens a window
// horse-viewer --sheet NAME [picture.png] writes a sheet of pictures
// horse-viewer --sheet store content      paints the store's banners, card packs and heaps into the content folder
// horse-viewer --barn [folder] [spots]    photographs the barn
// horse-viewer --barn tile content/pictures/tv/tile-stable.jpg
// horse-viewer --benchmark                times a field of twelve
// horse-viewer --film FOLDER              writes the same field frame by frame
HorseGenes.Register();
if (args is ["--sheet", var name, ..] && !Sheets.All.ContainsKey(name))
{
    Console.Error.WriteLine($"There is no sheet named '{name}'. There are: {string.Join(", ", Sheets.All.Keys)}.");
    return 2;
}

if (args is [var coat] && coat != "--benchmark" && coat != "--barn" && !NamedCoats.IsCoat(coat))
{
    Console.Error.WriteLine($"There is no coat named '{coat}'. There are: {string.Join(", ", NamedCoats.All)}, or genes such as \"E 1/0, A 2/0\".");
    return 2;
}

if (args is ["--benchmark"] or ["--film", _])
{
    GameWindow.Open(new WindowOptions { Title = "Horse benchmark", Size = (960, 540) });
    if (args.Length == 1) RaceField.Time(new Studio(), frames: 60);
    else RaceField.Film(new Studio(), args[1]);
    return 0;
}

if (args is ["--barn", ..])
{
    GameWindow.Open(new WindowOptions { Title = "Barn", IsHidden = true });
    if (args is [_, "tile", var file]) BarnPictures.TakeTile(file);
    else BarnPictures.Take(args.ElementAtOrDefault(1) ?? "barn", args[Math.Min(2, args.Length)..]);
    return 0;
}

bool isSheet = args is ["--sheet", _, ..];
GameWindow.Open(new WindowOptions { Title = "Horse viewer", IsHidden = isSheet });
HorseModel.Ready.Wait();
var studio = new Studio { Distance = 10 };
if (isSheet)
{
    Sheets.All[args[1]](studio, args.ElementAtOrDefault(2) ?? args[1] + ".png");
    return 0;
}
ViewerKeys.Open(studio, new Subject { Coat = args.FirstOrDefault() ?? "bay" });
GameWindow.Run();
return 0;
