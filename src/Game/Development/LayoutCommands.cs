using System.Diagnostics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The commands that designers call from the command line.</summary>
internal static class LayoutCommands
{
    /// <summary>Long enough for first-frame callbacks, layout and what appears with a short motion.</summary>
    private const int FramesBeforePicture = 20;

    public static int Check()
    {
        var problems = ContentCheck.Run();
        foreach (var problem in problems) Console.WriteLine(problem);
        Console.WriteLine($"{Assets.Paths<LayoutFile>().Count} layouts, {problems.Count} problems");
        return problems.Count == 0 ? 0 : 1;
    }

    public static int Draw(string layout, LaunchOptions options)
    {
        long start = Stopwatch.GetTimestamp();
        BkLoc.Init();
        WidgetSheetTexts.Use();
        HorseGenes.Register();
        GameWindow.Open(new WindowOptions { IsHidden = true, Size = options.WindowSize ?? ((int)Canvas.Size.X, (int)Canvas.Size.Y) });
        GameWindow.KeepsPace = false;
        GameWindow.FixedFrameSeconds = 1 / 30.0;
        if (!Assets.Exists<LayoutFile>(layout))
        {
            Console.Error.WriteLine($"There is no layout '{layout}'.");
            return 1;
        }
        bool hasErrors = false;
        EngineLog.Written += (level, _) => hasErrors |= level >= EngineLogLevel.Error;
        LayoutPreview.Open(layout);
        World.Find<LayoutPreview>()!.StartRoutine(TakePicture(options.PictureFile));
        GameWindow.Run();
        Console.WriteLine(FormattableString.Invariant($"{Path.GetFullPath(options.PictureFile)} ({Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s)"));
        return hasErrors ? 1 : 0;
    }

    private static IEnumerator<Wait?> TakePicture(string file)
    {
        for (int i = 0; i < FramesBeforePicture; i++) yield return null;
        yield return Wait.EndOfFrame;
        using var picture = GameWindow.TakePicture();
        File.WriteAllBytes(file, picture.EncodePng());
        GameLoop.Quit();
    }
}
