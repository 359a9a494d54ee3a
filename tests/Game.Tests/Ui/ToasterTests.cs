/*
 * Plays messages through the manager's toaster and reads its label, progress bar and height at
 * chosen moments. A toast rests at -54 when shown and at 120 when out of sight, so the height
 * tells whether one is up. The waits are tuned to the 2.8 s a toast takes, so changing its timing
 * means changing these numbers too.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public class ToasterTests : InterfaceRun
{
    private static ToasterScreen Toaster => Manager.Toaster;

    /// <summary>A toast takes 2.8 s; the fourth that comes at once is lost.</summary>
    [Fact]
    public void ToastsWaitForEachOther()
    {
        foreach (string text in (string[])["one", "two", "three", "four"]) Toaster.NewToast(Message(text));
        foreach (string text in (string[])["one", "two", "three"])
        {
            Pass(1);
            Assert.Equal(text, Toaster.ToastLabel.Value);
            Assert.Equal(-54, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);
            // By now the first toast is up and there is room again, so this one is accepted behind
            // the two that wait.
            if (text == "one") Toaster.NewToast(Message("late"));
            // Each round lasts 2.95 s against 2.8 s a toast, so the checks slip 0.15 s later each
            // time and still fall within the right toast.
            Pass(1.95);
        }
        Pass(0.5);
        Assert.Equal("late", Toaster.ToastLabel.Value);
        Pass(3);
        Assert.Equal(120, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);
    }

    [Fact]
    public void ATapSendsItAwayOnceItHasArrived()
    {
        Toaster.NewToast(Message("first"));
        Toaster.NewToast(Message("second"));
        Pass(0.1);
        // At 0.1 s the toast is still sliding in and the tap must do nothing: "first" is still
        // there at 0.5 s. The same call then works, and "second" is up 0.3 s later.
        Toaster.DismissNow();
        Pass(0.4);
        Assert.Equal("first", Toaster.ToastLabel.Value);
        Toaster.DismissNow();
        Pass(0.3);
        Assert.Equal("second", Toaster.ToastLabel.Value);
    }

    [Fact]
    public void ProgressCountsUpToComplete()
    {
        // The numbers are the old count, the new count and the goal. The bar starts at 1/3 and, on
        // reaching 3 of 3, shows the word for complete instead of 3/3, with the fill as wide as
        // its backing.
        Toaster.NewToast(new ToasterMessage(new LocalizedString("Win three races"), 1, 3, 3));
        Pass(0.3);
        Assert.Equal("1/3", Toaster.ToastProgressBar.BarValue!.Value);
        Pass(1);
        var bar = Toaster.ToastProgressBar;
        Assert.Equal(BkLoc.T("COMPLETE").Text, bar.BarValue!.Value);
        Assert.Equal(bar.BarBacking!.Width, bar.BarFill!.Width, 0.1);
    }

    [Fact]
    public void ProgressDoesNotCoverAResult()
    {
        TestInterface.Stub(Screens.Screen_RaceResults);
        Manager.LoadScreen(Screens.Screen_RaceResults);
        // The results screen is already current, so the toast is held back, not lost: it appears
        // once another screen is loaded.
        Toaster.NewToast(new ToasterMessage(new LocalizedString("Win three races"), 1, 3, 3));
        Pass(1);
        Assert.Equal(120, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);
        Manager.LoadScreen(Screens.Screen_RaceHorses);
        Pass(1);
        Assert.Equal(-54, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);

        // What has come just before the result waits, too, and is told again from its start.
        Manager.LoadScreen(Screens.Screen_RaceResults);
        Pass(0.1);
        Assert.Equal(120, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);
        Manager.LoadScreen(Screens.Screen_RaceHorses);
        Pass(0.4);
        // The toast had already been up within the second before the results came. Reading 1/3
        // again shows that its count restarted instead of going on from there.
        Assert.Equal((-54, "1/3"), (MathF.Round(Toaster.ToasterObject.AnchoredPosition.Y), Toaster.ToastProgressBar.BarValue!.Value));
    }

    /// <summary>Whoever taps one away at once sees nothing of it in the next.</summary>
    [Fact]
    public void ProgressEndsWithItsToast()
    {
        Toaster.NewToast(new ToasterMessage(new LocalizedString("Win three races"), 1, 3, 3));
        Toaster.NewToast(new ToasterMessage(new LocalizedString("Train five times"), 0, 1, 5));
        // The first toast's count is under way when it is tapped away. Were it to go on, it would
        // write into the bar that the second toast now uses, which must read 0/5.
        Pass(0.35);
        Toaster.DismissNow();
        Pass(0.35);
        Assert.Equal("0/5", Toaster.ToastProgressBar.BarValue!.Value);
    }

    /// <summary>
    /// Of two reminders of one race the later one counts. One that was taken back never comes, nor one of a race that the computer has slept through.
    /// </summary>
    [Fact]
    public void RemindersWaitForTheirTime()
    {
        var (kept, dropped) = (new Lobby(new() { ID = "kept" }), new Lobby(new() { ID = "dropped" }));
        Toaster.ScheduleToasterMessage(new ToasterMessage(kept, new("early")), 0.5);
        // Same lobby ID as the line before, so this replaces the reminder due at 0.5 s.
        Toaster.ScheduleToasterMessage(new ToasterMessage(kept, new("on time")), 1);
        Toaster.ScheduleToasterMessage(new ToasterMessage(dropped, new("never")), 1);
        Toaster.CancelScheduledMessage("dropped");
        // The race time is now, so it has passed when the reminder falls due at 0.8 s, and the
        // reminder is dropped.
        Toaster.ScheduleToasterMessage(new ToasterMessage(new Lobby(new() { ID = "over", RaceTime = BkDateTime.Now }), new("too late")), 0.8);
        // At 0.9 s both the replaced reminder and the one for the past race would have shown, so
        // the toaster must still be out of sight.
        Pass(0.9);
        Assert.Equal(120, Toaster.ToasterObject.AnchoredPosition.Y, 0.1);
        Pass(4);
        Assert.Equal(("on time", true), (Toaster.ToastLabel.Value, Toaster.ZAVOrLogo.Active));
        Pass(3);
        // The label holds the last text told; a cancelled or late reminder coming after all would
        // have overwritten it.
        Assert.Equal("on time", Toaster.ToastLabel.Value);
    }

    private static ToasterMessage Message(string text) => new(new LocalizedString(text));
}
