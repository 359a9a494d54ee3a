/*
 * Chooses between a command and the game, and leads the game from start to end. Main parses the
 * options; CommandOf gives a command whose result is the exit code, or null, and then Play runs.
 * Play claims the data folder, opens it, starts the local services in the background while the
 * window opens, waits for them and then opens the first view. Once GameWindow.Run returns, the
 * preferences are saved and the services stopped.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The entry point: the game, or one of the commands for designers.</summary>
internal static class Program
{
    private static int Main(string[] args)
    {
        EngineLog.WatchForCrashes();
        try
        {
            var options = LaunchOptions.Parse(args);
            if (CommandOf(options) is { } command)
            {
                CallersConsole.Borrow();
                return command();
            }
            Play(options);
            return 0;
        }
        catch (FormatException e)
        {
            if (GameWindow.IsOpen) EngineLog.Exception(e, "the game ends"); // then it is no fault of the options
            CallersConsole.Complain(e.Message);
            return 2;
        }
    }

    /// <summary>What does its work and ends; null for the game.</summary>
    private static Func<int>? CommandOf(LaunchOptions options) => options switch
    {
        { AsksForHelp: true } => LaunchOptions.PrintHelp,
        { ChecksLayouts: true } => LayoutCommands.Check,
        { ChecksTexts: true } => TextCheck.Report,
        { Untranslated: { } language } => () => TextCheck.PrintUntranslated(language),
        { RegistersLinks: true } => LinkRegistration.Run,
        { MakesModels: true } => MakeModels,
        { Preview: { } layout } => () => LayoutCommands.Draw(layout, options),
        _ => null,
    };

    private static void Play(LaunchOptions options)
    {
        if (!options.IsPiloted) StartProfile.Begin();
        NativeHeap.SeparateLargeBlocks();
        // The folder must be settled before the claim, the log and the preferences, which depend
        // on it.
        DataFolder.Root = options.DataFolder ?? DataFolder.Root;
        if (options.IsSdkSample) DataFolder.Root = DataFolder.PathOf("sdk-sample"); // one of its buttons deletes all preferences
        IDisposable? claim = null;
        Exception? problem = null;
        try
        {
            // False means that another run holds the folder, so this one ends quietly with exit
            // code 0.
            if (!TryClaimDataFolder(options, out claim)) return;
        }
        catch (Exception e) when (StartNotice.Explains(e))
        {
            // Kept rather than shown at once: the notice needs the window, so the start goes on
            // without data folder and models until the wait on listening throws it again.
            problem = e;
        }
        // Holds the claim until Play returns, by whichever way.
        using var claimed = claim;
        if (options.IsPiloted) Lockstep.Begin(options.PilotClock);
        if (problem == null) OpenDataFolder(options);
        var services = new LocalServices(options);
        var listening = problem == null ? Task.Run(services.Start) : Task.FromException(problem);
        if (problem == null) _ = BeginMaking();
        OpenWindow(options);

        // The server is asked for some things once only, so it must hear the very first question.
        try
        {
            // GetResult throws the task's own exception, not an AggregateException, so that the
            // filter below can judge it.
            listening.GetAwaiter().GetResult();
            DeviceSecret.Load(services.Welcome);
        }
        catch (Exception e) when (StartNotice.Explains(e))
        {
            // The window runs with just the notice. Preferences.Save is not reached on this way,
            // as the preferences may not have been opened.
            StartNotice.Open(e);
            if (options.IsPiloted) PilotSeat.Open(typeof(Program).Assembly, services.Change);
            GameWindow.Run();
            return;
        }
        services.Connect();
        services.WatchLinks();
        LaunchClock.Mark("server");
        if (options.IsPiloted) PilotSeat.Open(typeof(Program).Assembly, services.Change);
        OpenFirstView(options);
        if (options.FirstLayout == null || options.IsSdkSample) VantorelSDK.Instance.Node.AddComponent<LinkInbox>();
        GameWindow.Run();
        Mixer.Stop();
        Preferences.Save();
        services.Stop();
        EngineLog.AddLastFailures();
    }

    /// <summary>
    /// Makes sure that the game runs only once. False when it is running already: then that window comes to the front, with the link where there is one.
    /// </summary>
    private static bool TryClaimDataFolder(LaunchOptions options, out IDisposable? claim)
    {
        // Left before the claim is tried, so that a running game can find it. When this run gets
        // the claim, a call without a link is deleted, and one with a link stays for its own
        // LinkInbox.
        string call = LinkInbox.Leave(options.Link ?? "");
        GameWindow.LetOthersComeToFront();
        claim = DataFolder.TryClaim(TimeSpan.FromSeconds(5));
        if (claim == null) Console.Error.WriteLine(options.Link == null ? "The game is running already." : "The running game has the link.");
        else if (options.Link == null) File.Delete(call);
        return claim != null;
    }

    private static void OpenDataFolder(LaunchOptions options)
    {
        EngineLog.OpenFile(DataFolder.PathOf("log.txt"));
        Preferences.Open(DataFolder.Root);
        // Set from the power source while no value is stored; a stored one is left as it is.
        if (!Preferences.Has(BkUtilsTime.BatterySaver)) Preferences.SetInt(BkUtilsTime.BatterySaver, PowerSource.IsBattery ? 1 : 0);
        if (options.Seed is { } seed) SharedRandom.Seed(seed);
    }

    private static void OpenWindow(LaunchOptions options)
    {
        if (!options.IsPiloted) Assets.Load<Sprite>(SplashScreen.Picture)?.PaintAhead();
        GameWindow.Open(new WindowOptions { Title = "Klavern Turf", Icon = "logo-on-ink", Size = options.WindowSize });
        GameWindow.Speed = options.Speed;
        // An ordinary run is watched and keeps pace; a piloted one does so just when the options
        // ask for it, and without that it starts no sound.
        GameWindow.IsWatched = GameWindow.KeepsPace = !options.IsPiloted || options.IsWatched;
        LaunchClock.Mark("window");
        if (GameWindow.IsWatched) Mixer.Start();
        LaunchClock.Mark("sound");
    }

    /// <summary>
    /// Starts to make horses, barn, racecourse and sounds in the background. The first start needs a while for it; later ones find them on the disk.
    /// </summary>
    private static Task BeginMaking()
    {
        // CourseModel.Ready is not touched until the barn's task has ended, well or badly; Unwrap
        // makes the result wait for the course too.
        var course = BarnModel.Ready.ContinueWith(_ => CourseModel.Ready, TaskScheduler.Default).Unwrap();
        return Task.WhenAll(HorseModel.Ready, course, SoundLibrary.Open());
    }

    private static int MakeModels()
    {
        // Waits here, unlike Play, because the process ends when the command returns.
        BeginMaking().Wait();
        GameData.Initialize(new StaticGameData());
        HorseGenes.Register();
        HorseTextures.KeepRiders();
        TextureManager.KeepCoats(FrontEndRaceSimInterface.GetFakeRaceResult().ResultsByHorse.Keys);
        return 0;
    }

    private static void OpenFirstView(LaunchOptions options)
    {
        // Three ways: the game itself when no layout is asked for and the root layout exists, then
        // the SDK sample, else a preview, of WidgetSheet when no layout is named.
        if (options.FirstLayout == null && Assets.Exists<LayoutFile>(Bootstrap.RootUILayout))
        {
            _ = Bootstrap.Instance;
            Task.Run(HorseMarkings.Prepare);
            return;
        }
        BkLoc.Init();
        if (options.IsSdkSample)
        {
            Logger.RegisterLogger(new EngineLogger());
            Bootstrap.IntroduceGameToSdk();
            SampleRunner.LoadScene(SampleRunner.SampleScene);
            return;
        }
        WidgetSheetTexts.Use();
        LayoutPreview.Open(options.FirstLayout ?? "Prefabs/Development/WidgetSheet");
    }
}
