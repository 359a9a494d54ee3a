using Klavern.Engine;

namespace Klavern;

internal static class Program
{
    private static int Main(string[] args)
    {
        LaunchOptions options;
        try { options = LaunchOptions.Parse(args); }
        catch (FormatException e)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }
        if (options.ChecksLayouts) return LayoutCommands.Check();
        if (options.Preview is { } layout) return LayoutCommands.Draw(layout, options);

        DataFolder.Root = options.DataFolder ?? DataFolder.Root;
        Directory.CreateDirectory(DataFolder.Root);
        EngineLog.OpenFile(DataFolder.PathOf("log.txt"));
        Preferences.Open(DataFolder.Root);
        if (options.Seed is { } seed) SharedRandom.Seed(seed);

        GameWindow.Open(new WindowOptions { Title = "Klavern Turf", Size = options.WindowSize });
        GameWindow.Speed = options.Speed;
        WidgetSheetTexts.Use();
        FirstView.Open(options.FirstLayout ?? "Prefabs/Development/WidgetSheet");
        if (options.IsPiloted) PilotSeat.Open();
        GameWindow.Run();
        Preferences.Save();
        return 0;
    }
}
