namespace Klavern.Engine;

/// <summary>The steps whose input no line spells out: random play, and the click on a button whenever it shows.</summary>
internal sealed partial class PilotSteps
{
    /// <summary>In seconds of the game. Longer than any film, race or wait that the game means to have.</summary>
    private const double LongestLeftover = 45, LongestStay = 240;

    private const double UsualStay = 30;

    private const string ScreenLayouts = "Prefabs/UIScreens/";

    private readonly List<string> _alwaysTapped = [];
    private int _framesSinceAlwaysTap;

    /// <summary>Called in every frame, whatever step is under way.</summary>
    public void TapWhatIsAlwaysTapped()
    {
        if (_alwaysTapped.Count == 0 || ++_framesSinceAlwaysTap <= FramesToRest || InputSystem.IsBusy) return;
        if (_alwaysTapped.Find(each => !Reachable(each).Any()) is not { } target) return;
        InputSystem.InjectTap(PilotTarget.Find(target)!);
        _framesSinceAlwaysTap = 0;
    }

    private IEnumerable<string> AlwaysTap(string target)
    {
        _alwaysTapped.Add(target);
        yield break;
    }

    private IEnumerable<string> Allow(string text)
    {
        _log.Allow(text);
        yield break;
    }

    /// <summary>Ends at the first error, so that the failure's picture shows where it happened; else at the first tidy moment after its time.</summary>
    private IEnumerable<string> PlayAtRandom(double seconds, int seed)
    {
        var player = new RandomPlayer(seed);
        double end = Clock.UnscaledTime + seconds, lastTidy = Clock.UnscaledTime, lastScreen = Clock.UnscaledTime;
        Layouts.Built += NoteScreen;
        GameLoop.IgnoresQuit = true;
        try
        {
            for (int pause = 0; Clock.UnscaledTime < end || Leftovers.Find() != null;)
            {
                if (!InputSystem.IsBusy && pause-- <= 0) pause = player.Move(wantsToLeave: Clock.UnscaledTime - lastScreen > UsualStay);
                yield return TakesItsTime;
                if (_log.TakeProblem() is { } problem) throw new PilotFailure(problem);
                if (Leftovers.Find() is not { } leftover) lastTidy = Clock.UnscaledTime;
                else if (Clock.UnscaledTime - lastTidy > LongestLeftover) throw new PilotFailure($"{leftover} after {LongestLeftover} seconds");
                if (Clock.UnscaledTime - lastScreen > LongestStay) throw new PilotFailure($"no way to another screen was found in {LongestStay} seconds");
            }
            foreach (string reason in InputTaken().Concat(Pause(1))) yield return reason;
        }
        finally
        {
            Layouts.Built -= NoteScreen;
            GameLoop.IgnoresQuit = false;
        }

        void NoteScreen(string layout)
        {
            if (layout.StartsWith(ScreenLayouts, StringComparison.Ordinal)) lastScreen = Clock.UnscaledTime;
        }
    }
}
